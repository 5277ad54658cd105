namespace TavinWendle.Engine;

/// <summary>
/// A part of a scene object. What can be set in content is a public property with <see cref="DocAttribute"/>.
/// The engine calls the hooks below; a failure in one of them is logged and stops nobody else.
/// </summary>
public abstract class Component
{
    private bool m_enabled = true;
    private List<Ending>? m_endings;
    private List<IDisposable>? m_untilOff;
    private bool m_isBuried;

    /// <summary>The object that this part belongs to.</summary>
    public SceneObject Host
    {
        get;
        internal set
        {
            field = value;
            Joined();
        }
    } = null!;

    /// <summary>Switched on by itself. Whether it works depends on its object too, see <see cref="IsActive"/>.</summary>
    public bool Enabled
    {
        get => m_enabled;
        set
        {
            if (m_enabled != value)
            {
                m_enabled = value;
                FollowSwitches();
            }
        }
    }

    /// <summary>Created, enabled and on an active object.</summary>
    public bool IsActive { get; private set; }

    internal bool IsCreated { get; private set; }
    internal bool IsStarted { get; private set; }
    internal bool IsGone { get; private set; }

    /// <summary>Between creation and the first switching on, while a whole tree wakes up.</summary>
    private bool m_isWaking;

    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Before the first frame, never inside the call that made the component.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnFrame() { }

    /// <summary>After tweens and animators: reads what they wrote.</summary>
    protected virtual void OnLateFrame() { }

    protected virtual void OnDisabled() { }

    /// <summary>Parent, children and components can still be read.</summary>
    protected virtual void OnDestroyed() { }

    protected virtual void OnPaused(bool paused) { }

    protected virtual void OnQuit() { }

    public T? GetComponent<T>() where T : class => Host.GetComponent<T>();

    public IReadOnlyList<T> GetComponents<T>() where T : class => Host.GetComponents<T>();

    /// <summary>Calls later, unless this component is destroyed before.</summary>
    public Tween Later(float seconds, Action call) => Tweens.Later(this, seconds, call);

    /// <summary>Changes and calls one after the other, until this component is destroyed.</summary>
    public Sequence InTurn(object? id = null) => Tweens.Sequence(this, id);

    /// <summary>Runs the steps up to their first wait now and the rest in later frames, while this component is active.</summary>
    public Routine Run(IEnumerable<Wait> steps) => RunningGame.Current.Tree.Routines.Start(this, steps);

    /// <summary>
    /// Plays a scene: up to its first wait now, then by the clock of the tweens. It goes on while this component is
    /// switched off, and ends with it. The id finds it like a tween.
    /// </summary>
    public Script Perform(IEnumerable<Wait> scene, object? id = null) => Script.Begin(this, scene, id);

    /// <summary>
    /// Ends what this component has begun: the call comes once, when the answer is disposed or when the component is
    /// destroyed, whichever is first. Of several, the last begun ends first.
    /// </summary>
    public IDisposable UntilGone(Action end)
    {
        Ending ending = new(this, end);
        if (m_isBuried)
        {
            ending.Dispose();
        }
        else
        {
            (m_endings ??= []).Add(ending);
        }
        return ending;
    }

    /// <summary>The same, but at the latest when this component is switched off. For what each switching on begins anew.</summary>
    public IDisposable UntilOff(Action end)
    {
        IDisposable ending = UntilGone(end);
        (m_untilOff ??= []).Add(ending);
        return ending;
    }

    /// <summary>The component has its object now, which may not live yet.</summary>
    private protected virtual void Joined() { }

    internal void Create()
    {
        if (IsCreated || IsGone)
        {
            return;
        }
        IsCreated = true;
        m_isWaking = true;
        RunningGame.Current.Tree.Add(this);
        Call(Hook.Created);
    }

    internal void FinishWaking()
    {
        m_isWaking = false;
        FollowSwitches();
    }

    /// <summary>Tells the component when it was switched on or off by itself, its object or a parent.</summary>
    internal void FollowSwitches()
    {
        bool on = m_enabled && IsCreated && !m_isWaking && !IsGone && Host.IsActive;
        if (on == IsActive)
        {
            return;
        }
        IsActive = on;
        SceneTree tree = RunningGame.Current.Tree;
        tree.Changed();
        if (on)
        {
            if (!IsStarted)
            {
                tree.StartLater(this);
            }
            Call(Hook.Enabled);
        }
        else
        {
            tree.Routines.Stop(this);
            Call(Hook.Disabled);
            m_untilOff?.ForEach(static ending => ending.Dispose());
            m_untilOff?.Clear();
        }
    }

    internal void Start()
    {
        if (!IsStarted && IsActive)
        {
            IsStarted = true;
            Call(Hook.Started);
        }
    }

    /// <summary>From now on it counts as gone; answers whether it has ever lived and so must be buried.</summary>
    internal bool Die()
    {
        if (IsGone)
        {
            return false;
        }
        IsGone = true;
        FollowSwitches();
        if (!IsCreated)
        {
            EndAll();
        }
        return IsCreated;
    }

    internal void Call(Hook hook)
    {
        try
        {
            switch (hook)
            {
                case Hook.Created: OnCreated(); break;
                case Hook.Enabled: OnEnabled(); break;
                case Hook.Started: OnStarted(); break;
                case Hook.Frame: OnFrame(); break;
                case Hook.LateFrame: OnLateFrame(); break;
                case Hook.Disabled: OnDisabled(); break;
                case Hook.Destroyed: EndAll(); OnDestroyed(); break;
                case Hook.Paused: OnPaused(true); break;
                case Hook.Resumed: OnPaused(false); break;
                case Hook.Quit: OnQuit(); break;
            }
        }
        catch (Exception error)
        {
            Log.Failure(error, this, hook.ToString());
        }
    }

    private void EndAll()
    {
        m_isBuried = true;
        while (m_endings is { Count: > 0 } endings)
        {
            endings[^1].Dispose();
        }
    }

    private sealed class Ending(Component owner, Action end) : IDisposable
    {
        private Action? m_end = end;

        public void Dispose()
        {
            if (m_end is { } call)
            {
                m_end = null;
                owner.m_endings?.Remove(this);
                Guard.Run(call, owner, "end");
            }
        }
    }
}

internal enum Hook { Created, Enabled, Started, Frame, LateFrame, Disabled, Destroyed, Paused, Resumed, Quit }
