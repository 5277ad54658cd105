namespace TavinWendle;

/// <summary>Something that happened. Each message is a class named after it, with public fields for its data.</summary>
public class GameEvent
{
}

/// <summary>Wraps any message for those who hear them all.</summary>
public sealed class BroadcastEvent : GameEvent
{
    public required GameEvent Event;
}

/// <summary>Hears every message.</summary>
public interface IBroadcastEventListner
{
    void OnBroadcastEvent(BroadcastEvent e);
}

public delegate void EventDelegate<in T>(T e) where T : GameEvent;

public delegate void EventDelegate(GameEvent e);

/// <summary>Who hears a message first.</summary>
public enum ListnerPriority
{
    High = 0,
    Normal = 1,
    Low = 2,
}
