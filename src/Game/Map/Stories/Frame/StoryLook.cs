namespace TavinWendle;

/// <summary>
/// What a story object shows of itself: a look for each state, and the scenes between them. Whatever a scene holds (input,
/// top panel, dialogs, speed) stands in a <c>using</c> block, so that it comes back however the scene ends.
/// </summary>
public abstract class StoryLook : Component
{
    /// <summary>A scene of some story is under way, or something is mended in it.</summary>
    public static bool IsPlaying => RunningGame.Single<StoryHolds>().IsHeld || RunningGame.Single<CloseUps>().Count > 0;

    /// <summary>Of all scenarios of this object, one; it plays the others by their names.</summary>
    protected AnimatorScenario Scenario =>
        field ??= GetComponent<AnimatorScenario>() ?? throw new InvalidOperationException($"{Host.Path} needs a <Scenario uid=\"...\"> for its scenes");

    /// <summary>
    /// Plays the scene of a state. One that still plays ends at once, or with the step that calls this. Dialogs that would come by
    /// themselves wait until it is over, also where the player may go on meanwhile.
    /// </summary>
    protected Script Play(IEnumerable<Wait> scene)
    {
        Tweens.Kill(this);
        return Perform(Undisturbed(), this);

        IEnumerable<Wait> Undisturbed()
        {
            using IDisposable? dialogs = MapController.DialogsQueue?.Hold(this);
            foreach (Wait step in scene)
            {
                yield return step;
            }
        }
    }

    /// <summary>Calls so many seconds after now, unless another scene begins before.</summary>
    protected Tween At(float seconds, Action call) => Later(seconds, call).Id(this);

    /// <summary>Nothing can be tapped, and the map does not scroll.</summary>
    protected IDisposable HoldInput()
    {
        IDisposable input = InputHolding.HoldInput(this);
        StoryHolds holds = RunningGame.Single<StoryHolds>();
        holds.Change(1);
        return UntilGone(() =>
        {
            holds.Change(-1);
            input.Dispose();
        });
    }

    /// <summary>Somebody says a few words while nothing else can be tapped. Answers a wait until they are read: a tap hurries it.</summary>
    protected static Wait Say(MicroBubbleGenerator words, float seconds)
    {
        words.Show();
        double end = Clock.Time + seconds;
        return Wait.Until(() =>
        {
            bool isHurried = Input.Touches is [{ Phase: TouchPhase.Began }];
            if (isHurried)
            {
                Input.KeepClick();
                words.Hide(killAfterHide: true);
            }
            return isHurried || Clock.Time >= end;
        });
    }

    /// <summary>Clears the view for a scene.</summary>
    protected IDisposable HideTopPanel(bool animated = true)
    {
        EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = false, Who = this, Animated = animated });
        return UntilGone(() => EventDispatcher.Instance.Raise(new MapTopPanelToggleEvent { isShow = true, Who = this }));
    }

    /// <summary>The camera goes close to what happens there: a view of this size fills the window. When the last scene that wants it has ended, it is as far away as usual.</summary>
    protected IDisposable GoNear(SceneObject place, float width, float height, float seconds = 0.7f) => GoNear(this, place.Position, Camera.FitSize(width, height), seconds);

    /// <summary>The same, but the hero is not cut off.</summary>
    protected IDisposable GoNearWithHero(SceneObject place, float width, float height)
    {
        const float LongestStep = 110;
        MapController map = MapController.Instance!;
        float size = Camera.FitSize(width, height);
        Rect hero = map.PlayerAvatar.Body;
        Rect free = CameraUtils.Follow(map.TopPanelController.FreeView, map.TouchCameraControl.ViewFrom(place.Position.AsVector2(), size));
        Vector2 step = free.Overlaps(hero) ? -hero.StepInto(free) : Vector2.Zero;
        return GoNear(this, step.Length() < LongestStep ? place.Position + step.AsVector3() : place.Position, size);
    }

    /// <summary>The same for somebody else, at the latest until he is gone.</summary>
    internal static IDisposable GoNear(Component who, Vector3 middle, float size, float seconds = 0.7f)
    {
        const float SecondsBack = 0.8f;
        TouchCameraControl view = MapController.Instance!.TouchCameraControl;
        view.GoNear(middle, MathF.Min(view.DefaultZoom, size), seconds);
        CloseUps open = RunningGame.Single<CloseUps>();
        open.Count++;
        return who.UntilGone(() =>
        {
            if (--open.Count == 0)
            {
                view.OrNone()?.ZoomToSize(view.DefaultZoom, SecondsBack, Ease.InOutSine, null);
            }
        });
    }

    /// <summary>Levels fade away, too: a picture from close by belongs to its people.</summary>
    protected IDisposable HideLevels() => Hide([MapController.Instance!.Levels]);

    /// <summary>The same, but whoever stands beside a level can still speak.</summary>
    protected IDisposable HidePins() => Hide([.. MapController.Instance!.LevelButtons.Select(static level => level.Pin.Host)]);

    private IDisposable Hide(List<SceneObject> things)
    {
        List<CanvasGroup> groups = things.ConvertAll(static thing => thing.GetComponent<CanvasGroup>() ?? thing.Add<CanvasGroup>());
        Fade(0);
        return UntilGone(() => Fade(1));

        void Fade(float alpha) => groups.ForEach(group => group.OrNone()?.FadeTo(alpha, seconds: 0.5f));
    }

    /// <summary>The pins of these levels lie above what happens beside them, as long as the map stays or until this is disposed.</summary>
    protected IDisposable LiftPins(params string[] levels)
    {
        const string Layer = "Quests";
        const int OverScenes = 9;
        List<Action> putBack = [];
        foreach (string level in levels)
        {
            SceneObject pin = MapController.GetLevelButton(level)!.Host;
            Canvas road = pin.FindParent<Canvas>()!;
            (string layer, int order) = (road.Layer, road.Order);
            if (pin.GetComponent<Canvas>() is not { } own)
            {
                own = new Canvas { Mode = CanvasMode.World, SortsItself = true };
                pin.Add(own);
            }
            (own.Layer, own.Order) = (Layer, OverScenes);
            putBack.Add(() => (own.Layer, own.Order) = (layer, order));
        }
        return UntilGone(() => putBack.ForEach(static pin => pin()));
    }

    /// <summary>For developers: the object is in this state, whatever led there. Its look is left to the caller.</summary>
    protected FsmState PutInto(Enum state)
    {
        FsmState now = new(state);
        FsmController.Instance.SetStateForObject(GetComponent<FsmObject>()!, now);
        return now;
    }

    /// <summary>The whole game runs slower or faster.</summary>
    protected IDisposable ChangeSpeed(float speed)
    {
        float before = Clock.Scale;
        Clock.Scale = speed;
        return UntilGone(() => Clock.Scale = before);
    }

    /// <summary>A scene can begin while the one before still celebrates.</summary>
    private sealed class CloseUps
    {
        public int Count { get; set; }
    }

    /// <summary>The camera listens again when the last scene has let go of it.</summary>
    private sealed class StoryHolds
    {
        private int m_count;

        public bool IsHeld => m_count > 0;

        public void Change(int by)
        {
            m_count += by;
            MapController.Instance?.TouchCameraControl.IsTouchEnable = m_count == 0;
        }
    }
}
