/*
 * Answers questions about levels and stages from the data in memory and changes no progress.
 * Methods that index Levels throw on an id that the world lacks, while those that use TryGetValue
 * have a fixed answer for it. Questions about the order of play follow the Next links, through
 * MainLineFrom or a loop of their own, and StagesOf can narrow such a walk to unlocked stages.
 */
using Tarnwick.Core;

namespace TavinWendle;

// What the rest of the game asks about levels.
public abstract partial class LevelsControllerEngine
{
    /// <summary>Levels that others ask for although the world may not have them.</summary>
    private static readonly string[] s_oftenMissing = ["0", "15", "16"];

    /// <summary>
    /// Gives null for a null or unknown id. An unknown one is also logged, unless s_oftenMissing
    /// lists it.
    /// </summary>
    public LevelData? GetLevelById(string? levelId)
    {
        if (levelId is null)
        {
            return null;
        }
        if (!Levels.TryGetValue(levelId, out LevelData? level) && !s_oftenMissing.Contains(levelId))
        {
            Log.Error($"No level with key '{levelId}'");
        }
        return level;
    }

    public LevelData GetFirstLevel() => Levels[GetFirstLevelIndex];

    public LevelData GetLastLevel() => Levels[GetLastLevelIndex];

    public int GetLevelsCount() => Levels.Count;

    public StageData? GetStageData(string levelId, int stage) => GetStageData(Levels[levelId], stage);

    public static StageData? GetStageData(LevelData? level, int stage) => level?.Stages.Find(data => data.Stage == stage);

    public bool IsLevelUnlocked(string levelId) => Levels[levelId].IsUnlocked;

    public bool IsStageExist(string levelId, int stage) => Levels.TryGetValue(levelId, out LevelData? level) && stage <= level.StagesCount;

    /// <summary>False for levels of other worlds.</summary>
    public bool IsStageUnlocked(string levelId, int stage) =>
        Levels.TryGetValue(levelId, out LevelData? level) && (stage == 1 ? level.IsUnlocked : IsStageCompleted(levelId, stage - 1));

    /// <summary>Levels of other worlds count as won.</summary>
    public bool IsStageCompleted(string levelId, int stage)
    {
        if (!Levels.TryGetValue(levelId, out LevelData? level))
        {
            return true;
        }
        if (GetStageData(level, stage) is { } data)
        {
            return data.IsCompleted;
        }
        Log.Warning($"Warning -> stage not exist -> LevelController::IsLevelCompletedInAnyWorld(level = {levelId}, stage = {stage})");
        return false;
    }

    /// <summary>How often this stage was tried.</summary>
    public int GetStageAttempts(string levelId, int stage) => GetStageData(levelId, stage)!.Attempts;

    public int GetStageScore(string levelId, int stage) => GetStageData(levelId, stage)!.ScoreRecord;

    public int GetLastCompletedStageForLevel(string levelId) =>
        string.IsNullOrEmpty(levelId) ? throw new ArgumentException("Null is not allowed!") : GetLastCompletedStageForLevel(Levels[levelId]);

    /// <summary>
    /// The last won stage counts, not the number of wins: with stages 1 and 3 won the result is 3,
    /// with none it is 0.
    /// </summary>
    public static int GetLastCompletedStageForLevel(LevelData level) => level.Stages.FindLast(static stage => stage.IsCompleted)?.Stage ?? 0;

    /// <summary>The stage that the pin of the level offers.</summary>
    public int GetStageToPlay(string levelId) => Math.Min(GetLastCompletedStageForLevel(levelId) + 1, Levels[levelId].StagesCount);

    public string GetLastUnlockedLevelId() => GetLastUnlockedLevel().Id;

    /// <summary>
    /// Finds the end of the unbroken run of unlocked levels that starts at the first. With 1 and 2
    /// unlocked and 3 locked, the walk halts at 3 and returns 2; a level unlocked beyond 3 is not
    /// seen.
    /// </summary>
    public LevelData GetLastUnlockedLevel()
    {
        LevelData level = GetFirstLevel();
        while (level.IsUnlocked)
        {
            if (level.Next is null)
            {
                return level;
            }
            level = level.Next;
        }
        // There is no Prev if even the first level is locked, and then that level is returned.
        return level.Prev ?? GetFirstLevel();
    }

    /// <summary>Side branches do not count.</summary>
    public bool IsAllStageInCurrentWorldComplete() =>
        MainLineFrom(GetFirstLevel(), GetLastLevelIndex).All(static level => level.Stages[^1].IsCompleted);

    public List<LevelDef> GetLevelsDef(bool unlockedStagesOnly) =>
        [.. MainLineFrom(GetFirstLevel(), GetLastLevelIndex).SelectMany(level => StagesOf(level, unlockedStagesOnly))];

    /// <summary>
    /// TakeWhile ends at the first locked stage: with only stage 1 of three won it gives stages 1
    /// and 2, and for a locked level nothing.
    /// </summary>
    private IEnumerable<LevelDef> StagesOf(LevelData level, bool unlockedOnly) =>
        level.Stages.TakeWhile(stage => !unlockedOnly || IsStageUnlocked(level.Id, stage.Stage)).Select(stage => new LevelDef(level.Id, stage.Stage));

    /// <summary>The levels from one to another; if the other does not come, to the end of the line.</summary>
    private static IEnumerable<LevelData> MainLineFrom(LevelData first, string? lastId)
    {
        // The id is tested after the level was handed out, so the last level is included.
        for (LevelData? level = first; level is not null; level = level.Id == lastId ? null : level.Next)
        {
            yield return level;
        }
    }
}
