namespace TavinWendle;

/// <summary>Mends stories and tasks that a suddenly ended game has left in the middle of a move.</summary>
public sealed class FsmIntegrityHelper
{
    /// <summary>What is looked at on each map, in this order.</summary>
    internal static IReadOnlyDictionary<Scenes, IReadOnlyList<FsmIntegrityTool>> Checks { get; } = new Dictionary<Scenes, IReadOnlyList<FsmIntegrityTool>>
    {
        [Scenes.MapEngland] = FsmIntegrityEngland.Checks,
        [Scenes.MapFrance] = FsmIntegrityFrance.Checks,
        [Scenes.MapWorld3] = FsmIntegrityWorld3.Checks,
        [Scenes.MapWorld4] = FsmIntegrityWorld4.Checks,
        [Scenes.MapWorld5] = FsmIntegrityWorld5.Checks,
        [Scenes.MapWorld6] = FsmIntegrityWorld6.Checks,
        [Scenes.MapWorld7] = FsmIntegrityWorld7.Checks,
        [Scenes.MapWorld8] = [],
    };

    private static Scenes Map => ScenesManager.Instance.GetCurrentMapScene();

    /// <summary>Moves at most one object of the map to where its story can go on.</summary>
    public bool FixQuests() => Checks[Map].Any(static check => check.CheckAndFix());

    /// <summary>
    /// The player gets the first task of the newest land that is not done yet, as soon as it can begin. Answers whether the
    /// task changed.
    /// </summary>
    public bool FixMainLineTasks()
    {
        MapInfo last = MapUtils.GetLastUnlockedMapInfo();
        if (TaskService.Current is not { } tasks || MapUtils.GetMapInfo(Map) is not { } here)
        {
            return false;
        }
        FsmTask? task = tasks.GetMainLineTask() as FsmTask;
        if (task is not null && (task.World < last.Index || task.World < here.Index))
        {
            Log.Warning($"FsmIntegrity: FixMainLineTasks: Task '{task.Uid}' world is {task.World} that lower than last unlocked world {last.Index} or current world {here.Index}. Replace task with null");
            return Replace(tasks, null);
        }
        if (last.Scene != Map)
        {
            return false;
        }
        if (Map == Scenes.MapEngland && task is null && !HasFirstTask())
        {
            return false;
        }
        if (tasks.LoadTasksForMainLine(last.Index).OfType<FsmTask>().FirstOrDefault(static one => !IsReached(one.TargetValue)) is not { } next
            || FsmController.Instance.GetFsmObject(next.FsmObject) is null)
        {
            return false;
        }
        if (!string.IsNullOrEmpty(next.StartValue) && !IsReached(next.StartValue))
        {
            return task is not null && IsReached(task.TargetValue) && Replace(tasks, null);
        }
        return !(task?.World > last.Index) && task?.Uid != next.Uid && Replace(tasks, next);
    }

    /// <summary>Whoever has come far enough has daily tasks.</summary>
    public void FixSecondaryTasks()
    {
        if (Map == Scenes.MapEngland
            && (LevelsController.Instance.GetLevelById(TaskManager.SECONDARY_LEVEL_START)?.Prev is not { } before || !LevelsController.Instance.IsStageCompleted(before.Id, 1)))
        {
            return;
        }
        if (TaskService.Current?.SelectFirstSecondaryQueststIfNeeded() == true)
        {
            Log.Warning("FsmIntegrity: FixSecondaryTasks: Call unlock");
        }
    }

    private static bool HasFirstTask() =>
        LevelsController.Instance.IsStageCompleted(OpeningLevels.StoryTasks, 1) && IsReached($"{new FsmState(FsmStateBlackSmith.WantAnvilPresented)}");

    /// <summary>An object that is not on the map has reached nothing.</summary>
    private static bool IsReached(string state)
    {
        FsmState goal = new(state);
        return FsmController.Instance.GetStateOfObject(goal.GetObjectName()) is { } now && now.ToEnumInt() >= goal.ToEnumInt();
    }

    private static bool Replace(TaskManager tasks, FsmTask? task)
    {
        // The game ended before the chest of the last one came.
        if (tasks.GetMainLineTask() is { Completed: true, State: not TaskStatus.Claimed } done)
        {
            done.Reward.ForEach(static price => CurrencyHelper.AddResource(price.Currency, price.Amount, "main_task", isUpdateEvent: true));
            tasks.MarkAsClaimed(done);
        }
        Log.Warning($"FsmIntegrity: FixMainLineTasks: Replace task '{tasks.GetMainLineTask()?.Uid}' with '{task?.Uid}'");
        tasks.SetMainLineTask(task, TaskStatus.New);
        return true;
    }
}
