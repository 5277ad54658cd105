namespace TavinWendle;

/// <summary>Shows on the map what an object's story says.</summary>
public interface IFsmAgent
{
    /// <summary>While a map loads there is no transition, and nothing is animated.</summary>
    void ChangeState(bool isLoading, FsmTransition? transition);
}

/// <summary>The part of the story that belongs to one object of the map: where it stands and how it can go on.</summary>
public class FsmObject : Component
{
    private string m_name = "";
    private IFsmAgent? m_agent;

    [Doc("The object's name in all its states. Without one, that of its scene object.")]
    public string Name
    {
        get => m_name.Length > 0 ? m_name : Host.Name;
        set => m_name = value;
    }

    [Doc("Where its story begins.")]
    public string FirstState { get; set; } = "";

    public FsmState CurrentState { get; set; } = FsmState.None;

    /// <summary>The first one that fits is taken.</summary>
    public IReadOnlyList<FsmTransition> Transitions { get; private set; } = [];

    public virtual void LoadState()
    {
        m_agent = GetComponent<IFsmAgent>() ?? throw new InvalidOperationException("IFsmAgent component required!");
        m_agent.ChangeState(isLoading: true, null);
    }

    protected override void OnStarted()
    {
        QuestMoves.Complete(this);
        Transitions = [.. GetComponents<FsmTransition>().Where(static one => one.IsReady)];
        if (FirstState.Length > 0)
        {
            CurrentState = new FsmState(Name, FirstState);
        }
        FsmController.Instance.Register(this);
        this.Hear<ForceFsmTransitionEvent>(OnForceFsmTransitionEvent);
    }

    protected override void OnDestroyed()
    {
        FsmController.Instance.Unregister(this);
    }

    private void OnForceFsmTransitionEvent(ForceFsmTransitionEvent e)
    {
        FsmTransition[] fitting = [.. Transitions.Where(one => one.StateFrom == CurrentState && one.StateTo == e.State)];
        if (fitting.Length > 1)
        {
            Log.Warning($"OnForceFsmTransitionEvent for {Name} matched {fitting.Length} transitions! Only first one will be executed.");
        }
        fitting.FirstOrDefault()?.Perform();
    }
}
