namespace TavinWendle;

/// <summary>Marks the row of a house.</summary>
public sealed class PanelBuildingController : Component;
