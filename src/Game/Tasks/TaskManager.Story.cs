namespace TavinWendle;

// The task of the story.
public sealed partial class TaskManager
{
    /// <summary>
    /// The story goes on. A task that waits for the story to ask is only taken with <paramref name="manualStart"/>.
    /// </summary>
    public void SelectNextMainLineTask(int worldIndex, bool manualStart) =>
        SelectNextMainLineTaskByUid(GetMainLineTask()?.Uid, worldIndex, manualStart);

    public void SelectNextMainLineTaskByUid(string? currentUid, int worldIndex, bool manualStart)
    {
        FsmTask? previous = GetMainLineTask() as FsmTask;
        if (previous?.World > worldIndex)
        {
            return;
        }
        List<BaseTask?> list = LoadTasksForMainLine(worldIndex);
        int current = string.IsNullOrEmpty(currentUid) ? -1 : list.FindIndex(task => task?.Uid == currentUid);
        bool isKnown = string.IsNullOrEmpty(currentUid) || current >= 0;
        FsmTask? next = isKnown && (current < 0 || current + 1 < list.Count) ? (FsmTask)list[current + 1]! : null;
        if (next is { ManualStart: true } && !manualStart)
        {
            m_slots[MainSlot] = previous;
            return;
        }
        SetMainLineTask(next, TaskStatus.New);
    }

    public void SetMainLineTaskByUid(int worldIndex, string uid)
    {
        if (GetMainLineTask()?.Uid != uid)
        {
            SetMainLineTask(LoadTasksForMainLine(worldIndex).Find(task => task?.Uid == uid), TaskStatus.New);
        }
    }

    public void SetMainLineTask(BaseTask? task, TaskStatus state)
    {
        m_slots[MainSlot] = task;
        if (task is not null)
        {
            task.State = state;
            SendAnalytics(task);
        }
        SaveAndTell(task, MainSlot);
    }
}
