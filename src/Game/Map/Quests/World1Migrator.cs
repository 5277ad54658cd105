/*
 * Brings old progress of the first world into line with today's levels and stories, once, when
 * Migrate is called on that world's map. Migrate takes away the legacy flag, then sets flags,
 * closes stories, corrects states and balances by the last unlocked level, and converts a waiting
 * reward. The steps share no fields that change: all of them write through the user's progress,
 * LevelsController, FsmController and CurrencyHelper, which must be ready before the call.
 */
using Config;

namespace TavinWendle;

/// <summary>
/// Progress from the time when the first land had other levels and stories: on its first visit the map is set to where
/// the player would be today.
/// </summary>
public static class World1Migrator
{
    private const int World = 1;

    /// <summary>
    /// Ten pairs, 26-1 to 26-5 and 33-1 to 33-5, each with stage 1. MigratePendingReward drops a
    /// reward that belongs to one of them.
    /// </summary>
    private static readonly (string Level, int Stage)[] s_deletedLevels =
        [.. ((string[])["26", "33"]).SelectMany(static level => Enumerable.Range(1, 5).Select(part => ($"{level}-{part}", 1)))];

    /// <summary>What these stages pay today, without the coins.</summary>
    private static readonly Dictionary<(string Level, int Stage), Price[]> s_rewards = new()
    {
        [("4", 1)] = [new(CurrencyType.Iron, 3)],
        [("8", 2)] = [new(CurrencyType.Iron, 5)],
        [("10", 2)] = [new(CurrencyType.Iron, 5)],
        [("9", 2)] = [new(CurrencyType.Wood, 5)],
        [("5", 1)] = [], [("6", 3)] = [], [("7", 2)] = [], [("10", 1)] = [],
        [("11", 2)] = [], [("12", 2)] = [], [("1", 2)] = [], [("6", 2)] = [],
    };

    /// <summary>
    /// GiveStairs pays the amounts, at most 10 in all, while FreeBear uses only the level names.
    /// </summary>
    private static readonly (string Level, int Amount)[] s_stairs = [("34", 2), ("35", 3), ("36", 1), ("37", 4)];

    private static Container Progress => UserManager.Instance;

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    public static void Migrate()
    {
        // On another scene the flag stays set, so a later call on the right map can still migrate.
        if (ScenesManager.Instance.CurrentScene != Scenes.MapEngland || !Progress.GetValue(UMFields.LEGACY_ENGLAND))
        {
            return;
        }
        // Removed before the work starts, so that a second call stops at the check above.
        // GiveStairs adds to a balance, and a second run would pay it twice.
        Progress.Remove(UMFields.LEGACY_ENGLAND);
        FixFlags();
        CompleteDeletedQuests();
        // The last level is read once, before MoveToBridge unlocks level 12. All rules therefore
        // judge the player by the progress made before the migration.
        FixQuests(Levels.GetLastUnlockedLevelId());
        MigratePendingReward();
    }

    private static void FixFlags()
    {
        Progress.SetValue(UMFields.MAP_IS_INTRO_COMPLETED, true);
        Progress.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_1, true);
        Progress.SetValue(UMFields.MAP_IS_BUILDING_TUTORIAL_COMPLETED_2, true);
        SetAmount(CurrencyType.SpecialBread, 0);
    }

    private static void CompleteDeletedQuests()
    {
        // Each of these is the last state of its enumeration, set however far the player has come.
        // Two of them have no Disabled and end with Rebuilded.
        SetState(FsmStateOrphans.Rebuilded);
        SetState(FsmStatePlagueBoiler.Disabled);
        SetState(FsmStatePlagueHoney.Rebuilded);
        SetState(FsmStateBakery2.Disabled);
    }

    /// <summary>In this order: a later rule may overrule an earlier one.</summary>
    private static void FixQuests(string last)
    {
        if (IsAfter("1"))
        {
            SetState(FsmStateEnglandIntro.Disabled);
        }
        // And binds tighter than or: being past level 2 is enough, while past level 1 the saved
        // building is needed as well.
        if (IsAfter("2") || IsAfter("1") && Progress.IsValueExists("Levels/World_1/Buildings/Building_6"))
        {
            SetState(FsmStateWorld1BuildingsTutorial.Disabled);
        }
        // The iron test holds for both levels. Any amount from 1 up becomes exactly 3, so 7 is
        // lowered to 3, and 0 stays 0.
        if (last is "5" or "6" && GetAmount(CurrencyType.Iron) >= 1)
        {
            SetAmount(CurrencyType.Iron, 3);
        }
        if (IsAfter("8") && IsBefore("12"))
        {
            SetState(FsmStateJohn2.TavinInTheWay);
        }
        // Level 10 itself counts, unlike in the rule above, which this one overlaps; both set the
        // same state of John2.
        if (!IsBefore("10") && IsBefore("12"))
        {
            MoveToBridge();
        }
        if (last == "13")
        {
            SetAmount(CurrencyType.Iron, 5);
            SetState(FsmStateJohn2.HasResourses);
        }
        if (IsAfter("26"))
        {
            SetState(FsmStateWorld1Bakery.Disabled);
            Levels.CompleteSideQuestDebug("22-1");
        }
        if (IsAfter("29"))
        {
            SetState(FsmStateWorld1Donkey.Disabled);
            Levels.CompleteSideQuestDebug("27-1");
        }
        if (IsAfter("34"))
        {
            SetState(FsmStateWorld1TrapForBear.TavinInTheWay);
        }
        // Whoever is past 37 is also past 34, so FreeBear replaces the TavinInTheWay set just
        // before with Disabled. The stairs go only to players between the two.
        if (IsAfter("37"))
        {
            FreeBear();
        }
        else if (IsAfter("34"))
        {
            GiveStairs();
        }
        // Has to come after FreeBear, which may have just set this balance to 5.
        if (IsAfter("41"))
        {
            Levels.CompleteSideQuestDebug("37-1");
            SetAmount(CurrencyType.SpecialBear, 0);
        }
        // Comes last because MoveToBridge may have written a new avatar position. Without a map
        // controller nothing is moved.
        MapController.Instance?.PlayerAvatar.SetInitialPosition();

        bool IsAfter(string level) => LevelUtils.CompareLevelsPositions(last, level, LevelComparsionResult.After);

        bool IsBefore(string level) => LevelUtils.CompareLevelsPositions(last, level, LevelComparsionResult.Before);
    }

    /// <summary>
    /// Skips the player ahead to level 12: bridge and blacksmith get their last states, and iron
    /// and wood are emptied. John2 stays at TavinInTheWay, with its quest still to come.
    /// </summary>
    private static void MoveToBridge()
    {
        const string Level = "12";
        SetAmount(CurrencyType.Iron, 0);
        SetAmount(CurrencyType.Wood, 0);
        SetState(FsmStateJohn2.TavinInTheWay);
        SetState(FsmStateBridge.Rebuilded);
        SetState(FsmStateBlackSmith.HammerCreated);
        Levels.UnlockLevel(Level, 1);
        Progress.SetValue(UMFields.CURRENT_MAP_AVATAR_POSITION(), Level);
    }

    private static void FreeBear()
    {
        const string SideRoad = "37-1";
        SetState(FsmStateWorld1TrapForBear.Disabled);
        Levels.UnlockLevel(SideRoad);
        // One piece is enough to be given all 5 and the finished side road. With none, the road is
        // only unlocked.
        if (GetAmount(CurrencyType.SpecialBear) >= 1)
        {
            SetAmount(CurrencyType.SpecialBear, 5);
            Levels.CompleteSideQuestDebug(SideRoad);
        }
        foreach ((string level, _) in s_stairs)
        {
            Levels.SetStageCompleted(level, 2, 0);
        }
    }

    private static void GiveStairs()
    {
        // Pays per level whose second stage is done: with 34 and 36 done, 2 and 1 make 3 stairs.
        foreach ((string level, int amount) in s_stairs.Where(static stairs => Levels.IsStageCompleted(stairs.Level, 2)))
        {
            CurrencyHelper.AddResource(CurrencyType.SpecialWorld1Stairs, amount, null, isUpdateEvent: true);
        }
    }

    /// <summary>A reward that was still to be claimed becomes today's reward of that stage.</summary>
    private static void MigratePendingReward()
    {
        string pending = Progress.GetValue(UMFields.PENDING_REWARD, "");
        if (pending.Length == 0)
        {
            return;
        }
        // Removed before it is checked, so an entry that is malformed, deleted or unknown is
        // dropped for good.
        Progress.Remove(UMFields.PENDING_REWARD);
        // The form is level@stage: 8@2 gives level 8 and stage 2. A missing or second @, or a
        // stage that is no number, ends here.
        if (pending.Split('@') is not [var level, var number] || !int.TryParse(number, out int stage) || s_deletedLevels.Contains((level, stage)))
        {
            return;
        }
        string file = LevelUtils.GetLevelFileName(level, stage);
        if (LevelsMeta.LoadLevelMetaDataForWorldFromCache(World).Find(entry => entry.LevelName == file) is not { } known)
        {
            Log.Error("rewardFromMeta == null for pendingRewardLevel: " + pending);
            return;
        }
        // For 4@1 this gives 3 iron and the coins of the level data, for 5@1 the coins alone. A
        // stage missing from the table keeps its whole list from the level data.
        List<Price> rewards = s_rewards.TryGetValue((level, stage), out Price[]? today)
            ? [.. today, .. known.Rewards.Where(static price => price is { Currency: CurrencyType.Coin, Amount: >= 1 })]
            : known.Rewards;
        if (rewards.Count > 0)
        {
            Progress.SetValue(UMFields.PENDING_CLAIM_LEVEL, pending);
            Progress.SetValue(UMFields.PENDING_CLAIM_REWARD, ListPriceJsonHelper.Serialize(rewards));
        }
    }

    private static void SetState(Enum state) => FsmController.Instance.SetStateForNotLoadedObject(state);

    private static int GetAmount(CurrencyType currency) => Progress.GetValue(UMFields.Balance(currency));

    /// <summary>
    /// Replaces the balance, whereas GiveStairs adds to it through CurrencyHelper.
    /// </summary>
    private static void SetAmount(CurrencyType currency, int amount) => Progress.SetValue(UMFields.Balance(currency), amount);
}
