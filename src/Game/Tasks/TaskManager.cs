using Config;

namespace TavinWendle;

/// <summary>
/// Holds the three tasks of the task bar: the story's in slot 0, two daily ones behind it. Every deed that a task may count
/// is reported here.
/// </summary>
public sealed partial class TaskManager
{
    public const int SLOTS_COUNT = 3;

    /// <summary>Who reaches this level gets daily tasks.</summary>
    public const string SECONDARY_LEVEL_START = OpeningLevels.FirstWithDailyTasks;

    private const int MainSlot = 0;

    /// <summary>Writes the time that is left of the day.</summary>
    public BaseTimerFormatter TimerFormatter = new PiggyTimerFormatter();

    private List<BaseTask?> m_slots = [];

    private static Container Progress => UserManager.Instance;

    public static TaskManager CreateAndInit()
    {
        TaskManager manager = new();
        manager.InitActiveTasksList();
        manager.RegisterRules();
        manager.Load();
        return manager;
    }

    public IReadOnlyList<BaseTask?> Slots => m_slots;

    public void InitActiveTasksList() => m_slots = [null, null, null];

    /// <summary>The task of the story.</summary>
    public BaseTask? GetMainLineTask() => m_slots[MainSlot];

    public BaseTask? GetActiveTaskByUid(string uid) => m_slots.Find(task => task?.Uid == uid);

    public BaseTask? GetActiveTaskByType(string type) => m_slots.Find(task => task?.GetTaskType() == type);

    /// <summary>-1 for a task in no slot.</summary>
    public int GetSlotForTask(BaseTask task) => m_slots.IndexOf(task);

    public bool IsTaskMainLine(BaseTask? task) => task is MainLockTask || (task is not null && task == GetMainLineTask());

    public bool IsAnyActiveTaskInSlots() => m_slots.Exists(static task => task is not null);

    /// <summary>A deed was done: every task that counts it moves on.</summary>
    public void UpdateTask(string type, object? param1, object? param2)
    {
        ChallengeService.Current?.Count(type, param1, param2);
        for (int slot = 0; slot < SLOTS_COUNT; slot++)
        {
            if (m_slots[slot] is not { State: not (TaskStatus.Completed or TaskStatus.Claimed) } task
                || task.GetTaskType() != type || !task.Update(param1, param2))
            {
                continue;
            }
            task.State = task.Completed ? TaskStatus.Completed : TaskStatus.Updated;
            if (task.Completed && slot != MainSlot)
            {
                AddTaskToCompletedList(task);
            }
            SaveAndTell(task, slot);
        }
    }

    /// <summary>Lets tasks of this type count from 0 again.</summary>
    public void ResetTask(string type)
    {
        for (int slot = 0; slot < SLOTS_COUNT; slot++)
        {
            if (m_slots[slot] is { State: TaskStatus.InProgress or TaskStatus.Updated } task && task.GetTaskType() == type)
            {
                task.Reset();
                task.State = TaskStatus.InProgress;
                SaveAndTell(task, slot);
            }
        }
    }

    /// <summary>The player has seen the news of this task.</summary>
    public void MarkAsViewed(BaseTask? task)
    {
        if (task is null)
        {
            return;
        }
        if (task.State is TaskStatus.New or TaskStatus.Updated)
        {
            task.State = TaskStatus.InProgress;
        }
        SaveAndTell(task, GetSlotForTask(task));
    }

    public void MarkAsViewedAll() => m_slots.ToList().ForEach(MarkAsViewed);

    /// <summary>The reward was taken.</summary>
    public void MarkAsClaimed(BaseTask? task)
    {
        if (task is null)
        {
            return;
        }
        if (task.State == TaskStatus.Completed)
        {
            task.State = TaskStatus.Claimed;
            SendAnalytics(task);
        }
        SaveAndTell(task, GetSlotForTask(task));
    }

    public void SendAnalytics(BaseTask task)
    {
        AnalyticsDetails3? detail = task.State switch
        {
            TaskStatus.New => AnalyticsDetails3.Start,
            TaskStatus.Claimed => AnalyticsDetails3.Success,
            TaskStatus.Failed => AnalyticsDetails3.Fail,
            _ => null,
        };
        if (detail is { } known)
        {
            AnalyticsEvents.SendTaskbarEvent(known, task.GetAnaliticsUid(), IsTaskMainLine(task), (task as ITaskWithProgress)?.Target ?? 0);
        }
    }

    private void SaveAndTell(BaseTask? task, int slot)
    {
        Save();
        Tell(task, slot);
    }

    private static void Tell(BaseTask? task, int slot) => EventDispatcher.Instance.Raise(new TaskUpdatedEvent { Task = task, Slot = slot });
}
