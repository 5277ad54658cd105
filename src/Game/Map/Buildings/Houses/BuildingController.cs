namespace TavinWendle;

/// <summary>A house of the map that can be rebuilt.</summary>
public sealed class BuildingController : Component
{
    [Required, Doc("What it is.")]
    public Config.BuildingDesc Desc { get; set; } = new();

    public BuildingPanel? BuildingPanel { get; private set; }
}
