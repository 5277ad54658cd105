/*
 * Decides whether a task may be chosen, by asking whether the land still holds enough work for it.
 * Apart from the class that lets its types through unasked, the checks first demand that the
 * player is not in a land behind him. Then they weigh what is left against the task's Target, the
 * monument's state or a fixed number of levels.
 */
namespace TavinWendle;

public sealed class TaskStartConditionAlwaysEnabled : ITaskStartCondition
{
    public List<string> TaskTypes() => [TaskType.USE_BOOSTER, TaskType.BUILD_PIECE, TaskType.LIFE_SEND_OR_ASK, TaskType.COMBO];

    public bool Check(BaseTask task) => true;
}

/// <summary>Enough levels offer this stage now.</summary>
public sealed class TaskStartConditionCompleteStage : ITaskStartCondition
{
    public List<string> TaskTypes() => [TaskType.COMPLETE_STAGE];

    public bool Check(BaseTask task)
    {
        CompleteStageTask wanted = (CompleteStageTask)task;
        // Only levels whose first unfinished stage is the wanted one count. For stage 2, a level
        // with nothing won yet does not help, nor does one that has stage 2 already.
        return TaskConditionHelper.IsPlayerOnLastAvailableMap()
            && TaskConditionHelper.AllBack().Count(level => TaskConditionHelper.IsNextStage(level, wanted.Stage)) >= wanted.Target;
    }
}

/// <summary>Enough new levels lie ahead in this land.</summary>
public sealed class TaskStartConditionCompleteLevelsInRowTask : ITaskStartCondition
{
    public List<string> TaskTypes() => [TaskType.COMPLETE_LEVELS_IN_ROW];

    public bool Check(BaseTask task) =>
        TaskConditionHelper.IsPlayerOnLastAvailableMap() && CountNewLevels() >= ((CompleteLevelsInRowTask)task).Target;

    /// <summary>
    /// Counts from the end of the land back to the last unlocked level, and stops sooner at a level
    /// whose first stage is won. With ten levels, the seventh unlocked last and still new, it
    /// counts 10, 9, 8 and 7, which makes 4.
    /// </summary>
    private static int CountNewLevels()
    {
        LevelData current = LevelsController.Instance.GetLastUnlockedLevel();
        int count = 0;
        foreach (LevelData level in TaskConditionHelper.AllBack().TakeWhile(static level => !level.Stages[0].IsCompleted))
        {
            count++;
            // The test follows the increment so that the unlocked level itself is counted.
            if (level == current)
            {
                break;
            }
        }
        return count;
    }
}

public sealed class TaskStartConditionMonument : ITaskStartCondition
{
    public List<string> TaskTypes() => [TaskType.MONUMENT_STAGE_REBUILD];

    public bool Check(BaseTask task) =>
        TaskConditionHelper.IsPlayerOnLastAvailableMap() && MapController.Instance?.SpecialBuildingController is { IsCompletelyRebuilded: false };
}

/// <summary>Enough houses wait for stones. The first task of all may also come a little early.</summary>
public sealed class TaskStartConditionBuildings : ITaskStartCondition
{
    public List<string> TaskTypes() => [TaskType.BUILDING_REBUILD];

    /// <summary>
    /// For a new player the number of houses is not asked at all, so the task can start even with
    /// none waiting.
    /// </summary>
    public bool Check(BaseTask task) => TaskConditionHelper.IsPlayerOnLastAvailableMap()
        && (IsPlayerNew() || TaskHighlightBuildings.GetListOfUnlockedAndNotRebuildedBuildings().Count >= ((BuildingRebuildTask)task).Target);

    private static bool IsPlayerNew() => ScenesManager.Instance.GetCurrentMapScene() == Scenes.MapEngland
        && !LevelsController.Instance.IsStageCompleted(TaskManager.SECONDARY_LEVEL_START, 1);
}

/// <summary>The last five levels of the land are all still new.</summary>
public sealed class TaskStartConditionPiggyBank : ITaskStartCondition
{
    private const int Levels = 5;

    public List<string> TaskTypes() => [TaskType.PIGGY_BANK];

    /// <summary>
    /// A land with fewer than five levels never passes, because Take then yields too few to reach
    /// the count.
    /// </summary>
    public bool Check(BaseTask task) => TaskConditionHelper.IsPlayerOnLastAvailableMap()
        && TaskConditionHelper.AllBack().Take(Levels).Count(static level => !level.Stages[0].IsCompleted) == Levels;
}
