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
}
