namespace TavinWendle;

/// <summary>
/// In a narrow window it lies over the land. Whenever the view has come to rest, it slides down along the edge to where it hides no
/// level, nobody's face and no price.
/// </summary>
[Needs(typeof(NarrowPlace))]
public sealed class EdgeSlide : Component
{
    private const float SecondsOfRest = 0.4f;
    private const float SecondsToSlide = 0.3f;

    /// <summary>Further down begins the button that leads on.</summary>
    private const float Lowest = 170;

    private double m_slidesAt = double.MaxValue;
    private Rect m_view;
    private float m_way;

    private NarrowPlace Place => GetComponent<NarrowPlace>()!;

    /// <summary>How much land lies behind one unit of its place.</summary>
    private float Unit => Host.Parent!.WorldScale.Y;

    /// <summary>Where it lies while nothing is in its way.</summary>
    private Rect Home
    {
        get
        {
            Corners corners = Host.Rect!.WorldCorners();
            Vector2 aside = Place.Aside * Unit;
            return Rect.Between(corners.BottomLeft.AsVector2() - aside, corners.TopRight.AsVector2() - aside);
        }
    }

    /// <summary>Where it lies, or is on its way to.</summary>
    private Rect Goal
    {
        get
        {
            Rect home = Home;
            return home with { Y = home.Y + m_way * Unit };
        }
    }

    protected override void OnStarted()
    {
        this.Hear<MoveAvatarEvent>(_ => LookAgain());
        this.Hear<SyncBulbAnimationEvent>(_ => LookAgain());
        this.Hear<ToggleMapDialogEvent>(_ => LookAgain());
        this.Hear<PriceMovedEvent>(_ => LookAgain());
    }

    protected override void OnEnabled() => LookAgain();

    protected override void OnFrame()
    {
        if (MapController.Instance is not { } map)
        {
            return;
        }
        if (CameraUtils.CameraViewRect is var view && view != m_view)
        {
            // Also led by somebody who speaks.
            m_view = view;
            LookAgain();
        }
        else if (Clock.Time >= m_slidesAt)
        {
            m_slidesAt = double.MaxValue;
            Slide(BoardCamera.IsWide ? 0 : FindWay(map));
        }
    }

    private void LookAgain() => m_slidesAt = Clock.Time + SecondsOfRest;

    private float FindWay(MapController map)
    {
        IEnumerable<Rect> neighbours = Scene.FindAll<EdgeSlide>().Where(other => other != this && other.Host.IsActive).Select(static other => other.Goal);
        float longest = MathF.Max(0, Home.Y - CameraUtils.CameraViewRect.Y - Lowest * Unit);
        return FreePlace.WayAside(Home, new Rect(0, -longest, 0, longest), map.PinBoxes.Concat(neighbours), FreePlace.Sights(map)).Y / Unit;
    }

    private void Slide(float way)
    {
        m_way = way;
        Tweens.Kill(this);
        if (way != Place.Aside.Y)
        {
            Tweens.Value(Place.Aside, new Vector2(0, way), SecondsToSlide, aside => Place.Aside = aside).Ease(Ease.InOutQuad).Id(this);
        }
    }
}
