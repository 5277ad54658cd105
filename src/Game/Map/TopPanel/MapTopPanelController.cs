namespace TavinWendle;

/// <summary>The interface over a map: coins, lives, boosters and the name of the world.</summary>
public partial class MapTopPanelController : Component
{
}
