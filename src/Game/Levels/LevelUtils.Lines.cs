using Tarnwick.Core;

namespace TavinWendle;

// Lines of levels: the main line of a world and its side branches.
public static partial class LevelUtils
{
    private const LevelComparsionResult Same = LevelComparsionResult.Same | LevelComparsionResult.AfterOrSame | LevelComparsionResult.BeforeOrSame;
    private const LevelComparsionResult After = LevelComparsionResult.After | LevelComparsionResult.AfterOrSame;
    private const LevelComparsionResult Before = LevelComparsionResult.Before | LevelComparsionResult.BeforeOrSame;

    public static List<LevelDefComparable> CheckAndParseLevelNames(IReadOnlyList<string> levelNames) =>
        [.. levelNames.Select(static name => new LevelDefComparable(name))];

    /// <summary>Links the levels of one line and adds them to those of the world.</summary>
    public static List<LevelData> CreateLevelsData(Dictionary<string, LevelData> levelsData, List<LevelDefComparable> levelList)
    {
        if (levelList.Count == 0)
        {
            throw new ArgumentException("a line needs at least one level", nameof(levelList));
        }
        List<LevelData> line = [];
        for (int i = 0; i < levelList.Count; i++)
        {
            LevelData? last = line.LastOrDefault();
            if (last?.Id == levelList[i].LevelId)
            {
                continue;
            }
            LevelData level = new(levelList[i]) { Prev = last };
            AddStages(ref level, levelList, i);
            levelsData.Add(level.Id, level);
            line.Add(level);
            if (last is not null)
            {
                last.Next = level;
                last.NextInBranch = level;
            }
        }
        return line;
    }

    /// <summary>One stage for each file of the level that follows in the list.</summary>
    public static void AddStages(ref LevelData target, List<LevelDefComparable> levelsList, int index)
    {
        for (int i = index; i < levelsList.Count && levelsList[i].LevelId == target.Id; i++)
        {
            target.Stages.Add(new StageData { Stage = i - index + 1 });
        }
    }

    /// <summary>How the first level stands to the second on its line. Levels of other lines count as later.</summary>
    public static LevelComparsionResult ComparePositionWith(LevelData? current, LevelData? other)
    {
        if (current is null || other is null)
        {
            return LevelComparsionResult.Default;
        }
        if (current.Id == other.Id)
        {
            return Same;
        }
        for (LevelData? before = current.Prev; before is not null; before = before.Prev)
        {
            if (before.Id == other.Id)
            {
                return After;
            }
        }
        return Before;
    }

    /// <summary>Levels that the present world does not know are compared by their ids.</summary>
    public static LevelComparsionResult CompareLevelsPositions(string firstLevelId, string secondLevelId)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        if (levels.IsInitialize
            && levels.Levels.TryGetValue(firstLevelId, out LevelData? first)
            && levels.Levels.TryGetValue(secondLevelId, out LevelData? second))
        {
            return ComparePositionWith(first, second);
        }
        return string.CompareOrdinal(firstLevelId, secondLevelId) switch
        {
            0 => Same,
            < 0 => Before,
            _ => After,
        };
    }

    public static bool CompareLevelsPositions(LevelData? first, LevelData? second, LevelComparsionResult relation) =>
        ComparePositionWith(first, second).Has(relation);

    /// <summary>Whether the first level stands so to the second.</summary>
    public static bool CompareLevelsPositions(string firstLevelId, string secondLevelId, LevelComparsionResult relation) =>
        CompareLevelsPositions(firstLevelId, secondLevelId).Has(relation);

    /// <summary>The levels of one world, or of all, by the names of their files. The last world read becomes the current one.</summary>
    public static Dictionary<string, LevelData> GetAllLevelsData(int worldIndex)
    {
        Dictionary<string, LevelData> files = [];
        foreach (MapInfo world in MapUtils.GetMapInfos().Where(info => worldIndex == -1 || info.Index == worldIndex))
        {
            LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(world.LevelsControllerEngineType, false, false);
            foreach (LevelData level in levels.Levels.Values)
            {
                foreach (StageData stage in level.Stages)
                {
                    files.Add(GetLevelFileName(level.Id, stage.Stage), level);
                }
            }
        }
        return files;
    }
}
