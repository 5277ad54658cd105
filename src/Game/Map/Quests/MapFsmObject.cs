using Automator;
using Config;

namespace TavinWendle;

/// <summary>
/// The base of everybody who has a story on the map: shows each state with the bubbles, speakers and lit levels that
/// stand beside it.
/// </summary>
public abstract class MapFsmObject : Component, IFsmAgent
{
    private readonly List<(FsmState State, MapDialogDef Def)> m_dialogDefs = [];
    private readonly Dictionary<FsmState, IMapBober> m_bobers = [];
    private readonly Dictionary<FsmState, LevelsHighlighter> m_levelsHighlighters = [];
    private IReadOnlyList<MapObjectTarget> m_mapObjectTargets = [];
    private double m_asksAgainAt;
    private IReadOnlyList<MapObjectQuestButton> m_mapObjectQuestButtons = [];

    protected FsmObject FsmObject { get; private set; } = null!;

    /// <summary>The state that the object's look shows.</summary>
    protected FsmState CurrentGraphicsState { get; set; } = FsmState.None;

    /// <summary>What its present state has to say.</summary>
    public MapDialogDef? Words => FindDialog(null);

    /// <summary>The levels that its present state waits for.</summary>
    public LevelsHighlighter? Lights => m_levelsHighlighters.GetValueOrDefault(FsmObject.CurrentState);

    /// <summary>A button over it waits for the player.</summary>
    public bool WaitsForTap => m_mapObjectQuestButtons.Any(button => button.StatesToShow.Contains(FsmObject.CurrentState));

    public FsmState GetCurrFsmState() => CurrentGraphicsState;

    public virtual void ChangeState(bool isLoading, FsmTransition? transition) => throw new NotImplementedException("Override this!");

    public virtual void Reset() => CurrentGraphicsState = FsmState.None;

    public virtual void CompleteTransition(FsmTransition? transition) => transition?.Complete();

    public virtual void OnTransition(FsmTransition transition) => ChangeState(false, transition);

    /// <summary>After the actions of a finished move.</summary>
    public virtual void ChangeStateAfterActions(FsmTransitionCompletedEvent e)
    {
    }

    public virtual void ExecuteActions(FsmTransitionCompletedEvent e)
    {
        foreach (FsmTransitionOnCompletedAction action in e.Transition.ActionsAfterComplete)
        {
            ExecuteAction(action, false);
        }
        ChangeStateAfterActions(e);
    }

    public virtual void ExecuteAction(FsmTransitionOnCompletedAction action, bool isLoading)
    {
        switch (action)
        {
            case FsmTransitionOnCompletedAction.ShowBober:
                ShowBoberForCurrentStateIfExists();
                break;
            case FsmTransitionOnCompletedAction.ShowDialog:
                ShowDialogForCurrentStateIfExists(false, null);
                break;
            case FsmTransitionOnCompletedAction.HighlightLevel:
                HighlightLevelsForCurrentStateIfExists(!isLoading, isLoading);
                break;
            case FsmTransitionOnCompletedAction.ShowTargetAndQuestButton:
                UpdateTargetBubleStateIfExists();
                UpdateMapObjectQuestButtonIfExists();
                break;
            case FsmTransitionOnCompletedAction.ReleaseMapBlocker:
                EventDispatcher.Instance.Raise(new MapBlockerReleasedEvent());
                break;
            case FsmTransitionOnCompletedAction.SocialShare:
                SocialShare();
                break;
            case FsmTransitionOnCompletedAction.NextMainLineTask:
                NextMainLineTask();
                break;
        }
    }

    public virtual void SocialShare()
    {
        if (GetComponent<FsmSocialSharing>() is { } sharing)
        {
            sharing.Share();
        }
        else
        {
            Log.Error("FsmSocialSharing component not found but SocialShare action called for state: " + FsmObject.CurrentState);
        }
    }

    public virtual void ExecuteActionForce(FsmTransitionOnCompletedAction action, bool isLoading) => ExecuteAction(action, isLoading);

    /// <summary>A tap on the object. A tag chooses among several bubbles of one state.</summary>
    public virtual void OnClick(string? tag = null)
    {
        if (FindDialog(tag) is { } def)
        {
            ShowDialog(def);
        }
    }

    public virtual void HighlightLevelsForCurrentStateIfExists(bool animated, bool noScroll)
    {
        bool areOthersLit = ScenesManager.Instance.SceneParams?.GetValueOrDefault(GlobalParams.Tags) is List<string> tags && tags.Contains(SpecialLevelsHighlighter.EnergyTag);
        if (!areOthersLit && m_levelsHighlighters.TryGetValue(FsmObject.CurrentState, out LevelsHighlighter? highlighter) && highlighter.AllowOnLoad)
        {
            MakeGood(highlighter);
            if (!FsmObject.Transitions.Any(way => way.StateFrom == FsmObject.CurrentState && way.ConditionPrices.Count > 0 && way.CheckConditions()))
            {
                highlighter.Highlight(animated, noScroll, false, true, false, null);
            }
        }
    }

    public virtual void UpdateTargetBubleStateIfExists()
    {
        foreach (MapObjectTarget target in m_mapObjectTargets)
        {
            target.UpdateState();
        }
    }

    public virtual void UpdateMapObjectQuestButtonIfExists()
    {
        foreach (MapObjectQuestButton button in m_mapObjectQuestButtons)
        {
            button.UpdateState();
        }
    }

    public void ShowBoberForCurrentStateIfExists() => m_bobers.GetValueOrDefault(FsmObject.CurrentState)?.Show();

    /// <summary>Whoever has something to say in this state says it, unless he waits to be tapped.</summary>
    public void ShowDialogForCurrentStateIfExists(bool isLoading, string? fsmTag)
    {
        if (MapController.Instance is not { IsClaimOpen: true } && FindDialog(fsmTag) is { OnTap: false } def && (def.AllowOnLoad || !isLoading)
            && (def is not MapDialogDefWithPrice || Clock.Time >= m_asksAgainAt))
        {
            ShowDialog(def);
        }
    }

    /// <summary>Whoever could pay and said no is not asked for the same again in one breath, however far the story goes on. Its button and the green one ask.</summary>
    public void PutQuestionsOff()
    {
        const double Breath = 1;
        m_asksAgainAt = Clock.Time + Breath;
    }

    /// <summary>Says again what it needs, or leads to the levels that give it. Answers whether there was either.</summary>
    public bool ShowNeeds(string? fsmTag)
    {
        if (FindDialog(fsmTag) is { } def)
        {
            ShowDialog(def);
            return true;
        }
        // The player asks for another way now.
        MapController.Instance?.AskedFor = null;
        HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        foreach (LevelDef level in Lights?.OpenLevels ?? [])
        {
            MapController.GetLevelButton(level.Id)?.Hop();
        }
        return Lights is not null;
    }

    /// <summary>What was paid before the game ended in the middle of the move is not asked for again.</summary>
    public void ShowDialog(MapDialogDef def)
    {
        if (def.IsOpen)
        {
            // Nobody hears the same twice at once, but the map shows again who says it.
            def.LeadThere();
            return;
        }
        if (def is not MapDialogDefWithPrice { PriceContainerTag: { Length: > 0 } tag } || !PriceContainer.IsPaid(tag))
        {
            def.Show();
            return;
        }
        Log.Warning("Transition recovery: " + tag);
        if (Bot.Instance.Mode != BotMode.Disabled)
        {
            StandardDialogsFactory.ShowError($"Transition recovery for {tag} executed. It will break bot. Please ensure that you cleanup progress properly.");
        }
        def.CallOnOk();
        if (def.TransitionToStateOnOk != FsmState.STATE_NONE_STRING)
        {
            EventDispatcher.Instance.Raise(new ForceFsmTransitionEvent { State = def.TransitionToStateOnOk });
        }
    }

    public void NextMainLineTask()
    {
        if (TaskService.Current is not { } tasks)
        {
            return;
        }
        if (tasks.GetMainLineTask() is null && new FsmIntegrityHelper().FixMainLineTasks())
        {
            return;
        }
        tasks.SelectNextMainLineTask(MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())!.Index, manualStart: true);
    }

    protected override void OnCreated()
    {
        this.Hear<ShowFsmObjectsCurrentBubbleEvent>(OnShowCurrentBubble);
        this.Hear<HighlightFsmObjectsCurrentLevelsEvent>(OnHighlightCurrentLevels);
        this.Hear<FsmTransitionCompletedEvent>(OnTransitionCompleted);
        FsmObject = GetComponent<FsmObject>()!;
        foreach (MapDialogDef def in GetComponents<MapDialogDef>())
        {
            m_dialogDefs.AddRange(def.AffectedStates.Select(state => (state, def)));
        }
        foreach (IMapBober bober in GetComponents<IMapBober>())
        {
            m_bobers.Add(bober.State, bober);
        }
        foreach (LevelsHighlighter highlighter in GetComponents<LevelsHighlighter>())
        {
            highlighter.AffectedStates.ForEach(state => m_levelsHighlighters.Add(state, highlighter));
        }
        m_mapObjectTargets = GetComponents<MapObjectTarget>();
        m_mapObjectQuestButtons = GetComponents<MapObjectQuestButton>();
    }

    /// <summary>Levels pay once. Where all of them are won and it is still not enough, they paid less in an earlier version.</summary>
    private void MakeGood(LevelsHighlighter lights)
    {
        if (lights.Levels.Count == 0 || !lights.Levels.Concat(lights.Levels2).All(static level => LevelsController.Instance.IsStageCompleted(level.Id, level.Stage)))
        {
            return;
        }
        foreach (Price price in FsmObject.Transitions.Where(way => way.StateFrom == FsmObject.CurrentState)
            .SelectMany(static way => way.ConditionPrices).Where(static one => !one.Check()).SelectMany(static one => one.Prices ?? []))
        {
            UserManager.Instance.SetValue(UMFields.Balance(price.Currency), Math.Max(price.Amount, CurrencyHelper.GetResourceAmount(price.Currency)));
        }
    }

    private MapDialogDef? FindDialog(string? fsmTag)
    {
        FsmState state = FsmObject.CurrentState;
        MapDialogDef[] fitting = [.. m_dialogDefs.Where(one => one.State == state && one.Def.TagForFsm == (fsmTag ?? "")).Select(static one => one.Def)];
        if (fitting.Length > 1)
        {
            string found = $"ShowDialogForCurrentStateIfExists: Multiply dialogs founded for {FsmObject.Name}:{state.GetStateName()}";
            Log.Error(string.IsNullOrEmpty(fsmTag) ? $"{found} but null or empty tag provided" : $"{found} with tag: {fsmTag}");
        }
        return fitting is [var def] ? def : null;
    }

    private void OnShowCurrentBubble(ShowFsmObjectsCurrentBubbleEvent e) => ShowDialogForCurrentStateIfExists(true, null);

    private void OnHighlightCurrentLevels(HighlightFsmObjectsCurrentLevelsEvent e) => HighlightLevelsForCurrentStateIfExists(e.Animated, e.NoScroll);

    private void OnTransitionCompleted(FsmTransitionCompletedEvent e)
    {
        if (e.Transition.FsmObject == FsmObject)
        {
            ExecuteActions(e);
        }
    }
}
