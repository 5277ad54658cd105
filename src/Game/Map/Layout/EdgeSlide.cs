namespace TavinWendle;

/// <summary>
/// In a narrow window it lies over the land, in one column with what else lies at this edge. Where the column would hide a level that
/// can be played, the hero's face or a price once the view has come to rest, all of it slides down, as little as it takes: its order
/// never changes.
/// </summary>
[Needs(typeof(NarrowPlace))]
public sealed class EdgeSlide : Component
{
    private const float SecondsOfRest = 0.4f;
    private const float SecondsToSlide = 0.3f;
    private const float Corner = 6;

    /// <summary>So much further it goes where it would lie on somebody's face.</summary>
    private const float FurtherForFaces = 90;

    /// <summary>Further down begins the button that leads on.</summary>
    private const float Lowest = 170;

    private double m_slidesAt = double.MaxValue;
    private Rect m_view;

    private NarrowPlace Place => GetComponent<NarrowPlace>()!;

    /// <summary>How much land lies behind one unit of its place.</summary>
    private float Unit => Host.Parent!.WorldScale.Y;

    /// <summary>Where it lies while nothing is in its way.</summary>
    public Rect Home => Host.Rect!.WorldBox.MoveBy(-Place.Aside * Unit);

    /// <summary>All that lies at this edge of the window.</summary>
    private IEnumerable<EdgeSlide> Column
    {
        get
        {
            Rect home = Home;
            return Scene.FindAll<EdgeSlide>().Where(other => other.Host.IsActive && other.Home is var box && box.X < home.Right && home.X < box.Right);
        }
    }

    protected override void OnStarted()
    {
        this.Hear<MoveAvatarEvent>(_ => LookAgain());
        this.Hear<SyncBulbAnimationEvent>(_ => LookAgain());
        this.Hear<ToggleMapDialogEvent>(_ => LookAgain());
        this.Hear<PriceMovedEvent>(_ => LookAgain());
    }

    protected override void OnEnabled()
    {
        foreach (EdgeSlide neighbour in Scene.FindAll<EdgeSlide>())
        {
            neighbour.LookAgain();
        }
    }

    protected override void OnFrame()
    {
        if (MapController.Instance is null)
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
            Slide(BoardCamera.IsWide ? 0 : FindWay());
        }
    }

    private void LookAgain() => m_slidesAt = Clock.Time + SecondsOfRest;

    private float FindWay()
    {
        // The corners of its box are empty.
        Rect[] column = [.. Column.Select(static one => one.Home.Grow(-Corner))];
        float longest = MathF.Max(0, column.Min(static box => box.Y) - CameraUtils.CameraViewRect.Y - Lowest * Unit);
        Rect[] seen = [.. Sights.BoxesOf(SightKind.Hero | SightKind.NewLevels | SightKind.OpenLevels | SightKind.Prices | SightKind.Wishes | SightKind.Words)];
        float way = Sights.WayAside(column, new Rect(0, -longest, 0, longest), [seen]).Y;
        float further = MathF.Min(longest + way, FurtherForFaces * Unit);
        Rect[] there = [.. column.Select(box => box with { Y = box.Y + way })];
        return (way + Sights.WayAside(there, new Rect(0, -further, 0, further), [seen, [.. Sights.BoxesOf(SightKind.Faces)]]).Y) / Unit;
    }

    private void Slide(float way)
    {
        Tweens.Kill(this);
        if (way != Place.Aside.Y)
        {
            Tweens.Value(Place.Aside, new Vector2(0, way), SecondsToSlide, aside => Place.Aside = aside).Ease(Ease.InOutQuad).Id(this);
        }
    }
}
