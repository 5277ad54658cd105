using System.Text;

namespace TavinWendle;

/// <summary>The handlers of one priority.</summary>
public sealed class SimpleEventDispatcher
{
    // A chain is never changed but replaced, so a message that is being told goes on with the chain it began with.
    private readonly Dictionary<Type, EventDelegate[]> m_delegates = [];
    private readonly Dictionary<Delegate, EventDelegate> m_delegateLookup = [];

    public SimpleEventDispatcher() => LeakWatcher.Watch(this);

    public void AddListener<T>(EventDelegate<T> del) where T : GameEvent
    {
        EventDelegate wrapper = e => del((T)e);
        if (!m_delegateLookup.TryAdd(del, wrapper))
        {
            Log.Error("Already subscribed: " + del.GetType());
            return;
        }
        m_delegates[typeof(T)] = m_delegates.TryGetValue(typeof(T), out EventDelegate[]? chain) ? [.. chain, wrapper] : [wrapper];
    }

    public void RemoveListener<T>(EventDelegate<T> del) where T : GameEvent
    {
        if (!m_delegateLookup.Remove(del, out EventDelegate? wrapper))
        {
            return;
        }
        EventDelegate[] rest = Array.FindAll(m_delegates[typeof(T)], other => other != wrapper);
        if (rest.Length == 0)
        {
            m_delegates.Remove(typeof(T));
        }
        else
        {
            m_delegates[typeof(T)] = rest;
        }
    }

    public void Raise(GameEvent e)
    {
        if (m_delegates.TryGetValue(e.GetType(), out EventDelegate[]? chain))
        {
            foreach (EventDelegate handler in chain)
            {
                handler(e);
            }
        }
    }

    public override string ToString()
    {
        StringBuilder text = new();
        foreach ((Type message, EventDelegate[] chain) in m_delegates)
        {
            IEnumerable<string> handlers = m_delegateLookup.Where(pair => chain.Contains(pair.Value))
                .Select(static pair => $"{pair.Key.Method.DeclaringType?.Name}.{pair.Key.Method.Name}");
            text.Append($"{message}: {string.Join(", ", handlers)}\n");
        }
        return text.ToString();
    }
}
