namespace TavinWendle;

/// <summary>Whoever can do what follows a move also when asked from outside.</summary>
public interface ICanExecuteActions
{
    void ExecuteActions(IReadOnlyList<FsmTransitionOnCompletedAction> actions, bool isLoading);
}

/// <summary>A story object that does the same things at each change of its state, and may open a side quest.</summary>
public abstract class MapFsmObject2 : MapFsmObject, ICanExecuteActions
{
    [Doc("What it does when its state is loaded.")]
    public List<FsmTransitionOnCompletedAction> ActionsOnLoading { get; set; } =
        [FsmTransitionOnCompletedAction.HighlightLevel, FsmTransitionOnCompletedAction.ShowTargetAndQuestButton];

    [Doc("What it does when its state changes.")]
    public List<FsmTransitionOnCompletedAction> DefaultActionsOnStateChange { get; set; } =
    [
        FsmTransitionOnCompletedAction.ShowBober, FsmTransitionOnCompletedAction.ShowDialog,
        FsmTransitionOnCompletedAction.HighlightLevel, FsmTransitionOnCompletedAction.ShowTargetAndQuestButton,
    ];

    [Doc("First level of the side quest that it can open.")]
    public string SideQuest { get; set; } = "";

    public override void ChangeState(bool isLoading, FsmTransition? transition) =>
        ExecuteActions(isLoading ? ActionsOnLoading : DefaultActionsOnStateChange, isLoading);

    /// <summary>If what was due at once has led further, the later state was shown by its own move.</summary>
    public override void ChangeStateAfterActions(FsmTransitionCompletedEvent e)
    {
        if (FsmObject.CurrentState == e.Transition.StateTo)
        {
            ChangeState(false, e.Transition);
        }
    }

    public override void ExecuteAction(FsmTransitionOnCompletedAction action, bool isLoading)
    {
        base.ExecuteAction(action, isLoading);
        if (action != FsmTransitionOnCompletedAction.UnlockSideQuest)
        {
            return;
        }
        if (SideQuest.Length == 0)
        {
            Log.Error($"UnlockSideQuest action executed but SideQuest not specified for object: {FsmObject.Name}");
            return;
        }
        MapController.Instance?.UnlockSideQuest(SideQuest);
        EventDispatcher.Instance.Raise(new MapBlockerReleasedEvent());
    }

    public virtual void ExecuteActions(IReadOnlyList<FsmTransitionOnCompletedAction> actions, bool isLoading)
    {
        foreach (FsmTransitionOnCompletedAction action in actions)
        {
            ExecuteAction(action, isLoading);
        }
    }
}
