namespace TavinWendle;

// What each stage pays and of what kind it is.
public abstract partial class LevelsControllerEngine
{
    private Dictionary<LevelDef, List<Price>> m_levelsRewards = [];
    private Dictionary<LevelDef, LevelType> m_LevelTypes = [];

    /// <summary>Lists that others hold too: read only.</summary>
    public Dictionary<LevelDef, List<Price>> LevelsRewards => m_levelsRewards;

    /// <summary>Reads the table of the world. An event can add energy to some levels.</summary>
    public void InitRewardsDictionary(bool isInitSpecialEventRewards)
    {
        m_levelsRewards = [];
        m_LevelTypes = [];
        if (MapUtils.GetMapInfo(CurrentWorldName) is not { } world)
        {
            return;
        }
        List<LevelMedaData> levels = LevelsMeta.LoadLevelMetaDataForWorldFromCache(world.Index);
        foreach (LevelMedaData level in levels)
        {
            LevelDefComparable name = new(level.LevelName);
            LevelDef stage = new(name.LevelId, name.Stage);
            if (m_levelsRewards.TryAdd(stage, level.Rewards))
            {
                m_LevelTypes.Add(stage, level.LevelType);
            }
            else
            {
                Log.Warning($"{level.LevelName} is listed twice; the first entry counts");
            }
        }
        if (isInitSpecialEventRewards)
        {
            LevelUtils.UpdateRewardsForSpecialEvent(ref m_levelsRewards);
        }
    }

    public List<Price> GetRewardForLevel(string levelId, int stage) => m_levelsRewards.GetValueOrDefault(new LevelDef(levelId, stage), []);

    /// <summary>What the stage pays now. Won once, it pays nothing but the energy of an event.</summary>
    public List<Price>? GetActualRewardsForLevel(string levelId, int stage)
    {
        LevelsControllerEngine current = LevelsController.Instance;
        List<Price> rewards = current.GetRewardForLevel(levelId, stage);
        if (!current.IsStageCompleted(levelId, stage))
        {
            return rewards;
        }
        int energy = rewards.FindIndex(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy);
        return energy < 0 ? null : [rewards[energy]];
    }

    /// <summary>Of the first stage, if the stage has no entry of its own.</summary>
    public LevelType GetTypeForLevel(string levelId, int stage) =>
        m_LevelTypes.TryGetValue(new LevelDef(levelId, stage), out LevelType type) ? type : m_LevelTypes[new LevelDef(levelId, 1)];

    /// <summary>Once for each price in this currency.</summary>
    public List<LevelDef> GetLevelsWithReward(CurrencyType currency, string levelFromId, string levelToId, bool unlockedStagesOnly)
    {
        if (GetLevelById(levelFromId) is not { } first)
        {
            return [];
        }
        return [.. MainLineFrom(first, GetLevelById(levelToId)?.Id)
            .SelectMany(level => StagesOf(level, unlockedStagesOnly))
            .SelectMany(stage => GetRewardForLevel(stage.Id, stage.Stage).FindAll(price => price.Currency == currency).ConvertAll(_ => stage))];
    }

    /// <summary>The sum of all rewards, for a look at the balance.</summary>
    public Dictionary<CurrencyType, int> GetRewardsStats()
    {
        Dictionary<CurrencyType, int> sums = [];
        foreach (Price price in m_levelsRewards.Values.SelectMany(static rewards => rewards))
        {
            sums[price.Currency] = sums.GetValueOrDefault(price.Currency) + price.Amount;
        }
        return sums;
    }
}
