namespace TavinWendle;

/// <summary>Listening that ends with the listener.</summary>
public static class Hearing
{
    /// <summary>Calls with each message of this class until the component is destroyed, or the answer disposed.</summary>
    public static IDisposable Hear<T>(
        this Component who, EventDelegate<T> handler, ListnerPriority priority = ListnerPriority.Normal) where T : GameEvent
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener(handler, priority);
        return who.UntilGone(() => events.RemoveListener(handler, priority));
    }

    /// <summary>For things out of a pool: begun in each <c>OnEnabled</c>, it ends when the component is switched off.</summary>
    public static IDisposable HearWhileOn<T>(
        this Component who, EventDelegate<T> handler, ListnerPriority priority = ListnerPriority.Normal) where T : GameEvent
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener(handler, priority);
        return who.UntilOff(() => events.RemoveListener(handler, priority));
    }
}
