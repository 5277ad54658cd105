using System.Text;
using Config;

namespace TavinWendle;

/// <summary>
/// Leads the story objects of the map from state to state. Each new state is kept at once, so the story never falls back.
/// </summary>
public sealed class FsmController : IRemembersProgress
{
    private readonly List<FsmObject> m_objects = [];
    private readonly Dictionary<string, bool> m_flags = [];

    public FsmController()
    {
        LeakWatcher.Watch(this);
        EventDispatcher.Instance.AddListener<FsmTransitionStepEvent>(OnStepAsked);
    }

    public static FsmController Instance => RunningGame.Single<FsmController>();

    /// <summary>In the order in which they are asked.</summary>
    public IReadOnlyList<FsmObject> FsmObjects => m_objects;

    private static Container Progress => UserManager.Instance;

    public static void Destroy()
    {
        if (RunningGame.HasSingle<FsmController>())
        {
            EventDispatcher.Instance.RemoveListener<FsmTransitionStepEvent>(Instance.OnStepAsked);
            RunningGame.ForgetSingle<FsmController>();
        }
    }

    void IRemembersProgress.Forget() => Destroy();

    /// <summary>The object goes on from where it was left.</summary>
    public void Register(FsmObject thing)
    {
        if (m_objects.Contains(thing))
        {
            Log.Error($"Fsm object: {thing.Name} already registered");
            return;
        }
        m_objects.Add(thing);
        thing.CurrentState = Known(Progress.GetValue(UMFields.FSM_STATE(thing.Name), $"{thing.CurrentState}"), thing);
    }

    public void Unregister(FsmObject thing)
    {
        if (!m_objects.Remove(thing))
        {
            Log.Warning($"Fsm: Unregister obj '{thing.Name} failed - object not found!'");
        }
    }

    /// <summary>Mends what an ended game has left in the middle, then every object shows its state.</summary>
    public void LoadStates(FsmIntegrityHelper? repair)
    {
        repair?.FixQuests();
        repair?.FixMainLineTasks();
        repair?.FixSecondaryTasks();
        foreach (FsmObject thing in m_objects.ToArray())
        {
            thing.LoadState();
        }
    }

    /// <summary>Moves every object whose time has come; finished moves ask for further ones. Answers whether any moved.</summary>
    public bool Step()
    {
        bool hasMoved = false;
        foreach (FsmObject thing in m_objects.ToArray())
        {
            if (NextOf(thing) is { } next)
            {
                next.Perform();
                hasMoved = true;
            }
        }
        return hasMoved;
    }

    public bool IsNextStepCauseTransition()
    {
        foreach (FsmObject thing in m_objects)
        {
            if (NextOf(thing) is not null)
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Whether a way leads from one state to the other and is open.</summary>
    public bool CheckTransitionConditions(FsmState from, FsmState to)
    {
        IFsmTransitionCondition[] conditions = [.. (GetFsmObject(from.GetObjectName())?.Transitions ?? [])
            .Where(one => one.StateFrom == from && one.StateTo == to).SelectMany(static one => one.Conditions)];
        return conditions.Length > 0 && Array.TrueForAll(conditions, static one => one.Check());
    }

    /// <summary>Of an object on this map; nothing if there is none.</summary>
    public FsmState? GetStateOfObject(string objectName)
    {
        FsmObject[] found = [.. m_objects.Where(thing => thing.Name == objectName && thing.Exists())];
        return found.Length > 1 ? FsmState.None : found.FirstOrDefault()?.CurrentState;
    }

    public FsmObject? GetFsmObject(string objectName) => m_objects.SingleOrDefault(thing => thing.Name == objectName);

    public void TransitionCompleted(FsmTransition transition)
    {
        SetStateForObject(transition.FsmObject, transition.StateTo);
        Step();
    }

    /// <summary>The object's look is left to the caller.</summary>
    public void SetStateForObject(FsmObject thing, FsmState state)
    {
        thing.CurrentState = state;
        Progress.SetValue(UMFields.FSM_STATE(thing.Name), $"{state}");
        EventDispatcher.Instance.Raise(new FsmObjectStateChangedEvent { Object = thing, NewState = state });
    }

    public void SetStateForNotLoadedObject(Enum state)
    {
        FsmState full = new(state);
        Progress.SetValue(UMFields.FSM_STATE(full.GetObjectName()), $"{full}");
    }

    public string GetStateForNotLoadedObject(string objectName) => Progress.GetValue(UMFields.FSM_STATE(objectName), FsmState.STATE_NONE_STRING);

    public string GetStateForNotLoadedObject(Enum state) => GetStateForNotLoadedObject(new FsmState(state).GetObjectName());

    public void TransitionToState(Enum state) => EventDispatcher.Instance.Raise(new ForceFsmTransitionEvent { State = new FsmState(state) });

    public void SetFlag(string name, bool value)
    {
        m_flags[name] = value;
        Progress.SetValue(UMFields.FSM_FLAG(name), value);
        Step();
    }

    public bool GetFlag(string name)
    {
        if (!m_flags.TryGetValue(name, out bool value))
        {
            m_flags[name] = value = Progress.GetValue(UMFields.FSM_FLAG(name));
        }
        return value;
    }

    /// <summary>Where every object stands and what it waits for, for developers.</summary>
    public void Print() => m_objects.ForEach(static thing => Log.Info(PrintObject(thing), "Story"));

    public static string PrintObject(FsmObject thing)
    {
        StringBuilder text = new($"FsmObject: {thing.Name} in state '{thing.CurrentState}'\n  Transitions [{thing.Transitions.Count}]:\n");
        foreach (FsmTransition one in thing.Transitions)
        {
            text.Append($"    {one.StateFrom} -> {one.StateTo} {(one.StateFrom == thing.CurrentState ? " <--" : "")}\n");
            text.Append(one.Conditions.Count == 0 ? "       ( ) [No conditions, manual triggering]\n" : "");
            foreach (IFsmTransitionCondition condition in one.Conditions)
            {
                text.Append(PrintCondition(condition, one));
            }
            one.ActionsAfterComplete.ForEach(action => text.Append($"       >>> {action}\n"));
            text.Append(one.OnTransition is { } scene ? $"       >>> [custom function: {scene.Method.Name}]\n" : "");
        }
        return text.ToString();
    }

    /// <summary>Instead of a saved state that the story lacks it takes the one that sounds most like it, or that to which the won levels have led.</summary>
    private static FsmState Known(string saved, FsmObject thing)
    {
        string[]? states = StoryStates.Of(thing.Name)?.Ids;
        bool isKnown = states?.Contains(saved) ?? saved.StartsWith($"{thing.Name}:", StringComparison.Ordinal);
        if (isKnown || saved == FsmState.STATE_NONE_STRING)
        {
            return new FsmState(saved);
        }
        FsmState goal = Nearest.Of(saved, states ?? []) is { } near ? new FsmState(near) : LevelsController.Instance.GetReachedState(thing.Name) ?? thing.CurrentState;
        Log.Warning($"the story of {thing.Name} has no state \"{saved}\" and goes on from \"{goal}\"");
        return goal;
    }

    private static string PrintCondition(IFsmTransitionCondition condition, FsmTransition one)
    {
        try
        {
            return $"       ({(condition.Check() ? "+" : "-")}) {condition.GetDescription()}\n";
        }
        catch (Exception error)
        {
            Log.Warning($"Error when check {condition.GetType().Name} for object {one.FsmObject.Name} ({one.StateFrom}->{one.StateTo}): {error.Message}");
            return "";
        }
    }

    private static FsmTransition? NextOf(FsmObject thing)
    {
        FsmState state = thing.CurrentState;
        foreach (FsmTransition one in thing.Transitions)
        {
            if (one.StateFrom == state && one.CheckConditions())
            {
                return one;
            }
        }
        return null;
    }

    private void OnStepAsked(FsmTransitionStepEvent e) => Step();
}
