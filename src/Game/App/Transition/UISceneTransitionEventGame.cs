namespace TavinWendle;

/// <summary>
/// Stands between two stages of an event: what was built is shown, a new part comes out of the crate, and the next stage
/// loads behind it. Then the work jumps onto the new board. After the last stage it leads back to the map.
/// </summary>
public sealed partial class UISceneTransitionEventGame : Component
{
    private const int MIN_PROGRESSBAR_SIZE = 40;
    private const int MAX_PROGRESSBAR_SIZE = 400;
    private const int FullProgress = 100;

    private Canvas m_canvas = null!;
    private SpecialEventData? m_activeEventData;
    private SceneObject? m_currentEventObject;
    private SceneObject? m_nextEventObject;
    private IDisposable? m_input;
    private bool m_isEventCompleted;
    private bool m_isSceneIsLoaded;
    private bool m_isAnimationCompleted;

    [Required, Doc("Fades the whole screen.")] public CanvasGroup ViewCanvas { get; set; } = null!;
    [Required, Doc("Its width shows the progress.")] public UiRect ProgressBarGauge { get; set; } = null!;
    [Required, Doc("Holds what the event builds.")] public TKSpriteRendererGroup SpecialEventObjectViewAnchor { get; set; } = null!;
    [Required, Doc("Holds what comes out of the crate.")] public SceneObject SpecialEventNextObjectViewAnchor { get; set; } = null!;
    [Required, Doc("Flashes when the new part is laid. Knows the triggers Swap and SwapEventCompleted.")] public Animator SwapAnimator { get; set; } = null!;
    [Required, Doc("The word for loading.")] public Text ProgressLabel { get; set; } = null!;
    [Required, Doc("The stage that is done.")] public Text CurrentStageLabel { get; set; } = null!;
    [Required, Doc("The stage that comes.")] public Text NextStageLabel { get; set; } = null!;
    [Required, Doc("What this is about.")] public Text HeaderLabel { get; set; } = null!;
    [Required, Doc("A second line, after the last stage.")] public Text SecondHeaderLabel { get; set; } = null!;
    [Required, Doc("What the first one says.")] public Text BubleLabel1 { get; set; } = null!;
    [Required, Doc("What the other one answers.")] public Text BubleLabel2 { get; set; } = null!;
    [Required, Doc("Both numbers of stages.")] public CanvasGroup StageLabelView { get; set; } = null!;
    [Required, Doc("The loading bar.")] public CanvasGroup ProgressBarView { get; set; } = null!;
    [Required, Doc("The crate. Knows the trigger Open.")] public Animator BoxAnimator { get; set; } = null!;
    [Required, Doc("Moves the crate.")] public SceneObject BoxRect { get; set; } = null!;
    [Required, Doc("He takes the next part.")] public SceneObject SheriffView { get; set; } = null!;
    [Doc("Who looks on. They know the triggers Sad and Happy.")] public List<Animator> Persons { get; set; } = [];

    private string Uid => m_activeEventData!.Uid;

    /// <summary>The view is seen by the camera of the loading screen, and lives as long.</summary>
    public void Init(Canvas rootCanvas)
    {
        m_canvas = GetComponent<Canvas>()!;
        m_canvas.Camera = rootCanvas.Camera;
        Host.Keep();
    }

    public void Show(bool isAnimate, bool isEventCompleted)
    {
        m_input?.Dispose();
        m_input = this.HoldInput();
        m_isEventCompleted = isEventCompleted;
        m_isSceneIsLoaded = m_isAnimationCompleted = false;
        m_activeEventData = SpecialEventsUtils.GetDataForActiveEvent();
        SetLoadingProgress(0);
        Host.Active = true;
        if (m_activeEventData is null)
        {
            // It ended meanwhile: there is nothing to show, and the map tells the rest.
            ViewCanvas.Alpha = 0;
            ShowAnimationComplete();
            return;
        }
        PrepareObjects();
        ProgressLabel.Value = Translate("sceneTransition.loading");
        ViewCanvas.Alpha = isAnimate ? 0 : 1;
        if (isAnimate)
        {
            Perform(AnimateShow());
        }
    }

    /// <summary>The board behind the screen is ready.</summary>
    public void SceneLoadingComplete()
    {
        m_isSceneIsLoaded = true;
        CheckComplete();
    }

    public void SetLoadingProgress(int percent)
    {
        float share = Math.Clamp(percent / (float)FullProgress, 0, 1);
        ProgressBarGauge.Size = ProgressBarGauge.Size with { X = MIN_PROGRESSBAR_SIZE + ((MAX_PROGRESSBAR_SIZE - MIN_PROGRESSBAR_SIZE) * share) };
    }

    /// <summary>What the event builds, as it stands somewhere else in the scene.</summary>
    public static SceneObject? GetSourceObject(int stage, string eventUid, SceneObject? skipped) => Scene.FindAll<SpecialEventObjectView>()
        .FirstOrDefault(view => view.CurrentStage == stage && view.CurrentEventUid == SpecialEventData.LookOf(eventUid) && view.Host != skipped)?.Host;

    /// <summary>Both the show and the new board must be there.</summary>
    private void CheckComplete()
    {
        if (m_isSceneIsLoaded && m_isAnimationCompleted)
        {
            EventDispatcher.Instance.Raise(new StartSceneTransitionEvent
            {
                State = SceneTransitionState.Hided, Animated = true, EventToRaise = new LevelLoadedEvent(),
            });
        }
    }

    private void ShowAnimationComplete()
    {
        m_isAnimationCompleted = true;
        m_input?.Dispose();
        m_input = null;
        if (m_isEventCompleted || m_activeEventData is null)
        {
            Log.Warning("[SpecialEvent] event completed!");
            ScenesManager.Instance.LoadScene(ScenesManager.Instance.GetCurrentMapScene());
        }
        else
        {
            const float DelayBeforeSwap = 2.5f;
            string level = SpecialEventsUtils.GetLevelNameForEvent(Uid, SpecialEventsUtils.GetCurrentStage(Uid));
            Dictionary<GlobalParams, object> parameters = new() { [GlobalParams.Level] = level, [GlobalParams.Stage] = "1" };
            ScenesManager.Instance.LoadScene(Scenes.Game, parameters, LifeController.Instance.LockLife, DelayBeforeSwap);
        }
        CheckComplete();
    }

    private void PrepareObjects()
    {
        int next = SpecialEventsUtils.GetCurrentStage(Uid);
        NextStageLabel.Value = $"{next + 1}";
        CurrentStageLabel.Value = $"{next}";
        BubleLabel1.Value = Translate("dialog.eventgame.loading.bubbe.1");
        BubleLabel2.Value = Translate("dialog.eventgame.loading.bubbe.2");
        m_nextEventObject = Put(next, SpecialEventNextObjectViewAnchor, 5);
        m_nextEventObject?.LocalPosition = new Vector3(-1000, 0, 0);
        m_currentEventObject = Put(next - 1, SpecialEventObjectViewAnchor.Host, 1);
        BoxRect.LocalPosition = new Vector3(0, -500, 0);
        BoxRect.Active = false;
        SheriffView.Scale = Vector3.Zero;
        foreach (Animator person in Persons)
        {
            person.Host.Scale = Vector3.Zero;
            Fade(person.Host, 1, 0);
        }
        StageLabelView.Host.Active = !m_isEventCompleted;
        SecondHeaderLabel.Host.Active = m_isEventCompleted;
        HeaderLabel.Value = Translate(m_isEventCompleted ? "dialog.eventgame.loading.event.completed" : "dialog.eventgame.loading.nextstage");
        SecondHeaderLabel.Value = Translate("dialog.eventgame.loading.event.completed.2");
    }

    private SceneObject? Put(int stage, SceneObject anchor, int ordersAboveScreen)
    {
        SceneObject? thing = SpecialEventsUtils.CreateEventObject(Uid, stage, anchor);
        if (thing is not null)
        {
            ChangeLayerRecursively(thing, anchor.CameraLayer, m_canvas.Layer, m_canvas.Order + ordersAboveScreen);
        }
        return thing;
    }

    private static void ChangeLayerRecursively(SceneObject thing, int cameraLayer, string layer, int order)
    {
        thing.CameraLayer = cameraLayer;
        if (thing.GetComponent<Renderer>() is { } renderer)
        {
            (renderer.Layer, renderer.Order) = (layer, order);
        }
        foreach (SceneObject child in thing.Children)
        {
            ChangeLayerRecursively(child, cameraLayer, layer, order);
        }
    }
}
