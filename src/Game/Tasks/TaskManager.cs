namespace TavinWendle;

/// <summary>The player's tasks and their progress.</summary>
public sealed class TaskManager
{
    public static TaskManager CreateAndInit() => new();

    /// <summary>Lets the tasks of this type begin anew.</summary>
    public void ResetTask(string type)
    {
    }

    /// <summary>Moves every active task of this type on.</summary>
    public void UpdateTask(string type, object? first, object? second)
    {
    }

    /// <summary>The task of the story.</summary>
    public BaseTask? GetMainLineTask() => null;

    public bool IsTaskMainLine(BaseTask task) => task == GetMainLineTask();

    public void SelectNextMainLineTask(int worldIndex, bool manualStart)
    {
    }

    public bool SelectFirstSecondaryQueststIfNeeded() => false;

    public void MarkAsViewedAll()
    {
    }

    public void MarkAsClaimed(BaseTask task)
    {
    }

    public void OnSceneChange()
    {
    }
}
