namespace TavinWendle;

/// <summary>A broken building beside the board, which the goals of the level repair.</summary>
public partial class GameBoardBuilding : Component
{
}
