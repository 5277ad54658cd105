/*
 * Moves the player's progress to a given level without the cheat screen. ForceUnlockLevel works in
 * the current land and pays nothing. UnlockLevelsAndProvideReward goes land by land from the
 * first, switches the level engine to each, marks or pays the levels on the way, and then settles
 * the stories that have ended. Both store a position for the hero and bring the story states in
 * line after the levels, because those states follow from them.
 */
using Config;

namespace TavinWendle;

// Jumps without the screen: for the tools of developers, and for players who are helped.
public sealed partial class CheatSheetLevelsController
{
    /// <summary>Forwards or back. A level that the land lacks means its last one.</summary>
    public static bool ForceUnlockLevel(string levelName)
    {
        LevelsControllerEngine levels = Levels;
        LevelData level = levels.GetLevelById(levelName) ?? levels.GetLastLevel();
        // With 20 as the last unlocked level, a jump to 12 locks from 12 onwards, while a jump to
        // 20 or 25 goes to the unlocking branch.
        if (LevelUtils.CompareLevelsPositions(levels.GetLastUnlockedLevelId(), level.Id, LevelComparsionResult.After))
        {
            levels.LockLevelsFrom(level.Id, 1);
        }
        else
        {
            levels.UnlockLevel(level.Id, 1);
        }
        EndHouseLessons();
        levels.UpdateFsmToCorrespondCurrentLevel();
        PlaceHero(level);
        return true;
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
            // The engine is switched before anything is read, since the levels below belong to
            // this land.
            LevelsControllerEngine levels = LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(world)!.Scene, isInitRewards: true, isInitSpecialEventRewards: true);
            CheatSheetController.UnlockWorld(world);
            // The start must be read before UnlockLevel moves the last unlocked level. With
            // completeAllStages the walk begins at the land's first level instead.
            LevelData level = completeAllStages ? levels.GetFirstLevel() : levels.GetLastUnlockedLevel();
            LevelData end = world == last ? levels.GetLevelById(targetLevel) ?? throw new KeyNotFoundException($"there is no level {targetLevel}") : levels.GetLastLevel();
            levels.UnlockLevel(end.Id, 1);
            if (world < last)
            {
                // Unlocking does not win a level, so the last one of a land being passed is marked
                // as won. The target itself is only unlocked.
                levels.SetStageCompleted(end.Id, 1, 0);
            }
            // The end is left out: from 3 to 6 the walk handles 3, 4 and 5.
            for (LevelData? at = level; at is not null && LevelUtils.CompareLevelsPositions(at.Id, end.Id, LevelComparsionResult.Before); at = at.Next)
            {
                if (completeAllStages)
                {
                    CompleteAllStagesForLevel(at);
                }
                else
                {
                    ProvideRewardFromLevelExcludingCoins(at.Id, 1);
                }
            }
            UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), end.Id);
            CompleteLevelsForQuests(UpdateFsmToCorrespondCurrentLevelAndGetUpdatedQuests(), world);
        }
    }

    /// <summary>The hero stands at the level, or where its side road begins.</summary>
    public static void PlaceHero(LevelData level)
    {
        // The walk back stops at the first level with nesting index 0, or at a level without a
        // predecessor.
        while (level.NestingIndex != 0 && level.Prev is { } before)
        {
            level = before;
        }
        UserManager.Instance.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), level.Id);
    }

    public static void ProvideRewardFromLevelExcludingCoins(string id, int stage)
    {
        foreach (Price reward in Levels.GetRewardForLevel(id, stage).Where(static reward => reward.Currency != CurrencyType.Coin))
        {
            CurrencyHelper.AddResource(reward.Currency, reward.Amount, "cheat_sheet", isUpdateEvent: false);
        }
    }

    public static void CompleteAllStagesForLevel(LevelData levelData)
    {
        // Stages count from 1 and the last one is included, so three stages are marked and paid as
        // 1, 2 and 3.
        for (int stage = 1; stage <= levelData.StagesCount; stage++)
        {
            Levels.SetStageCompleted(levelData.Id, stage, 0);
            ProvideRewardFromLevelExcludingCoins(levelData.Id, stage);
        }
    }

    private static void EndHouseLessons()
    {
        UserManager.Instance.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1, true);
        UserManager.Instance.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2, true);
    }
}
