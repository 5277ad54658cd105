namespace TavinWendle;

/// <summary>Turns touches on the board into messages, and knows over which cell a piece hangs.</summary>
public partial class UserInput : CommonBehaviour
{
    public bool IsGameBoardHover { get; set; }
    public CellPoint? HoveredCell { get; set; }
}
