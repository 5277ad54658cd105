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

    /// <summary>Leads a player through the lands up to a level. He gets what the skipped ones pay, but for the coins.</summary>
    public static void UnlockLevelsAndProvideReward(string targetLevel, bool completeAllStages)
    {
        if (targetLevel == "0")
        {
            return;
        }
        int last = LevelUtils.GetWorldFromLevelId(targetLevel);
        for (int world = 1; world <= last; world++)
        {
            LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(world)!.Scene, isInitRewards: true, isInitSpecialEventRewards: true);
            LevelData level = completeAllStages ? levels.GetFirstLevel() : levels.GetLastUnlockedLevel();
            LevelData end = world == last ? levels.GetLevelById(targetLevel) ?? throw new KeyNotFoundException($"there is no level {targetLevel}") : levels.GetLastLevel();
            levels.UnlockLevel(end.Id, 1);
            for (LevelData? at = level; at is not null && LevelUtils.CompareLevelsPositions(at.Id, end.Id, LevelComparsionResult.Before); at = at.Next)
            {
                Skip(levels, at, completeAllStages ? at.StagesCount : 0);
            }
            if (world < last)
            {
                levels.SetStageCompleted(end.Id, 1, 0);
                levels.IsNextWorldUnlocked = true;
            }
            PlaceHero(end);
            levels.UpdateFsmToCorrespondCurrentLevel();
        }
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

    private static void Skip(LevelsControllerEngine levels, LevelData level, int stages)
    {
        for (int stage = 1; stage <= Math.Max(1, stages); stage++)
        {
            if (stages > 0)
            {
                levels.SetStageCompleted(level.Id, stage, 0);
            }
            foreach (Price reward in levels.GetRewardForLevel(level.Id, stage).Where(static reward => reward.Currency != CurrencyType.Coin))
            {
                CurrencyHelper.AddResource(reward.Currency, reward.Amount, "cheat_sheet", isUpdateEvent: false);
            }
        }
    }
}
