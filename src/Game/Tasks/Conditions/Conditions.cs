namespace TavinWendle;

/// <summary>Whether a task may be chosen for a slot now.</summary>
public interface ITaskStartCondition
{
    /// <summary>The types of task that it judges.</summary>
    List<string> TaskTypes();

    bool Check(BaseTask task);
}

/// <summary>Whether anything can be done for a task now. The task bar shows others half clear.</summary>
public interface ITaskAllowedCondition
{
    /// <summary>The types of task that it judges.</summary>
    List<string> TaskTypes();

    bool Check(BaseTask task);
}

/// <summary>What conditions ask about the player's way through the lands.</summary>
public static class TaskConditionHelper
{
    /// <summary>Not in a land that lies behind the player.</summary>
    public static bool IsPlayerOnLastAvailableMap() =>
        MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is { } shown && shown.Index >= MapUtils.GetLastUnlockedMapInfo().Index;

    /// <summary>The furthest level that no part of the story holds back.</summary>
    public static LevelData? GetLastAvailableLevel()
    {
        LevelData last = LevelsController.Instance.GetLastUnlockedLevel();
        return last.Id == MapController.GetFirstBlockedLevelId() ? last.Prev : last;
    }

    /// <summary>The stage comes next in this level: all before it are won.</summary>
    internal static bool IsNextStage(LevelData level, int stage) =>
        level.Stages.Find(static one => !one.IsCompleted)?.Stage == stage;

    /// <summary>This level and those before it, back to the first of the land.</summary>
    internal static IEnumerable<LevelData> BackFrom(LevelData? level)
    {
        const string None = "0";
        for (; level is not null && level.Id != None; level = level.Prev)
        {
            yield return level;
        }
    }

    /// <summary>All levels of the land, from the last to the first.</summary>
    internal static IEnumerable<LevelData> AllBack() => BackFrom(LevelsController.Instance.GetLastLevel());
}
