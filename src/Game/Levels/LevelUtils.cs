using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>Level ids, file names and places on a line. The ids of the first world are plain, "w2-3-1" is of the second.</summary>
public static partial class LevelUtils
{
    public const int MAX_LEVEL = 46;

    /// <summary>These levels are named like side levels, but people who read statistics count them to the main line.</summary>
    private static readonly string[] s_unrealSideLevels = ["15-1", "15-2", "17-1", "17-2", "17-3"];

    public static string GetLevelIdWithoutWorld(string levelId) => levelId.StartsWith('w') ? levelId[(levelId.IndexOf('-') + 1)..] : levelId;

    /// <summary>The number between "w" and the first "-"; 1 without a "w".</summary>
    public static int GetWorldFromLevelId(string levelId) => levelId.StartsWith('w') ? ParseInt(levelId[1..levelId.IndexOf('-')]) : 1;

    public static string GetLevelFileName(string levelId, int stage) => $"Level_{levelId}_{stage}";

    public static bool GetLevelAndStageFromFileName(string fileName, out string? level, out int stage)
    {
        string[] parts = fileName.Split('@')[0].Replace("Level_", "").Replace(".xml", "").Split('_', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length > 1 && int.TryParse(parts[1], NumberStyles.Integer, CultureInfo.InvariantCulture, out stage))
        {
            level = parts[0];
            return true;
        }
        level = null;
        stage = 0;
        return false;
    }

    public static string GetLevelString(int worldIndex, int levelIndex) => worldIndex < 2 ? $"{levelIndex}" : $"w{worldIndex}-{levelIndex}";

    /// <summary>The number behind the first "-", or the whole id.</summary>
    public static int GetLevelIndex(string levelId)
    {
        string piece = levelId.Split('-') is [_, { } second, ..] ? second : levelId;
        return ParseInt(piece.Contains('_') ? piece.Split('_')[1] : piece);
    }

    public static LevelDefComparable GetLevelDefComparableForConfig(LevelConfig config) => new(config.FilePath);

    /// <summary>What players read: "Level 7, stage 2". Stage 0 names the level alone.</summary>
    public static string GetUserFriendlyLevelName(string levelId, int stage) => GetUserFriendlyLevelName(LevelsController.Instance.Levels[levelId], stage);

    /// <inheritdoc cref="GetUserFriendlyLevelName(string, int)"/>
    public static string GetUserFriendlyLevelName(LevelData level, int stage)
    {
        string mask = level.IsSide ? "side" : stage > 0 ? "main" : "main.no.stage";
        return string.Format(CultureInfo.InvariantCulture, Translate($"level.name.for.user.mask.{mask}"), GetLevelIdWithoutWorld(level.Id), stage);
    }

    public static bool CheckIsLevelNotRealSideLevel(string? levelId) => s_unrealSideLevels.Contains(levelId);

    public static string GetLevelNameForAnalytics(string levelId, int stage)
    {
        if (CheckIsLevelNotRealSideLevel(levelId))
        {
            return $"{GetWorldFromLevelId(levelId)}-{levelId.Replace('-', '.')}_{stage}";
        }
        return levelId.StartsWith('w') ? $"{levelId.Replace("w", "")}_{stage}" : $"1-{levelId}_{stage}";
    }

    public static string GetIgnoreLevelNameForAnalytics(string levelId)
    {
        LevelDefComparable def = new(GetLevelFileName(levelId, 1));
        return $"{def.World}-{def.Level}";
    }

    /// <summary>Whether any stage of the level is won, also in a world that is not the current one.</summary>
    public static bool IsLevelCompletedInAnyWorld(int worldIndex, int levelIndex, Container? container = null) =>
        IsLevelCompletedInAnyWorld(worldIndex, GetLevelString(worldIndex, levelIndex), container);

    public static bool IsLevelCompletedInAnyWorld(int worldIndex, string levelId, Container? container = null)
    {
        string line = (container ?? UserManager.Instance).GetValue(UMFields.LEVELS_STAGE_COMPLETED($"World_{worldIndex}"), "");
        return line.Split(' ').Any(entry => entry.Split(':') is [{ } id, "1" or "2" or "3"] && id == levelId);
    }

    private static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
