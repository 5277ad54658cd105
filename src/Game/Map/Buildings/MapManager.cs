using TavinWendle;

namespace Config;

/// <summary>Knows what the houses of the maps cost.</summary>
public sealed class MapManager
{
    public static MapManager Instance => RunningGame.Single<MapManager>();

    /// <summary>The houses of the present map.</summary>
    public List<BuildingController> Buildings { get; private set; } = [];

    /// <summary>Tells the houses of the current map what they are.</summary>
    public void Load() => Buildings = [.. Scene.FindAll<BuildingController>()];
}
