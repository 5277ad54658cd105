using Config;

namespace TavinWendle;

/// <summary>Chooses the levels of one land that pay energy today, and remembers them until tomorrow.</summary>
public static partial class SpecialEventsLevelsSelector
{
    private const string Delimiter = "@@";

    private static Container Progress => UserManager.Instance;

    /// <summary>The same all day: it grows shorter as the energy is fetched. Empty without an event, or away from the lands.</summary>
    public static List<LevelDef> GetLevelsForSpecialEvent()
    {
        if (MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is null)
        {
            return [];
        }
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { } active)
        {
            return [];
        }
        return IsCacheExpired(active) ? ChooseAnew(active) : ReadChoice(active);
    }

    public static List<LevelDef> GetLevelsWithEnergyFromCache(SpecialEventData? specialEventData) => specialEventData is null ? []
        : Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(specialEventData.Uid), "")
            .DeserializePlainStringToList(Delimiter).ConvertAll(LevelDef.FromString);

    /// <summary>The levels were chosen on an earlier day, or while the clock was far ahead. They stay while a reward is on its way.</summary>
    public static bool IsCacheExpired(SpecialEventData? specialEventData) =>
        specialEventData is not null && !Progress.IsValueExists(UMFields.PENDING_CLAIM)
            && (Today - Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_TIME(specialEventData.Uid), DateTime.MinValue)).TotalDays is >= 1 or < -1;

    /// <summary>Without an event, that of the one that runs. The land is remembered, so that tomorrow it is another one's turn.</summary>
    public static void ClearCacheForSpecialEvent(SpecialEventData? specialEvent)
    {
        if ((specialEvent ?? SpecialEventsUtils.GetDataForActiveEvent()) is not { } data)
        {
            return;
        }
        if (LastWorldOf(data)?.LevelsControllerEngineType == LevelsController.Instance.GetType())
        {
            GetLevelsWithEnergyFromCache(data).ForEach(TakeEnergyOff);
        }
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_TIME(data.Uid));
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(data.Uid));
    }

    /// <summary>The energy of this level has been paid.</summary>
    public static void RemoveLevelFromCache(LevelDef level)
    {
        TakeEnergyOff(level);
        if (SpecialEventsUtils.GetDataForActiveEvent() is { } active && GetLevelsWithEnergyFromCache(active) is { Count: > 0 } levels)
        {
            levels.Remove(level);
            Remember(active, levels);
        }
    }

    public static bool IsEnergyInCurrentWorld(out int worldWithEnergy)
    {
        worldWithEnergy = 0;
        if (GetLevelsForSpecialEvent() is not [var first, ..] || MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene()) is not { } current)
        {
            return false;
        }
        worldWithEnergy = LevelUtils.GetWorldFromLevelId(first.Id);
        return worldWithEnergy == current.Index;
    }

    private static DateTime Today => TimeController.Instance.LocalNow.Date;

    private static MapInfo? LastWorldOf(SpecialEventData data)
    {
        string name = Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LAST_WORLD(data.Uid), "");
        return MapUtils.GetMapInfos().Find(world => world.WorldName == name);
    }

    private static void Remember(SpecialEventData data, List<LevelDef> levels) => Progress.SetValue(
        UMFields.CURRENT_SPECIAL_EVENT_ENERGY_ON_LEVELS_LIST(data.Uid), levels.ConvertAll(static level => $"{level}").SerializeToPlainString(Delimiter));

    // Others hold the list of the rewards too, so it is replaced.
    private static void TakeEnergyOff(LevelDef level)
    {
        if (LevelsController.Instance.LevelsRewards is var rewards && rewards.TryGetValue(level, out List<Price>? prices))
        {
            rewards[level] = prices.FindAll(static price => price.Currency != CurrencyType.InfiniteGameEnergy);
        }
    }
}
