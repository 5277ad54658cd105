namespace TavinWendle;

/// <summary>How far a task is. Saved games hold the numbers.</summary>
public enum TaskStatus
{
    /// <summary>Still in its list, in no slot.</summary>
    Unknown = 0,
    New = 10,

    /// <summary>The player has seen it.</summary>
    InProgress = 20,

    /// <summary>The task moved on since the player last looked.</summary>
    Updated = 30,

    /// <summary>The day was over first.</summary>
    Failed = 40,

    /// <summary>Done, its reward not yet taken.</summary>
    Completed = 50,
    Claimed = 60,
}
