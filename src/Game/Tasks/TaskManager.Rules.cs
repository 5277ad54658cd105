using System.Text;

namespace TavinWendle;

// The rules that say when a task fits, and where the map points for it.
public sealed partial class TaskManager
{
    private readonly Dictionary<string, ITaskStartCondition> m_startConditions = [];
    private readonly Dictionary<string, ITaskAllowedCondition> m_taskAllowedConditions = [];
    private readonly List<ITaskHighlight> m_taskHighlights = [];

    public bool CanStartTask(BaseTask task) => !m_startConditions.TryGetValue(task.GetTaskType(), out ITaskStartCondition? rule) || rule.Check(task);

    /// <summary>Whether anything can be done for it here and now.</summary>
    public bool AllowedNow(BaseTask task) => !m_taskAllowedConditions.TryGetValue(task.GetTaskType(), out ITaskAllowedCondition? rule) || rule.Check(task);

    /// <summary>Whether the map can show where to go.</summary>
    public bool CanHighlightTask(BaseTask task) => FindHighlight(task) is not null;

    public bool HighlightTask(BaseTask task)
    {
        if (FindHighlight(task) is not { } highlight)
        {
            return false;
        }
        highlight.Highlight(task);
        return true;
    }

    public void RegisterTaskStartCondition(ITaskStartCondition condition) =>
        condition.TaskTypes().ForEach(type => m_startConditions.Add(type, condition));

    public void RegisterTaskAllowedCondition(ITaskAllowedCondition condition) =>
        condition.TaskTypes().ForEach(type => m_taskAllowedConditions.Add(type, condition));

    public void RegisterTaskHighlight(ITaskHighlight highlight) => m_taskHighlights.Add(highlight);

    /// <summary>Whether each daily task has all its rules. What is wrong goes to the log.</summary>
    public bool PerformUnitTestValidateSecondaryTasks()
    {
        StringBuilder report = new();
        HashSet<string> known = [];
        bool isRight = true;
        foreach (BaseTask task in LoadTasksFromFile(SECONDARY_TASK_FILE_NAME).OfType<BaseTask>())
        {
            string faults = FindFaults(task, known.Add(task.Uid));
            isRight &= faults.Length == 0;
            report.Append($"\n[{(faults.Length == 0 ? "OK" : "FAIL")}] Task {task.GetType().Name}, uid: {task.Uid}, type: {task.GetTaskType()}").Append(faults);
        }
        if (!isRight)
        {
            Log.Error($"{report}");
        }
        return isRight;
    }

    private string FindFaults(BaseTask task, bool isNew)
    {
        StringBuilder faults = new(isNew ? "" : $"Duplicate uid detected: {task.Uid}\n");
        int[] priorities = [.. m_taskHighlights.Where(one => one.IsCompatibleWithTask(task)).Select(static one => one.Priority)];
        faults.Append(priorities.Length == 0 ? "Highlight not found" : "");
        foreach (IGrouping<int, int> same in priorities.GroupBy(static one => one).Where(static same => same.Count() > 1))
        {
            faults.Append($"Multiply highlight with the same priority: {same.Key}");
        }
        faults.Append(m_startConditions.ContainsKey(task.GetTaskType()) ? "" : "Start conditions not found");
        faults.Append(m_taskAllowedConditions.ContainsKey(task.GetTaskType()) ? "" : "'Allowed' conditions not found");
        return $"{faults}";
    }

    /// <summary>The one that knows most about the task.</summary>
    private ITaskHighlight? FindHighlight(BaseTask task) =>
        m_taskHighlights.Where(one => one.IsCompatibleWithTask(task) && one.CanHighlight(task)).MaxBy(static one => one.Priority);

    private void RegisterRules()
    {
        ITaskStartCondition[] starts =
        [
            new TaskStartConditionAlwaysEnabled(), new TaskStartConditionCompleteStage(), new TaskStartConditionCompleteLevelsInRowTask(),
            new TaskStartConditionMonument(), new TaskStartConditionBuildings(), new TaskStartConditionPiggyBank(),
        ];
        ITaskAllowedCondition[] allowed =
        [
            new TaskAllowedConditionAlwaysEnabled(), new TaskAllowedConditionBuildings(), new TaskAllowedConditionMonument(),
            new TaskAllowedConditionAtLeastOneStageIsNotCompleted(), new TaskAllowedConditionAtLeastOneSpecificStageIsNotCompleted(),
            new TaskAllowedConditionDisabledOnNotLastMap(),
        ];
        Array.ForEach(starts, RegisterTaskStartCondition);
        Array.ForEach(allowed, RegisterTaskAllowedCondition);
        m_taskHighlights.AddRange(
        [
            new TaskHighlightAlwaysDisabled(), new TaskHighlightFsmQuest(), new TaskHighlightFocusToTavin(), new TaskHighlightMonument(),
            new TaskHighlightBuildings(), new TaskHighlightCompleteStage(), new TaskHighlightLifeSendOrAsk(), new TaskHighlightFsmQuestSailor(),
            new TaskHighlightFsmQuestLighthouseWell(), new TaskHighlightFsmQuestCircus(), new TaskHighlightFsmQuestRaft(),
            new TaskHighlightFsmQuestWorld6Mountain(),
        ]);
    }
}
