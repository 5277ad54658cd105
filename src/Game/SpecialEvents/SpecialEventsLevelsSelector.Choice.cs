namespace TavinWendle;

// The choice of a day: a land with enough open stages, and in it two easy levels, two of medium difficulty and a hard one.
public static partial class SpecialEventsLevelsSelector
{
    private const int EASY_COUNT = 2;
    private const int MEDIUM_COUNT = 2;
    private const int HARD_COUNT = 1;
    private const int REQUIRED_LEVELS_TO_PLAY_COUNT = 5;

    private static readonly HashSet<CurrencyType> s_harmlessRewards =
    [
        CurrencyType.Coin, CurrencyType.SpecialStone, CurrencyType.InfiniteGameEnergy,
        .. MapUtils.GetMapInfos().Select(static world => world.SpecialBuildingCurrency),
    ];

    private static readonly HashSet<string> s_levelsWithTutorials = [.. TutorialController.Tutorials.Keys];

    private static List<LevelDef> ChooseAnew(SpecialEventData active) => Settle(active, choice =>
    {
        ClearCacheForSpecialEvent(active);
        Choose(choice, LastWorldOf(active));
    });

    /// <summary>What can't be read is no choice: there is none until tomorrow.</summary>
    private static List<LevelDef> ReadChoice(SpecialEventData active)
    {
        try
        {
            return GetLevelsWithEnergyFromCache(active);
        }
        catch (Exception error)
        {
            return Settle(active, _ => throw error);
        }
    }

    /// <summary>Whatever goes wrong, the day has its choice, and nobody tries again before tomorrow.</summary>
    private static List<LevelDef> Settle(SpecialEventData active, Action<DayChoice> choose)
    {
        DayChoice choice = new();
        try
        {
            choose(choice);
        }
        catch (Exception error)
        {
            Log.Error($"SpecialEventsLevelsSelector: GetLevelsForSpecialEvent: FAILED with exception: {error.Message}\n{error.StackTrace}");
        }
        Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_TIME(active.Uid), Today);
        Remember(active, choice.Levels);
        if (choice.World is { } world)
        {
            Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_WORLD(active.Uid), world.WorldName);
        }
        else
        {
            Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_WORLD(active.Uid));
        }
        return choice.Levels;
    }

    /// <summary>The land of the last time comes last, and lands that are still to be downloaded come late.</summary>
    private static void Choose(DayChoice choice, MapInfo? last)
    {
        List<MapInfo> unlocked = MapUtils.GetMapInfos().FindAll(static world => world.IsUnlocked());
        List<MapInfo> first = unlocked.FindAll(world => BundleLoader.Instance.IsCached(world.Scene) && (unlocked.Count < 2 || world.Index != last?.Index));
        List<LevelStagesCompletionSummary> known = first.ConvertAll(Summarise);
        LevelStagesCompletionSummary? found = SearchWorld(known);
        if (found is null)
        {
            List<LevelStagesCompletionSummary> others = unlocked.Except(first).Select(Summarise).ToList();
            found = SearchWorld(others);
            known.AddRange(others);
        }
        if (found is not null)
        {
            choice.Take(found);
            return;
        }
        choice.Take(Draw(known));
        if (known.Count > 0 && choice.Levels.Count < REQUIRED_LEVELS_TO_PLAY_COUNT)
        {
            choice.Take(Draw(known));
        }
    }

    /// <summary>Takes one out, so that the next draw is another one.</summary>
    private static LevelStagesCompletionSummary Draw(List<LevelStagesCompletionSummary> worlds)
    {
        int index = RandomUtils.IntRangeWithFixedSeed(0, worlds.Count);
        LevelStagesCompletionSummary drawn = worlds[index];
        worlds.RemoveAt(index);
        return drawn;
    }

    /// <summary>A land where third stages wait must have enough second ones; else the one with most of both will do, if they are enough.</summary>
    private static LevelStagesCompletionSummary? SearchWorld(List<LevelStagesCompletionSummary> worlds)
    {
        if (worlds.Count == 0)
        {
            return null;
        }
        LevelStagesCompletionSummary later = worlds.MaxBy(static world => world.NotCompletedCount[2])!;
        if (later.NotCompletedCount[1] >= REQUIRED_LEVELS_TO_PLAY_COUNT)
        {
            return later;
        }
        LevelStagesCompletionSummary fullest = worlds.MaxBy(static world => world.LevelsToPlay.Count)!;
        return fullest.LevelsToPlay.Count >= REQUIRED_LEVELS_TO_PLAY_COUNT ? fullest : null;
    }

    private static LevelStagesCompletionSummary Summarise(MapInfo world)
    {
        LevelStagesCompletionSummary summary = new(world);
        LevelsControllerEngine levels = LoadTempLevelsControllerEngine(world);
        foreach (LevelData level in MainLine(levels).TakeWhile(static level => level.Stages.Exists(static stage => stage.IsCompleted)))
        {
            if (level.Stages.Skip(1).FirstOrDefault(static stage => !stage.IsCompleted) is { } open
                && new LevelDef(level.Id, open.Stage) is var candidate && !IsNeedToSkipByReward(levels.LevelsRewards[candidate]))
            {
                summary.NotCompletedCount[open.Stage - 1]++;
                summary.LevelsToPlay.Add(candidate);
            }
        }
        return summary;
    }

    /// <summary>Open stages first; if they are too few, stages that are won.</summary>
    private static List<LevelDef> FilterLevelsByComplexity(LevelStagesCompletionSummary summary)
    {
        Dictionary<string, LevelMedaData> known = LevelsMeta.LoadLevelMetaDataForWorldFromCache(summary.World.Index)
            .DistinctBy(static level => level.LevelName).ToDictionary(static level => level.LevelName);
        Dictionary<LevelComplexity, int> free = new()
        {
            [LevelComplexity.Easy] = EASY_COUNT, [LevelComplexity.Medium] = MEDIUM_COUNT, [LevelComplexity.Hard] = HARD_COUNT,
        };
        List<LevelDef> chosen = [];
        Take(summary.LevelsToPlay, isCompleted: false, static (_, _) => true);
        if (chosen.Count < REQUIRED_LEVELS_TO_PLAY_COUNT)
        {
            Take(GetCompletedLevelsList(summary.World), isCompleted: true, static (level, data) =>
                !IsNeedToSkipByReward(data.Rewards) && !(level.Stage == 1 && s_levelsWithTutorials.Contains(level.Id)));
        }
        return chosen;

        void Take(List<LevelDef> candidates, bool isCompleted, Func<LevelDef, LevelMedaData, bool> isFine)
        {
            foreach (LevelDef level in candidates.Shuffle())
            {
                if (chosen.Count == REQUIRED_LEVELS_TO_PLAY_COUNT)
                {
                    return;
                }
                LevelMedaData data = known[LevelUtils.GetLevelFileName(level.Id, level.Stage)];
                LevelComplexity complexity = (LevelComplexity)data.Complexity;
                if (free.GetValueOrDefault(complexity) > 0 && isFine(level, data))
                {
                    free[complexity]--;
                    chosen.Add(level);
                }
            }
        }
    }

    private static List<LevelDef> GetCompletedLevelsList(MapInfo world)
    {
        LevelsControllerEngine levels = LoadTempLevelsControllerEngine(world);
        string last = levels.GetLastUnlockedLevelId();
        return [.. MainLine(levels).TakeWhile(level => level.Id != last).Where(static level => level.StagesCount > 1)
            .SelectMany(static level => level.Stages.TakeWhile(static stage => stage.IsCompleted).Select(stage => new LevelDef(level.Id, stage.Stage)))];
    }

    private static IEnumerable<LevelData> MainLine(LevelsControllerEngine levels)
    {
        for (LevelData? level = levels.GetFirstLevel(); level is not null; level = level.Id == levels.GetLastLevelIndex ? null : level.Next)
        {
            yield return level;
        }
    }

    /// <summary>The levels of a land as the player has left them. The land that is played stays the current one.</summary>
    private static LevelsControllerEngine LoadTempLevelsControllerEngine(MapInfo world)
    {
        LevelsControllerEngine levels = (LevelsControllerEngine)Activator.CreateInstance(world.LevelsControllerEngineType)!;
        levels.Load(new LevelsControllerConfig { AllowInit = false, Container = Progress });
        levels.InitRewardsDictionary(isInitSpecialEventRewards: false);
        return levels;
    }

    /// <summary>What the story waits for must not be mixed with energy.</summary>
    private static bool IsNeedToSkipByReward(List<Price>? rewards) => rewards?.Exists(static price => !s_harmlessRewards.Contains(price.Currency)) == true;

    /// <summary>Keeps what was chosen last, also if the next try fails.</summary>
    private sealed class DayChoice
    {
        public MapInfo? World { get; private set; }

        public List<LevelDef> Levels { get; private set; } = [];

        public void Take(LevelStagesCompletionSummary summary)
        {
            World = summary.World;
            Levels = FilterLevelsByComplexity(summary);
        }
    }
}
