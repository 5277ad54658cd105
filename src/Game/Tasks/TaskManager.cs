namespace TavinWendle;

/// <summary>The player's tasks and their progress.</summary>
public sealed class TaskManager
{
    public static TaskManager CreateAndInit() => new();

    /// <summary>Moves every active task of this type on.</summary>
    public void UpdateTask(string type, object? first, object? second)
    {
    }
}
