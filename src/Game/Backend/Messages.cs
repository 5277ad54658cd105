namespace TavinWendle;

/// <summary>The backend has told its time.</summary>
public sealed class ServerTimeRecievedEvent(DateTime serverUtcTime) : GameEvent
{
    public DateTime ServerUtcTime { get; } = serverUtcTime;
}
