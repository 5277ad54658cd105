namespace TavinWendle;

/// <summary>Where the task manager is found.</summary>
public sealed class TaskService : ZQService<TaskService, TaskManager>
{
    public static TaskManager? Current => Instance.Manager;
}
