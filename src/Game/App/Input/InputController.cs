namespace TavinWendle;

/// <summary>The lock was taken or given back, whether or not input changed by it.</summary>
public sealed class InputToggledEvent : GameEvent
{
    public bool IsEnabled;
}

/// <summary>
/// The one lock of all player input. It is a list of holders by their class, so two holders of one class count as one
/// kind, and each must give back as often as it took. It outlives scenes.
/// </summary>
public sealed class InputController
{
    private readonly List<Type> m_inputBlockers = [];
    private SceneObject? m_currentEventSystem;

    public InputController()
    {
        LeakWatcher.Watch(this);
        EventDispatcher.Instance.AddListener<SceneChangedEvent>(OnSceneChanged);
    }

    public static InputController Instance => RunningGame.Single<InputController>();

    public bool InputEnabled => m_inputBlockers.Count == 0;

    public IReadOnlyList<Type> InputBlockers => m_inputBlockers;

    /// <summary>The next piece floats over the board. Not a lock.</summary>
    public bool Levitation { get; set; }

    /// <summary>False takes the lock for the holder's class, true gives one taking back.</summary>
    public void ToggleInput(bool enabled, object who)
    {
        Type key = who.GetType();
        if (!enabled)
        {
            m_inputBlockers.Add(key);
        }
        else if (m_inputBlockers.LastIndexOf(key) is var last and >= 0)
        {
            m_inputBlockers.RemoveAt(last);
        }
        if (!m_currentEventSystem.Exists())
        {
            FindEventSystem();
        }
        ApplyToScene();
        EventDispatcher.Instance.Raise(new InputToggledEvent { IsEnabled = InputEnabled });
    }

    /// <summary>Nothing can be touched for so long, and then that follows.</summary>
    public static void HoldFor(float seconds, string who, Action then)
    {
        InputStringBlocker blocker = new(who);
        Instance.ToggleInput(false, blocker);
        Tweens.After(seconds, () =>
        {
            Instance.ToggleInput(true, blocker);
            then();
        });
    }

    /// <summary>The scene is gone with all who held the lock in it; only these classes of holders go on.</summary>
    public void EndWithScene(params Type[] staying)
    {
        foreach (Type holder in m_inputBlockers.Except(staying).ToArray())
        {
            Log.Error($"{holder.Name} would hold the input beyond its scene");
            m_inputBlockers.RemoveAll(one => one == holder);
        }
    }

    private void OnSceneChanged(SceneChangedEvent changed)
    {
        FindEventSystem();
        ApplyToScene();
    }

    // The switched-off system must be found too.
    private void FindEventSystem() => m_currentEventSystem =
        Scene.Tops.Select(static top => top.Find<EventSystem>(inactive: true)).FirstOrDefault(static found => found is not null)?.Host;

    private void ApplyToScene()
    {
        if (m_currentEventSystem.Exists())
        {
            m_currentEventSystem.Active = InputEnabled;
        }
    }
}

/// <summary>Holds the lock where no object does so by nature. All of them count as one holder; the id is for the log.</summary>
public sealed class InputStringBlocker(string id)
{
    public string Id { get; } = id;

    public override string ToString() => $"[InputStringBlocker]: {Id}";
}
