using System.Numerics;

namespace TavinWendle.Engine;

/// <summary>
/// A thing in a scene: a place in the tree and in the world, with components that make it what it is.
/// A template is a scene object that never lives; <see cref="Copy"/> makes living ones from it.
/// </summary>
public sealed partial class SceneObject
{
    private readonly List<SceneObject> m_children = [];
    private readonly List<Component> m_components = [];
    private bool m_active = true;
    private bool m_isHidden;

    /// <summary>Makes a living object below a parent, or at the top of the present scene.</summary>
    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        ComeAlive(parent);
    }

    private SceneObject()
    {
    }

    public string Name { get; set; } = "";
    public string Tag { get; set; } = "";

    /// <summary>Which cameras draw the object and what is below it. None: that of its parent.</summary>
    public int CameraLayer { get; set; }

    /// <summary>Neither it nor what is below it can be seen or touched. It lives, moves and is laid out all the same.</summary>
    public bool IsHidden
    {
        get => m_isHidden;
        set
        {
            if (m_isHidden != value)
            {
                m_isHidden = value;
                RunningGame.Current.Tree.Changed();
            }
        }
    }

    public SceneObject? Parent { get; private set; }

    /// <summary>Lives in a scene or among the kept objects. Drafts and templates do not.</summary>
    public bool IsAlive { get; private set; }

    /// <summary>When it came alive, in seconds of the player's time.</summary>
    public double AliveSince { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Active together with all its parents.</summary>
    public bool IsActive => m_active && !IsDestroyed && IsAlive && (Parent?.IsActive ?? true);

    /// <summary>The object's own switch; see <see cref="IsActive"/>.</summary>
    public bool Active
    {
        get => m_active;
        set
        {
            if (m_active == value)
            {
                return;
            }
            m_active = value;
            if (!IsAlive || IsDestroyed)
            {
                return;
            }
            RunningGame.Current.Tree.Changed();
            if (!value)
            {
                FollowSwitches();
            }
            else if (IsActive)
            {
                Wake();
            }
        }
    }

    /// <summary>The place among its siblings, from the first drawn to the last.</summary>
    public int Index
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Siblings is { } siblings && siblings.Remove(this))
            {
                siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
                RunningGame.Current.Tree.Changed();
            }
        }
    }

    /// <summary>The children as they are now: the answer can be walked while they change.</summary>
    public IReadOnlyList<SceneObject> Children => m_children.ToArray();

    public int ChildCount => m_children.Count;

    /// <summary>The names from the top down to this object.</summary>
    public string Path => Parent is null ? Name : $"{Parent.Path}/{Name}";

    internal List<SceneObject> ChildList => m_children;
    internal List<Component> ComponentList => m_components;

    private List<SceneObject>? Siblings =>
        Parent is not null ? Parent.m_children : IsAlive ? RunningGame.Current.Tree.TopOf(m_isKept) : null;

    private bool m_isKept;

    /// <summary>An object that does not live yet: its components get no hooks until <see cref="ComeAlive"/>.</summary>
    public static SceneObject Draft(string name) => new() { Name = name };

    /// <summary>Puts a draft into the world. All its components are created, then all are enabled.</summary>
    public void ComeAlive(SceneObject? parent = null)
    {
        if (IsAlive || IsDestroyed)
        {
            return;
        }
        if (parent is not null)
        {
            Attach(parent);
            if (!parent.IsAlive)
            {
                return;
            }
        }
        MarkAlive();
        if (parent is null)
        {
            RunningGame.Current.Tree.TopOf(false).Add(this);
        }
        RunningGame.Current.Tree.Changed();
        if (IsActive)
        {
            Wake();
        }
    }

    /// <summary>Puts all top objects of a scene into the world: all are created before the first one is enabled.</summary>
    internal static void ComeAliveTogether(IReadOnlyList<SceneObject> drafts)
    {
        foreach (SceneObject draft in drafts)
        {
            draft.MarkAlive();
            RunningGame.Current.Tree.TopOf(false).Add(draft);
        }
        RunningGame.Current.Tree.Changed();
        List<Component> woken = [];
        foreach (SceneObject draft in drafts)
        {
            draft.CreateBelow(woken);
        }
        foreach (Component component in woken)
        {
            component.FinishWaking();
        }
    }

    public void SetParent(SceneObject? parent, bool keepPlace)
    {
        if (parent == Parent || parent == this || (parent?.IsBelow(this) ?? false))
        {
            return;
        }
        Matrix4x4 place = World;
        Siblings?.Remove(this);
        Parent = null;
        m_isKept = false;
        if (!IsAlive)
        {
            ComeAlive(parent);
        }
        else if (parent is null)
        {
            RunningGame.Current.Tree.TopOf(false).Add(this);
        }
        else
        {
            Attach(parent);
        }
        MarkMoved();
        if (keepPlace)
        {
            World = place;
        }
        RunningGame.Current.Tree.Changed();
        FollowSwitches();
        if (IsActive)
        {
            Wake();
        }
    }

    /// <summary>Outlives scene changes from now on, at the top of the tree.</summary>
    public void Keep()
    {
        if (Parent is null && m_isKept)
        {
            return;
        }
        SetParent(null, keepPlace: true);
        Siblings?.Remove(this);
        m_isKept = true;
        RunningGame.Current.Tree.TopOf(true).Add(this);
        RunningGame.Current.Tree.Changed();
    }

    public bool IsBelow(SceneObject other) => Parent is not null && (Parent == other || Parent.IsBelow(other));

    /// <summary>Switches the object and all below it off at once, for good. After n seconds of game time, if given.</summary>
    public void Destroy(float afterSeconds = 0)
    {
        if (afterSeconds > 0)
        {
            Tweens.After(afterSeconds, () => Destroy());
            return;
        }
        if (IsDestroyed)
        {
            return;
        }
        List<SceneObject>? siblings = Siblings;
        RunningGame.Current.Tree.Changed();
        Die();
        siblings?.Remove(this);
    }

    public override string ToString() => Path;

    private void Attach(SceneObject parent)
    {
        Parent = parent;
        parent.m_children.Add(this);
        MarkMoved();
        Rect?.Join();
    }

    private void MarkAlive()
    {
        IsAlive = true;
        AliveSince = Clock.RealTime;
        foreach (SceneObject child in m_children)
        {
            child.MarkAlive();
        }
    }

    private void Die()
    {
        IsDestroyed = true;
        foreach (Component component in m_components.ToArray())
        {
            if (component.Die())
            {
                RunningGame.Current.Tree.BuryLater(component);
            }
        }
        foreach (SceneObject child in m_children.ToArray())
        {
            child.Die();
        }
    }

    /// <summary>First all components are created, then all are enabled, each round in the order of the tree.</summary>
    private void Wake()
    {
        List<Component> woken = [];
        CreateBelow(woken);
        foreach (Component component in woken)
        {
            component.FinishWaking();
        }
        FollowSwitches();
    }

    private void CreateBelow(List<Component> woken)
    {
        for (int i = 0; i < m_components.Count && m_active && !IsDestroyed; i++)
        {
            Component component = m_components[i];
            if (!component.IsCreated)
            {
                component.Create();
                woken.Add(component);
            }
        }
        for (int i = 0; i < m_children.Count && m_active && !IsDestroyed; i++)
        {
            m_children[i].CreateBelow(woken);
        }
    }

    private void FollowSwitches()
    {
        foreach (Component component in m_components.ToArray())
        {
            component.FollowSwitches();
        }
        foreach (SceneObject child in m_children.ToArray())
        {
            child.FollowSwitches();
        }
    }
}
