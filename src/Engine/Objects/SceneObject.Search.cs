namespace TavinWendle.Engine;

// Components and searches. Every answer is a snapshot.
public sealed partial class SceneObject
{
    public T Add<T>() where T : Component, new()
    {
        T component = new();
        Add(component);
        return component;
    }

    /// <summary>Adds a component; on a living, active object it is created and enabled inside this call.</summary>
    public void Add(Component component)
    {
        foreach (Type needed in NeedsAttribute.Of(component.GetType()))
        {
            if (!m_components.Exists(needed.IsInstanceOfType))
            {
                Add((Component)Activator.CreateInstance(needed)!);
            }
        }
        component.Host = this;
        m_components.Add(component);
        RunningGame.Current.Tree.Changed();
        if (IsActive)
        {
            component.Create();
            component.FinishWaking();
        }
    }

    /// <summary>Puts a component before all others of a draft.</summary>
    internal void AddFirst(Component component)
    {
        component.Host = this;
        m_components.Insert(0, component);
    }

    public void Remove(Component component)
    {
        if (m_components.Contains(component))
        {
            if (component.Die())
            {
                RunningGame.Current.Tree.BuryLater(component);
            }
            m_components.Remove(component);
            RunningGame.Current.Tree.Changed();
        }
    }

    public T? GetComponent<T>() where T : class
    {
        foreach (Component component in m_components)
        {
            if (component is T found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>In their order on the object, which is a priority.</summary>
    public IReadOnlyList<T> GetComponents<T>() where T : class => m_components.OfType<T>().ToArray();

    /// <summary>The first component of a kind on this object or below it, depth first.</summary>
    public T? Find<T>(bool inactive = false) where T : class
    {
        if (!inactive && !IsShown)
        {
            return null;
        }
        if (GetComponent<T>() is { } own)
        {
            return own;
        }
        foreach (SceneObject child in m_children)
        {
            if (child.Find<T>(inactive) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    public IReadOnlyList<T> FindAll<T>(bool inactive = false) where T : class
    {
        List<T> found = [];
        Collect(found, inactive);
        return found;
    }

    /// <summary>The first object of this name, inactive ones included: itself, then those below, depth first.</summary>
    public SceneObject? Find(string name)
    {
        if (Name == name)
        {
            return this;
        }
        foreach (SceneObject child in m_children)
        {
            if (child.Find(name) is { } found)
            {
                return found;
            }
        }
        return null;
    }

    /// <summary>The nearest component of a kind on this object or above it.</summary>
    public T? FindParent<T>() where T : class => GetComponent<T>() ?? Parent?.FindParent<T>();

    /// <summary>
    /// Calls the operation of that exact name on every component of this active object, in their order.
    /// Nobody to hear it: the call is lost, and the log says so.
    /// </summary>
    public bool Send(string operation, object? argument = null)
    {
        bool isHeard = false;
        if (IsActive)
        {
            foreach (Component component in m_components.ToArray())
            {
                isHeard |= Operations.Call(component, operation, argument);
            }
        }
        if (!isHeard)
        {
            Log.Warning($"nobody hears \"{operation}\"", Path);
        }
        return isHeard;
    }

    internal void Collect<T>(List<T> found, bool inactive) where T : class
    {
        if (!inactive && !IsShown)
        {
            return;
        }
        foreach (Component component in m_components)
        {
            if (component is T one)
            {
                found.Add(one);
            }
        }
        foreach (SceneObject child in m_children)
        {
            child.Collect(found, inactive);
        }
    }

    // Templates never live, yet their components can be read.
    private bool IsShown => m_active && !IsDestroyed;
}
