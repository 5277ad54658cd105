namespace TavinWendle;

/// <summary>
/// Everything on the map answers a tap: people, animals and houses hop, and whoever has a story says what he needs. A locked
/// pin shakes. From the trees, which are part of the map's picture, leaves fall.
/// </summary>
public sealed class MapTapReactions : Component
{
    private const float LargestThing = 460;
    private const float LargestGroup = 620;
    private const float Faint = 0.2f;

    /// <summary>1 would be an ellipse, 2 a box.</summary>
    private const float RoundCorners = 1.5f;

    /// <summary>So far the view has to have glided for a place to be another one.</summary>
    private const float Noticeable = 10;

    private const float SecondsOfEffect = 2;
    private const float SecondsOfRefusal = 0.45f;

    private readonly Sight m_sight = new();

    // What closed the last window, most likely.
    private readonly Sight m_lastTap = new();
    private Vector2 m_lastPlace;

    // Since when nobody leads the view.
    private readonly Sight m_view = new();

    private readonly GlidingView m_glide = new();
    private bool m_areWordsLeaving;
    private bool m_isPressed;
    private TapOnBusyMap? m_early;
    private LevelButton? m_lockedPin;

    private static bool IsOpen => InputController.Instance.InputEnabled && !IsCovered;

    /// <summary>Something else is to be looked at.</summary>
    private static bool IsCovered => DialogsController.Instance.GetCountDialogs() > 0 || DialogRebuild.IsAnyDialogRebuildDisplayed || BasicIntro.IsIntro;

    /// <inheritdoc cref="GlidingView.FindSeen"/>
    internal static Vector2? FindSeen(Vector2 place) => MapController.Instance?.GetComponent<MapTapReactions>()?.m_glide.FindSeen(place);

    /// <inheritdoc cref="GlidingView.HasLeft"/>
    internal static bool HasLeft(Rect thing, Vector2 place) => MapController.Instance?.GetComponent<MapTapReactions>()?.m_glide.HasLeft(thing, place) == true;

    /// <summary>Whatever lives at this place of the world answers. False if there is only ground.</summary>
    public static bool Poke(Vector2 at)
    {
        if (Scene.FindAll<BubbleTargetsFull>().FirstOrDefault(bubble => bubble.Covers(at)) is { Owner: { } owner } wish)
        {
            if (!Tweens.IsRunning(wish))
            {
                wish.Host.Punch(new Vector3(0.12f, 0.12f, 0), SecondsOfRefusal, swings: 3).Id(wish);
            }
            Answer(owner);
        }
        else if (Scene.FindAll<BuildingCoinsReward>().FirstOrDefault(gift => gift.Covers(at)) is { } gift)
        {
            gift.Button.Press();
        }
        else if (Sights.Of(SightKind.Friends | SightKind.Promises).FirstOrDefault(one => one.Box.Contains(at)).Thing?.FindParent<LevelButton>() is { } level)
        {
            // The face of a friend, or what the level gives. Both hang at its pin.
            if (level.LevelState == MapLevelState.Locked)
            {
                Refuse(level);
                return true;
            }
            level.Button.Press();
        }
        else if (FindLiving(at) is { } thing && thing.FindParent<BuildingController>() is null)
        {
            Hop.Begin(thing);
            MapFsmObject? story = thing.FindParent<MapFsmObject>();
            if (FindMark(thing, story) is { } mark)
            {
                mark.Press();
            }
            else
            {
                Answer(story);
            }
        }
        else if (!Scene.FindAll<BuildingController>().Any(house => house.Poke(at)))
        {
            return ShakeTree(at);
        }
        MapController.Instance?.TouchCameraControl.TakeClick();
        GameSoundManager.PlayInstallationFiguresEffect();
        return true;
    }

    protected override void OnFrame()
    {
        // The tap that closes words means nothing else.
        bool wereWordsLeaving = m_areWordsLeaving;
        m_areWordsLeaving = DialogRebuild.IsAnyLeaving;
        Vector2 placeBefore = m_lastPlace;
        if (MapController.Instance is { TouchCameraControl.IsAutoFocus: true })
        {
            m_view.Begin();
        }
        if (IsCovered)
        {
            m_sight.Begin();
        }
        if (!IsOpen && Input.HasPressed)
        {
            m_lastTap.Begin();
            m_lastPlace = Input.Pointer;
        }
        m_glide.Watch();
        if (Input.Touches is not [{ } finger])
        {
            m_isPressed = false;
            return;
        }
        PointerRecord pointer = EventSystem.Pointer;
        Vector3 place = Camera.Main.ToWorld(finger.Position);
        Vector2 at = new(place.X, place.Y);
        if (finger.Phase == TouchPhase.Began)
        {
            bool isSeen = IsOpen && (m_sight.WasSeen(Sight.OfThing) || (!m_lastTap.WasSeen(Sight.OfHaste) && !Input.IsPointerAt(m_lastPlace)));
            m_lockedPin = isSeen && pointer.Under?.Host.FindParent<LevelButton>() is { LevelState: MapLevelState.Locked } pin ? pin : null;
            bool isOnLand = pointer.Under is null && TouchArea.At(at) is null;
            m_isPressed = isSeen && (isOnLand || m_lockedPin is not null);
            if (isOnLand && !IsCovered && Pointing.At(finger.Position) is null && FindLeft(at) is { } seen && TapOnBusyMap.KeepIfMeant(seen, MapController.Instance!))
            {
                m_isPressed = false;
                return;
            }
            if (IsOpen && isOnLand && !m_isPressed)
            {
                Input.RefuseClick();
            }
            m_early = FindMeant(finger.Position, at, placeBefore);
            if (m_early is null)
            {
                (EarlyTap.Waiting as TapOnBusyMap)?.GoOnTo(finger.Position);
            }
            if (m_early is { IsOnLand: false })
            {
                // He has gone on to something else.
                EarlyTap.Forget<TapOnBusyMap>();
            }
            // While words leave, only the land is deaf.
            if (!InputController.Instance.InputEnabled || (wereWordsLeaving && m_early is { IsOnLand: true }))
            {
                m_early?.Keep();
            }
        }
        else if (finger.Phase == TouchPhase.Ended)
        {
            if (m_isPressed && IsOpen && !finger.IsDrag)
            {
                if (m_lockedPin is { } locked)
                {
                    Refuse(locked);
                }
                else if (!Poke(at))
                {
                    Input.RefuseClick();
                }
            }
            else if (!InputController.Instance.InputEnabled && !finger.IsDrag && Input.IsClickInVain)
            {
                // The map has become busy during the click.
                m_early?.Keep();
            }
            m_isPressed = false;
        }
    }

    /// <summary>The view has glided on since, and there is only ground by now. Most likely he means the next level.</summary>
    private Vector2? FindLeft(Vector2 at) => WayOn.NextLevel() is { Box: var next } && !next.Contains(at) && m_glide.HasLeft(next, at) ? next.Center
        : m_glide.FindSeen(at) is { } seen && Vector2.Distance(seen, at) > Noticeable ? seen : null;

    /// <summary>
    /// The map is busy, or will be before the click is over. The next level is surely meant, and so are coins and a button at the edge of the window.
    /// So is anything else, unless a scene plays or it may only have come below a finger that goes on tapping. The green button looks after itself.
    /// </summary>
    private TapOnBusyMap? FindMeant(Vector2 pixel, Vector2 at, Vector2 placeBefore)
    {
        SceneObject? under = Pointing.At(pixel)?.Host;
        Control? control = under?.FindParent<Control>();
        if (DialogsController.Instance.GetCountDialogs() > 0 || control?.GetComponent<PlayNextButton>() is not null || (under is not null && control is null))
        {
            return null;
        }
        TapOnBusyMap tap = new(at, control);
        bool isSure = tap.Level is { } pin ? pin is { LevelState: MapLevelState.NotStarted, IsRoadOpen: true } : !tap.IsOnLand || tap.IsOnCoins;
        bool isViewStill = m_view.WasSeen(Sight.OfThing) || (m_glide.FindSeen(at) is { } seen && Vector2.Distance(seen, at) < Noticeable);
        return isSure || (!StoryLook.IsPlaying && isViewStill && !Input.IsPointerAt(placeBefore)) ? tap : null;
    }

    /// <summary>The road has not come this far yet.</summary>
    private static void Refuse(LevelButton pin)
    {
        if (!Tweens.IsRunning(pin.Pin))
        {
            pin.Pin.Host.Punch(new Vector3(0.14f, -0.14f, 0), SecondsOfRefusal, swings: 3).Id(pin.Pin);
        }
        GameSoundManager.PlayIncorrectEffect();
    }

    /// <summary>The whole figure or thing whose picture lies on top here.</summary>
    private static SceneObject? FindLiving(Vector2 at)
    {
        string[] layers = [.. Layers.Names];
        int hud = Array.IndexOf(layers, "Hud");
        SpriteRenderer? top = null;
        foreach (SpriteRenderer one in Scene.FindAll<SpriteRenderer>())
        {
            Rect box = one.Bounds;
            if (one.Alpha > Faint && one.Look != Look.Additive && IsSmall(box, LargestThing) && IsInPicture(at, box) && Array.IndexOf(layers, one.Layer) < hud
                && (top is null || (Array.IndexOf(layers, one.Layer), one.Order).CompareTo((Array.IndexOf(layers, top.Layer), top.Order)) >= 0))
            {
                top = one;
            }
        }
        return top is null ? null : top.Host.FindParent<Figure>()?.Host ?? WholeThing(top.Host);
    }

    /// <summary>Parts of a thing that was put together move as one. A house is never part of another thing.</summary>
    private static SceneObject WholeThing(SceneObject part)
    {
        SceneObject whole = part;
        while (whole.GetComponent<BuildingController>() is null && whole.Parent is { } next && next.GetComponent<FsmObject>() is null && next.Find<Figure>() is null
            && IsSmall(Rect.Around(next.FindAll<SpriteRenderer>().Select(static one => one.Bounds)), LargestGroup))
        {
            whole = next;
        }
        return whole;
    }

    /// <summary>Somebody else's story has put its mark over the thing, as John's over the forge.</summary>
    private static Button? FindMark(SceneObject thing, MapFsmObject? story)
    {
        Rect box = Rect.Around(thing.FindAll<SpriteRenderer>().Select(static one => one.Bounds));
        return Scene.FindAll<MapDialogButtonDoubleClickWorkarround>()
            .Where(mark => mark.Host.Rect!.WorldBox.Overlaps(box) && mark.Host.FindParent<MapFsmObject>() != story)
            .Select(static mark => mark.GetComponent<Button>()!).FirstOrDefault(static button => button.CanBeUsed);
    }

    private static void Answer(MapFsmObject? story)
    {
        if (story.Exists() && MapController.Instance is { IsClaimOpen: false } && !DialogRebuild.IsAnyDialogRebuildDisplayed && !FsmController.Instance.IsNextStepCauseTransition())
        {
            story.ShowNeeds(null);
        }
    }

    private static bool ShakeTree(Vector2 at)
    {
        if (Scene.FindAll<Scenery>().Select(one => one.EffectAt(at, LargestThing)).FirstOrDefault(static found => found is not null) is not { } effect)
        {
            return false;
        }
        MapController.ParticleEffectAtPos(Library.Current.Template(effect)!, new Vector3(at, 0), SecondsOfEffect);
        GameSoundManager.PlayInstallationFiguresEffect();
        return true;
    }

    /// <summary>Heads and hands are round: whoever taps just beside them means what lies behind.</summary>
    private static bool IsInPicture(Vector2 at, Rect box) => box.Contains(at) && ((at - box.Center) / (box.Size / 2)).LengthSquared() < RoundCorners;

    private static bool IsSmall(Rect box, float largest) => MathF.Max(box.Width, box.Height) < largest;
}
