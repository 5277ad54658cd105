using Config;

namespace TavinWendle;

/// <summary>Lets a developer stand at any level, with the stories of the map as far as that.</summary>
public static class CheatSheetLevelsController
{
    /// <summary>Forwards or back. A level that the land lacks means its last one.</summary>
    public static void ForceUnlockLevel(string levelName)
    {
        LevelsControllerEngine levels = LevelsController.Instance;
        LevelData level = levels.GetLevelById(levelName) ?? levels.GetLastLevel();
        if (LevelUtils.CompareLevelsPositions(levels.GetLastUnlockedLevelId(), level.Id, LevelComparsionResult.After))
        {
            levels.LockLevelsFrom(level.Id, 1);
        }
        else
        {
            levels.UnlockLevel(level.Id, 1);
        }
        UserManager.Instance.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1, true);
        UserManager.Instance.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2, true);
        levels.UpdateFsmToCorrespondCurrentLevel();
        PlaceHero(level);
    }

    /// <summary>The hero stands at the level, or where its side road begins.</summary>
    public static void PlaceHero(LevelData level)
    {
        while (level.NestingIndex != 0 && level.Prev is { } before)
        {
            level = before;
        }
        UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level.Id);
    }
}
