using System.Text.Json;
using System.Text.Json.Nodes;

namespace TavinWendle;

// The slots in the progress, and the lists from which tasks come.
public sealed partial class TaskManager
{
    public const string MAIN_TASK_FILE_NAME_MASK = "World{0}QuestsTasks";
    public const string SECONDARY_TASK_FILE_NAME = "CommonTasks";

    private readonly Dictionary<string, List<BaseTask?>> m_tasksCache = [];

    /// <summary>The same list for all who ask; a task in a slot is its very entry.</summary>
    public List<BaseTask?> LoadTasksFromFile(string fileName)
    {
        if (!m_tasksCache.TryGetValue(fileName, out List<BaseTask?>? tasks))
        {
            string? text = ConfigsCache.Instance.GetFileText(fileName, isDecrypt: true);
            tasks = text is null ? [] : LoadTasksFromJson(text);
            m_tasksCache.Add(fileName, tasks);
        }
        return tasks;
    }

    public List<BaseTask?> LoadTasksForMainLine(int worldIndex) => LoadTasksFromFile($"World{worldIndex}QuestsTasks");

    public static List<BaseTask?> LoadTasksFromJson(string json) =>
        [.. JsonNode.Parse(json)!.AsArray().Select(static task => task is null ? null : BaseTask.Deserialize(task.ToJsonString()))];

    public void Load()
    {
        m_timerStartTime = Progress.GetValue(UMFields.TASKS_TIMER_START, GetCurrentDayStartTime());
        m_completedCommonTasks.Clear();
        m_completedCommonTasks.AddRange(Progress.GetValue(UMFields.TASKS_COMPLETED, "").Split(',', StringSplitOptions.RemoveEmptyEntries));
        InitActiveTasksList();
        if (Progress.GetValue(UMFields.TASKS_ACTIVE, "") is { Length: > 0 } text)
        {
            LoadSlots(text);
            ValidateLoadedTasks();
        }
    }

    public void Save()
    {
        string slots = string.Join(",", m_slots.Select(static task => task?.Serialize() ?? "null"));
        Progress.SetValue(UMFields.TASKS_ACTIVE, $"[{slots}]".Replace('"', '\''));
        Progress.SetValue(UMFields.TASKS_TIMER_START, m_timerStartTime);
        Progress.SetValue(UMFields.TASKS_COMPLETED, string.Join(",", m_completedCommonTasks));
    }

    /// <summary>Words, pictures and rewards of saved tasks stand in the lists.</summary>
    public void ValidateLoadedTasks()
    {
        for (int slot = 0; slot < SLOTS_COUNT; slot++)
        {
            if (m_slots[slot] is not { } task || (slot == MainSlot && task is not FsmTask))
            {
                continue;
            }
            List<BaseTask?> list = slot == MainSlot ? LoadTasksForMainLine(((FsmTask)task).World) : LoadTasksFromFile(SECONDARY_TASK_FILE_NAME);
            if (list.Find(one => one?.Uid == task.Uid) is { } entry)
            {
                (task.Icon, task.Reward, task.Title) = (entry.Icon, entry.Reward, entry.Title);
                continue;
            }
            Log.Error($"TaskManager: ValidateLoadedTasks: {(slot == MainSlot ? "main" : "secondary")} task with uid '{task.Uid}' loaded from progress not found in config!");
        }
    }

    private void LoadSlots(string text)
    {
        try
        {
            List<BaseTask?> saved = LoadTasksFromJson(text.Replace('\'', '"'));
            if (saved.Count != SLOTS_COUNT)
            {
                throw new JsonException($"there are {saved.Count} tasks in place of {SLOTS_COUNT}");
            }
            m_slots = saved;
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or NotSupportedException)
        {
            Log.Error($"the saved tasks can't be read, so new ones begin: {error.Message}");
        }
    }
}
