namespace TavinWendle;

/// <summary>A timer has ended, or its end was confirmed by the backend.</summary>
public sealed class TimerUpdatedEvent(ITimer timer) : GameEvent
{
    public ITimer Timer { get; } = timer;
}

/// <summary>The backend has told its time.</summary>
public sealed class ServerTimeRecievedEvent(DateTime serverUtcTime) : GameEvent
{
    public DateTime ServerUtcTime { get; } = serverUtcTime;
}
