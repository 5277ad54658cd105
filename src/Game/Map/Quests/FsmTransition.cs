namespace TavinWendle;

/// <summary>What may follow when an object of the story has moved on.</summary>
public enum FsmTransitionOnCompletedAction
{
    None = 0,
    ShowBober = 1,
    ShowDialog = 2,
    HighlightLevel = 3,
    ShowTargetAndQuestButton = 4,
    ReleaseMapBlocker = 5,
    UnlockSideQuest = 6,
    SocialShare = 7,
    NextMainLineTask = 8,
}

/// <summary>
/// A way from one state of an object to another. It is taken by itself when all conditions hold; without any it has to be
/// forced.
/// </summary>
[ContentName("Go")]
public sealed class FsmTransition : Component, IQuestStatePart
{
    [Doc("The state in which it begins."), ContentName("from")]
    public FsmState StateFrom { get; set; } = FsmState.None;

    [Doc("The state to which it leads."), ContentName("to")]
    public FsmState StateTo { get; set; } = FsmState.None;

    [Doc("What must hold: levels as \"12:1 completed\", states of objects as \"BlackSmith:HammerCreated\", prices as \"can pay john\", \"rewarded\" for the chest of the last task, with commas between.")]
    public string When { get; set; } = "";

    [Doc("What follows; with any of them the object moves at once, without a scene of its own."), ContentName("then")]
    public List<FsmTransitionOnCompletedAction> ActionsAfterComplete { get; set; } = [];

    public List<IFsmTransitionCondition> Conditions { get; } = [];

    public List<FsmState> ConditionStates => [.. Conditions.OfType<FsmTransitionConditionState>().Select(static one => one.State)];

    public List<FsmTransitionConditionLevel> ConditionLevels => [.. Conditions.OfType<FsmTransitionConditionLevel>()];

    public List<FsmTransitionConditionPrice> ConditionPrices => [.. Conditions.OfType<FsmTransitionConditionPrice>()];

    /// <summary>False if something in it was wrong when it was made. The story then goes on without it.</summary>
    public bool IsReady { get; private set; }

    public FsmObject FsmObject { get; private set; } = null!;

    /// <summary>Shows the move and completes it when its scene is over.</summary>
    public Action<FsmTransition>? OnTransition { get; set; }

    /// <summary>A move without conditions never begins by itself.</summary>
    public bool CheckConditions() => Conditions.Count > 0 && Conditions.TrueForAll(static one => one.Check());

    public void Join(FsmState state) => StateFrom = state;

    public void Perform()
    {
        TaskService.Current?.UpdateTask("Fsm", StateTo, null);
        AnalyticsEvents.SendFsmEvent(this);
        if (ActionsAfterComplete.Count > 0)
        {
            Complete();
            EventDispatcher.Instance.Raise(new FsmTransitionCompletedEvent { Transition = this });
        }
        else
        {
            OnTransition?.Invoke(this);
        }
    }

    public void Complete() => FsmController.Instance.TransitionCompleted(this);

    protected override void OnCreated()
    {
        FsmObject = GetComponent<FsmObject>() ?? throw new InvalidOperationException("FsmObject required for transition");
        if (StateFrom == FsmState.STATE_NONE_STRING || StateTo == FsmState.STATE_NONE_STRING)
        {
            throw new InvalidOperationException($"FsmTransition state missed: {FsmObject.Name}:{StateFrom}->{StateTo}");
        }
        Conditions.AddRange(FsmConditions.Read(When, this));
        if (GetComponent<MapFsmObject>() is { } agent)
        {
            OnTransition = agent.OnTransition;
        }
        IsReady = true;
    }
}
