namespace TavinWendle;

/// <summary>Chooses the levels of the map that pay energy today.</summary>
public static partial class SpecialEventsLevelsSelector
{
    public static List<LevelDef>? GetLevelsForSpecialEvent() => null;

    public static bool IsEnergyInCurrentWorld(out int worldWithEnergy)
    {
        worldWithEnergy = 0;
        return false;
    }

    /// <summary>The levels were chosen on another day.</summary>
    public static bool IsCacheExpired(SpecialEventData specialEvent) => false;

    public static void ClearCacheForSpecialEvent(SpecialEventData? specialEvent)
    {
    }

    /// <summary>The energy of this level has been paid.</summary>
    public static void RemoveLevelFromCache(LevelDef level)
    {
    }
}
