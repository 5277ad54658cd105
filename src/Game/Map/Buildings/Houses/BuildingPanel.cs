namespace TavinWendle;

/// <summary>Floats over a house: what the next step costs, and the button for it.</summary>
public sealed class BuildingPanel : Component
{
    [Required, Doc("Rebuilds the house.")]
    public Button ButtonBuild { get; set; } = null!;
}
