namespace TavinWendle;

/// <summary>All views of the countdown with these keys stop or go on.</summary>
public sealed class BaseTimerPauseEvent : GameEvent
{
    public required BaseTimer Timer;
    public bool IsPaused;
}

/// <summary>All views of the countdown with these keys take its new length.</summary>
public sealed class BaseTimerUpdateEvent : GameEvent
{
    public required BaseTimer Timer;
}

/// <summary>The sheriff's offer covers the screen, or has gone.</summary>
public sealed class SheriffButtonLock : GameEvent
{
    public bool IsLock;
}
