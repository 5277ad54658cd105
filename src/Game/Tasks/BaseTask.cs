namespace TavinWendle;

/// <summary>How far a task is.</summary>
public enum TaskStatus
{
    Unknown = 0,
    New = 10,
    InProgress = 20,
    Updated = 30,
    Failed = 40,
    Completed = 50,
    Claimed = 60,
}

/// <summary>Something that the player is to do, and what it pays.</summary>
public class BaseTask
{
    public string Uid { get; set; } = "";
    public bool Completed { get; set; }
    public TaskStatus State { get; set; }
    public List<Price> Reward { get; set; } = [];
}
