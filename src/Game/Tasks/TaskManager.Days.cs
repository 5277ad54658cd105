namespace TavinWendle;

// The two daily tasks, and the end of a day.
public sealed partial class TaskManager
{
    private static readonly int[] s_dailySlots = [1, 2];

    private readonly List<string> m_completedCommonTasks = [];
    private readonly List<string> shownCommonTasks = [];
    private DateTime m_timerStartTime;

    public DateTime GetCurrentDayStartTime() => Clock.LocalNow.Date;

    /// <summary>The day's first tasks. Answers whether there were none.</summary>
    public bool SelectFirstSecondaryQueststIfNeeded()
    {
        if (s_dailySlots.Any(slot => m_slots[slot] is not null))
        {
            return false;
        }
        Array.ForEach(s_dailySlots, SelectNextSecondaryTask);
        Save();
        return true;
    }

    /// <summary>One that the player has not had yet, or else the one that was longest ago. The caller saves.</summary>
    public void SelectNextSecondaryTask(int slot)
    {
        BaseTask? task = FindFreshTask() ?? FindOldTask();
        m_slots[slot] = task;
        if (task is not null)
        {
            m_completedCommonTasks.Remove(task.Uid);
            task.Reset();
            task.State = TaskStatus.New;
            SendAnalytics(task);
        }
        Tell(task, slot);
    }

    /// <summary>Daily tasks that were not done are replaced when their day is over.</summary>
    public void ValidateTimer(bool replaceExpiredTasks, bool force)
    {
        try
        {
            double days = (Clock.LocalNow - m_timerStartTime).TotalDays;
            if (days > 1 || force)
            {
                EndDay(replaceExpiredTasks);
            }
            else if (days < 0)
            {
                m_timerStartTime = GetCurrentDayStartTime().AddDays(1);
                Save();
            }
        }
        catch (Exception error)
        {
            Log.Error($"Exception: {error.Message} {error.StackTrace}");
        }
    }

    public void OnSceneChange() => ValidateTimer(replaceExpiredTasks: true, force: false);

    /// <summary>Seconds until the day is over.</summary>
    public int GetRemainingTime() => Math.Max(0, (int)(m_timerStartTime.AddDays(1) - Clock.LocalNow).TotalSeconds);

    public string GetRemainingTimeFormatted() => TimerFormatter.Get(TimeSpan.FromSeconds(GetRemainingTime()));

    /// <summary>Whether the task bar has celebrated this task already.</summary>
    public bool TaskIsShown(string uid)
    {
        shownCommonTasks.RemoveAll(shown => !m_slots.Exists(task => task is { State: TaskStatus.Completed } && task.Uid == shown));
        return shownCommonTasks.Contains(uid);
    }

    public void AddShownTask(string uid)
    {
        if (!shownCommonTasks.Contains(uid))
        {
            shownCommonTasks.Add(uid);
        }
    }

    /// <summary>The task comes again after all others.</summary>
    public void AddTaskToCompletedList(BaseTask task)
    {
        m_completedCommonTasks.Remove(task.Uid);
        m_completedCommonTasks.Add(task.Uid);
    }

    /// <summary>For developers.</summary>
    public void ForceCompleteTask(int slot)
    {
        if (m_slots[slot] is not { } task)
        {
            return;
        }
        task.State = TaskStatus.Claimed;
        AddTaskToCompletedList(task);
        SendAnalytics(task);
        SaveAndTell(task, slot);
    }

    private BaseTask? FindFreshTask() =>
        LoadTasksFromFile(SECONDARY_TASK_FILE_NAME).Find(task => task is not null && !m_completedCommonTasks.Contains(task.Uid) && CanComeNext(task));

    private BaseTask? FindOldTask() => m_completedCommonTasks
        .Select(uid => LoadTasksFromFile(SECONDARY_TASK_FILE_NAME).Find(task => task?.Uid == uid))
        .FirstOrDefault(task => task is not null && CanComeNext(task));

    /// <summary>The task that leaves still counts, so that two days never ask for the same.</summary>
    private bool CanComeNext(BaseTask task) =>
        GetActiveTaskByUid(task.Uid) is null && GetActiveTaskByType(task.GetTaskType()) is null && CanStartTask(task);

    private void EndDay(bool replaceExpiredTasks)
    {
        if (replaceExpiredTasks)
        {
            m_timerStartTime = GetCurrentDayStartTime();
        }
        bool hasChanged = false;
        foreach (int slot in s_dailySlots)
        {
            if (m_slots[slot] is not { State: not TaskStatus.Completed } task)
            {
                continue;
            }
            bool wasClaimed = task.State == TaskStatus.Claimed;
            task.State = TaskStatus.Failed;
            AddTaskToCompletedList(task);
            Tell(task, slot);
            if (!wasClaimed)
            {
                SendAnalytics(task);
            }
            if (replaceExpiredTasks)
            {
                SelectNextSecondaryTask(slot);
            }
            hasChanged = true;
        }
        if (hasChanged)
        {
            Save();
        }
    }
}
