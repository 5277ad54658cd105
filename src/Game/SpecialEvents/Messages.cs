namespace TavinWendle;

/// <summary>An event has begun.</summary>
public sealed class OnSpecialEventStartedEvent : GameEvent
{
    public required string EventUid { get; init; }
}

/// <summary>An event is over: its time is up, or all its goals are met.</summary>
public sealed class OnSpecialEventFinishedEvent : GameEvent
{
    public required string EventUid { get; init; }
}

/// <summary>The present stage of an event level is complete.</summary>
public sealed class CompleteSpecialEventStage : GameEvent;

/// <summary>The event's window is closed, and questions about levels are answered by the map's land again.</summary>
public sealed class ActualLevelsRestoredEvent : GameEvent;
