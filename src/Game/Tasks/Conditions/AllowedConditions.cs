/*
 * Judges whether a task can be worked on at this moment. TaskTypes tells which types a class
 * judges, and Check reads the map, the houses or the levels afresh on every call, since none of
 * the classes keeps state. The level checks walk the whole land, not only the levels that are open
 * already.
 */
namespace TavinWendle;

public sealed class TaskAllowedConditionAlwaysEnabled : ITaskAllowedCondition
{
    public List<string> TaskTypes() => [TaskType.LIFE_SEND_OR_ASK];

    public bool Check(BaseTask task) => true;
}

public sealed class TaskAllowedConditionBuildings : ITaskAllowedCondition
{
    public List<string> TaskTypes() => [TaskType.BUILDING_REBUILD];

    public bool Check(BaseTask task) => TaskHighlightBuildings.GetListOfUnlockedAndNotRebuildedBuildings().Count > 0;
}

public sealed class TaskAllowedConditionMonument : ITaskAllowedCondition
{
    public List<string> TaskTypes() => [TaskType.MONUMENT_STAGE_REBUILD];

    /// <summary>
    /// The pattern fails on null too, so without a map or a monument the answer is false.
    /// </summary>
    public bool Check(BaseTask task) => MapController.Instance?.SpecialBuildingController is { IsCompletelyRebuilded: false };
}

/// <summary>Something is left to be won in this land.</summary>
public sealed class TaskAllowedConditionAtLeastOneStageIsNotCompleted : ITaskAllowedCondition
{
    public List<string> TaskTypes() =>
    [
        TaskType.USE_BOOSTER, TaskType.COMPLETE_LEVEL, TaskType.COMPLETE_LEVELS_IN_ROW, TaskType.BUILD_PIECE, TaskType.PIGGY_BANK, TaskType.COMBO,
    ];

    public bool Check(BaseTask task) => TaskConditionHelper.AllBack().Any(static level => level.Stages.Exists(static stage => !stage.IsCompleted));
}

/// <summary>The same for one stage, such as all third ones.</summary>
public sealed class TaskAllowedConditionAtLeastOneSpecificStageIsNotCompleted : ITaskAllowedCondition
{
    public List<string> TaskTypes() => [TaskType.COMPLETE_STAGE];

    public bool Check(BaseTask task)
    {
        // The cast throws for any other kind, so only tasks of the type named above may come here.
        int stage = ((CompleteStageTask)task).Stage;
        // Stages count from 1 but the list from 0: stage 3 is Stages[2]. StagesCount is asked
        // first, so a level with only two stages is passed over instead of being indexed past its
        // end.
        return TaskConditionHelper.AllBack().Any(level => level.StagesCount >= stage && !level.Stages[stage - 1].IsCompleted);
    }
}

/// <summary>The story goes on only in the furthest land.</summary>
public sealed class TaskAllowedConditionDisabledOnNotLastMap : ITaskAllowedCondition
{
    public List<string> TaskTypes() => [TaskType.FSM];

    public bool Check(BaseTask task) => TaskConditionHelper.IsPlayerOnLastAvailableMap();
}
