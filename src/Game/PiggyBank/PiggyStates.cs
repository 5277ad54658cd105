namespace TavinWendle;

/// <summary>How far the challenge is.</summary>
public enum PiggyStateType
{
    None = 0,
    Ready = 1,
    InProgress = 2,
    Win = 3,
    Failed = 4,
    Completed = 5,
}

/// <summary>How far its countdown is.</summary>
public enum PiggyTimerState
{
    Waiting = 0,
    Run = 1,
    Complete = 2,
}

/// <summary>The countdown has begun, or goes on after a return to the map.</summary>
public sealed class StartPigiTimerEvent : GameEvent;

/// <summary>The next run has taken the place of the one that was paid.</summary>
public sealed class UpdatePiggyIndexEvent : GameEvent;
