namespace TavinWendle;

// What is rebuilt on the maps.
public static partial class AnalyticsEvents
{
    public static void SendRebuildSpecialBuilding(SpecialBuildingType type, int level)
    {
    }

    /// <summary>A house is finished.</summary>
    public static void SendRebuildBuilding(string guid)
    {
    }
}
