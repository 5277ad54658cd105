namespace TavinWendle;

/// <summary>
/// What an event shows beside its board: the thing that grows, and a place for each goal of the stage. It leads from goal
/// to goal while the board goes on.
/// </summary>
public partial class SpecialEventViewController : Component
{
    private const float AroundNumber = 20;

    private readonly string m_viewAnimationUid = UniqueAnimationId.Get();
    private SpecialEventDef? m_eventDef;
    private SpecialEventData? m_activeEvent;
    private TargetUiObjectChests? m_targetUiObjectChests;
    private bool m_isSubmissionChangeInProgress;

    [Required, Doc("All that only a real board shows.")] public SceneObject MissionRoot { get; set; } = null!;
    [Required, Doc("Holds the thing that grows.")] public SceneObject SpecialEventObjectViewAnchor { get; set; } = null!;
    [Required, Doc("The number of the stage.")] public IText StageLevelLabel { get; set; } = null!;
    [Required, Doc("Lies behind that number and grows with it.")] public SpriteRenderer StageBadge { get; set; } = null!;
    [Required, Doc("One place for each goal.")] public TargetUIStagedProgressBar StagedProgressBar { get; set; } = null!;

    /// <summary>The present goal of the event.</summary>
    public Mission? ActiveMission { get; private set; }

    private static MissionController Goals => GameManager.Instance.GameBoardMissionController;

    private string Uid => m_activeEvent!.Uid;

    public virtual void SetPosition(Vector3 position) => Host.LocalPosition = position;

    /// <param name="eventDef">The goals of the level.</param>
    /// <param name="isPreview">The board is only shown.</param>
    public virtual void Init(SpecialEventDef eventDef, bool isPreview)
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active)
        {
            // Developers look at event levels at any time.
            MissionRoot.Active = false;
            return;
        }
        (m_eventDef, m_activeEvent) = (eventDef, active);
        MissionRoot.Active = !isPreview;
        if (!isPreview)
        {
            SpecialEventsUtils.SetCurrentStage(Uid, SpecialEventsUtils.GetStageByLevelNameForEvent(Uid, GameManager.Instance.CurrentLevel!.Id));
        }
        SceneObject? built = SpecialEventsUtils.CreateEventObject(Uid, SpecialEventsUtils.GetCurrentStage(Uid), SpecialEventObjectViewAnchor);
        SpecialEventObjectViewAnchor.Scale = new Vector3(built?.GetComponent<SpecialEventObjectView>()?.SizeAboveBoard ?? 1);
        RegisterActiveMission(eventDef.GetActiveMission(Uid), isChangeMission: false, 0);
        if (!isPreview)
        {
            UpdateView(isInit: true, 0);
        }
    }

    /// <summary>
    /// All goals of a stage count from its beginning, so one may be met before its turn comes. True while the event leads on
    /// from a goal: the board is not lost then, whatever it looks like.
    /// </summary>
    public bool LeadOnIfMet()
    {
        if (!GameManager.Instance.GameBoard.IsLevitationOnLastStep)
        {
            CheckStatus();
        }
        return m_isSubmissionChangeInProgress || ActiveMission?.GetStatus() == MissionStatus.Success;
    }

    /// <summary>Explains the event to whoever has never played it, and then shows the goal.</summary>
    public virtual void ShowMissionIntro()
    {
        const float SecondsOfGoal = 0.7f;
        if (m_eventDef is null || LeadOnIfMet())
        {
            return;
        }
        if (SpecialEventsUtils.GetStatForEvent(SpecialEventStat.TotalMoves, Uid) < 1)
        {
            ShowBobber(0.5f, [Translate("dialog.eventgame.firstplay.tavin.1")],
                static () => DialogLevelTarget.CreateAndShow(SecondsOfGoal), TextBoberEnum.Tavin, Direction.Left, DialogState.EndHideAnimation);
        }
        else
        {
            DialogLevelTarget.CreateAndShow(SecondsOfGoal);
        }
    }

    public virtual void ShowBobber(
        float delay, IReadOnlyList<string> texts, Action? onClose, TextBoberEnum boberType, Direction direction, DialogState actionState) =>
        StandardDialogsFactory.ShowBoberWithDelay(delay, texts, onClose, boberType, direction, actionState);

    protected override void OnEnabled() => this.HearWhileOn<LogicStepFinalEvent>(OnLogicStepFinalEventHandler);

    protected virtual void OnLogicStepFinalEventHandler(LogicStepFinalEvent e) => LeadOnIfMet();

    protected virtual void CheckStatus()
    {
        if (!m_isSubmissionChangeInProgress && ActiveMission?.GetStatus() == MissionStatus.Success)
        {
            m_isSubmissionChangeInProgress = true;
            m_eventDef!.GenerateNextMission(Uid);
            UpdateView(isInit: false, 0);
        }
    }

    /// <summary>All goals of the stage count from the beginning; a board that goes on later has their counts.</summary>
    protected virtual void RegisterActiveMission(Mission? mission, bool isChangeMission, float delay)
    {
        if (mission is null)
        {
            return;
        }
        if (isChangeMission)
        {
            UnRegisterActiveMission(0, isHideMissionView: false);
        }
        ActiveMission = mission;
        LevelConfigSaveDef? save = isChangeMission ? null : GameManager.Instance.GameBoard.Level.LevelConfig.LevelConfigSaveDef;
        foreach (Mission one in m_eventDef!.CurrentMissions)
        {
            Goals.StartMission(one);
            if (save?.GetMissionSaveDefByType(one.MissionType, MissionPath.GameBoard, one.Name) is { } saved)
            {
                one.CurrentValue = saved.CurrentValue;
            }
        }
    }

    protected virtual void UnRegisterActiveMission(float delay, bool isHideMissionView)
    {
        if (ActiveMission is not null)
        {
            m_eventDef!.CurrentMissions.ForEach(Goals.EndMission);
            ActiveMission = null;
        }
    }

    protected virtual void UpdateView(bool isInit, float delay)
    {
        if (delay > 0)
        {
            Tweens.Kill(m_viewAnimationUid);
            UntilOff(Later(delay, () => UpdateView(isInit, 0)).Id(m_viewAnimationUid).Kill);
            return;
        }
        StageLevelLabel.Value = $"{SpecialEventsUtils.GetCurrentStage(Uid) + 1}";
        StageBadge.Size = StageBadge.Size with { X = MathF.Max(StageBadge.Size.Y, StageLevelLabel.PreferredSize.X + AroundNumber) };
        UpdateTopPanel(isInit);
    }

    protected virtual void UpdateTopPanel(bool isInit)
    {
        int met = SpecialEventsUtils.GetCurrentSubLevel(Uid);
        Mission? mission = m_eventDef!.GetActiveMission(Uid);
        if (!isInit)
        {
            Perform(ProvideRewardAndChangeMissionAnimation(met, mission));
            return;
        }
        StagedProgressBar.InitProgress(met - 1, m_eventDef.CurrentMissions.Count);
        if (Scene.Find<GamePlayTopPanel>() is { } panel && mission is not null)
        {
            m_targetUiObjectChests = panel.CreateChests();
            m_targetUiObjectChests.ActivateChest(met, false, 0);
            m_targetUiObjectChests.ActivateMission(mission);
        }
    }
}
