/*
 * Previews a level of the event and swaps the levels engine for as long as the dialog needs it.
 * CreateAndShow installs the event's engine, SetLevel names the level, and the first OnFrame calls
 * Init, which builds board, goal, timer and stages from it. OnStarted sets the texts, and the
 * arrow waits for the end of the show animation. The close button and GetMovesButtonEvent give the
 * map its engine back, while LoadLevel installs the event's engine once more.
 */
namespace TavinWendle;

/// <summary>
/// Stands between the map and a level of the event: the board as it was left, the goal, the energy, and what is being built.
/// While it is open, all questions about levels are answered by the world of the event.
/// </summary>
public partial class DialogLoadLevelInfinite : DialogGeneric2
{
    private static readonly Vector3 s_belowLabel = new(0, -10, 0);

    private string m_level = "";
    private int m_stage;
    /// <summary>
    /// Set by SetLevel. Until then Stage answers 1, whatever m_stage holds.
    /// </summary>
    private bool m_isStagesUnlocked;
    private bool m_isInitialized;
    /// <summary>
    /// True from the click on play until the dialog is enabled again.
    /// </summary>
    private bool m_isLevelLoading;

    [Required, Doc("The frame of the board.")] public SceneObject PreviewHost { get; set; } = null!;
    [Required, Doc("The goal that comes next.")] public DialogEventGameMissionView MissionView { get; set; } = null!;
    [Required, Doc("The energy, and how much there can be.")] public Text MovesLabel { get; set; } = null!;
    [Required, Doc("Counts down to the end of the event.")] public BaseTimerViewController EventTimerView { get; set; } = null!;
    [Doc("What was, what is and what comes.")] public List<UISpecialEventObjectView> EventObjects { get; set; } = [];
    [Required, Doc("Leads to more energy.")] public SceneObject BtnGetMoves { get; set; } = null!;
    [Required, Doc("Takes today's energy.")] public SceneObject BtnClaimDailyEnergy { get; set; } = null!;
    [Required, Doc("Tells of the event before this one, if there was any.")] public SceneObject BtnPrevResults { get; set; } = null!;
    [Required, Doc("The word on the button that begins.")] public Text BtnPlayLabel { get; set; } = null!;
    [Required, Doc("Points at that button the first time.")] public TutorialArrow TutorialArrow { get; set; } = null!;

    /// <summary>The board of the level, which the loading screen takes over.</summary>
    public SceneObject Preview => PreviewHost.Find<GameBoard>(inactive: true)!.Host;

    /// <summary>The loading screen shows its goal too.</summary>
    public MissionView CurrentMissionView => MissionView;

    public int Stage => m_isStagesUnlocked ? m_stage : 1;

    private static SpecialEventData? Active => SpecialEventsUtils.GetDataForActiveEvent();

    /// <summary>The level is set right after this.</summary>
    public static DialogLoadLevelInfinite CreateAndShow()
    {
        // Installed before the dialog is created, so that whatever it asks about levels while
        // being built is answered by the event.
        UseLevelsOfEvent();
        DialogLoadLevelInfinite dialog =
            CreateCanvasAndCreateDialog("Dialogs/DialogLoadLevel/DialogLoadLevelInfinite").Find<DialogLoadLevelInfinite>()!;
        // Ignored only until OnFrame has run Init.
        dialog.IgnoreBackKey = true;
        // The engine is global, so closing without playing has to put the map's own back.
        dialog.SetCallbackOnCloseButton(RestoreActualLevelsController);
        return dialog;
    }

    public DialogLoadLevelInfinite SetLevel(string level, int stage)
    {
        (m_level, m_stage, m_isStagesUnlocked) = (level, stage, true);
        return this;
    }

    /// <summary>How far the player came in the event before this one.</summary>
    public void ShowPrevResults()
    {
        GameSoundManager.PlayButtonClickEffect();
        // The same question decides in OnStarted whether the button for this is seen.
        if (SpecialEventsUtils.GetLastEventWithResult() is { } before)
        {
            DialogEventGameFinish.CreateAndShow().Init(before);
        }
        else
        {
            StandardDialogsFactory.ShowNotImplementedPopup();
        }
    }

    /// <summary>The map has its own levels again.</summary>
    public static void RestoreActualLevelsController()
    {
        // The engine is changed first, then the pieces are set up for it, and only then is the
        // event raised, so that listeners find the map's levels in place.
        LevelsController.ChangeLevelsEngine(ScenesManager.Instance.GetCurrentMapScene(), isInitRewards: true, isInitSpecialEventRewards: true);
        PieceFactory.Instance.Initialize();
        EventDispatcher.Instance.Raise(new ActualLevelsRestoredEvent());
    }

    protected override void OnEnabled() => m_isLevelLoading = false;

    protected override void OnStarted()
    {
        SetTitle(SpecialEventsUtils.GetText(Active, "event.name.event.game.title"));
        // LoadLevel marks the second run when the board is first played, so from then on the
        // button offers to resume.
        BtnPlayLabel.Value = Localizator.Instance.Get(SpecialEventsUtils.IsSpecialEventSecondRun(Active) ? "common.btn.resume" : "common.btn.play");
        BtnPrevResults.Active = SpecialEventsUtils.GetLastEventWithResult() is not null;
        TutorialArrow.Host.Active = false;
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        // Only before the event's board has been played for the first time.
        if (!SpecialEventsUtils.IsSpecialEventSecondRun(Active))
        {
            TutorialArrow.Host.Active = true;
            TutorialArrow.Init(Direction.Up, BtnPlayLabel.Host, s_belowLabel);
        }
    }

    protected override void OnFrame()
    {
        // Waits for the first frame because SetLevel is called after CreateAndShow. The flag is
        // set before Init, so a failing Init isn't repeated in every frame.
        if (!m_isInitialized)
        {
            m_isInitialized = true;
            Init();
            IgnoreBackKey = false;
        }
    }

    protected virtual void ChangeLayer(SceneObject root, int layer) => BoardPreview.DrawWith(DialogCanvas, root, layer);

    private static void UseLevelsOfEvent()
    {
        LevelsController.ChangeLevelsEngine(typeof(InfiniteLevelsControllerEngine), isInitRewards: true, isInitSpecialEventRewards: true);
        PieceFactory.Instance.Initialize();
    }

    private void Init()
    {
        // Without an active event there is no preview, goal or timer, and OnFrame still gives the
        // back key free.
        if (Active is not { } active)
        {
            return;
        }
        string file = LevelUtils.GetLevelFileName(m_level, Stage);
        // All events are played on the same boards: before the first move, what lies there is left of another one.
        BoardPreview.Build(PreviewHost, Preview, board => board.LoadFromData(
            file, SpecialEventsUtils.IsSpecialEventSecondRun(active) ? LevelUtils.LoadLevelProgress(file, Stage) : LevelConfig.Load(file)));
        // Done at once for the pieces already there, and again by FixLayersLater for those that
        // come later in the frame.
        ChangeLayer(Preview, Preview.CameraLayer);
        Run(FixLayersLater());
        // Needs the board built above, since the goal is read from its level. A level with an
        // event definition names its mission by the event; otherwise the mission is looked up
        // among the listed types.
        MissionView.InitView(Preview.GetComponent<GameBoardLevel>()!.LevelConfig.SpecialEventDef is { } def
            ? def.GetActiveMission(active.Uid)
            : GameManager.Instance.GameBoardMissionController.GetCurrentMissionFromTypes(
                MissionName.Score, MissionName.Build, MissionName.Collect, MissionName.DestroyPiece, MissionName.DestroySoul));
        UpdateMovesLabel();
        EventTimerView.IsOnlyTextFormater = true;
        EventTimerView.Init(SpecialEventsUtils.CreateTimer(active, new SpecialEventTimerFormatter()));
        ShowStages(active.Uid);
        CheckDailyEnergyAndUpdateUi();
    }

    // Some pieces come at the end of the frame.
    private IEnumerable<Wait> FixLayersLater()
    {
        yield return Wait.EndOfFrame;
        ChangeLayer(Preview, Preview.CameraLayer);
    }

    private void ShowStages(string uid)
    {
        int stage = SpecialEventsUtils.GetCurrentStage(uid);
        int last = SpecialEventsUtils.GetMaxStage(uid);
        // The three views show the stage before, the current one and the next. With a last stage
        // of 3: at stage 0 the left is hidden, at stage 3 the right still shows 3, and at stage 4
        // left and middle both show 3 while the right is hidden.
        EventObjects[0].Host.Active = stage > 0;
        EventObjects[2].Host.Active = stage <= last;
        // Hidden views are loaded too, so the stage is clamped to stay between 0 and the last. The
        // list must hold at least three views.
        EventObjects[0].LoadEventObject(uid, Math.Clamp(stage - 1, 0, last), -1, isDisabled: false);
        EventObjects[1].LoadEventObject(uid, Math.Clamp(stage, 0, last), last, isDisabled: false);
        EventObjects[2].LoadEventObject(uid, Math.Clamp(stage + 1, 0, last), -1, isDisabled: true);
        for (int i = 0; i < EventObjects.Count; i++)
        {
            DropIn(EventObjects[i].ViewAnchor, i);
        }
    }

    /// <summary>One after another, from left to right.</summary>
    private static void DropIn(SceneObject thing, int place)
    {
        thing.Scale = Vector3.Zero;
        // The views start at 0.4, 0.46 and 0.52 seconds. Each grows slightly too large and settles
        // at full size 0.3 seconds after its start.
        Tweens.Sequence(thing).Delay(0.4f + (0.06f * place)).Then(thing.ScaleTo(1.12f, 0.18f).Ease(Ease.OutQuad)).Then(thing.ScaleTo(1, 0.12f));
    }
}
