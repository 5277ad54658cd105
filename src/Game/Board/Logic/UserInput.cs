namespace TavinWendle;

/// <summary>Turns touches on the board into messages, and knows over which cell a piece hangs.</summary>
public partial class UserInput : CommonBehaviour
{
    public delegate void GameBoardHoverEnter();

    public delegate void GameBoardHoverLeave();

    public delegate void GameBoardHoverMove(CellPoint point, Piece? draggingObject);

    /// <summary>The finger has come onto the board.</summary>
    public GameBoardHoverEnter? OnGameBoardHoverEnter { get; set; }

    /// <summary>The finger has left the board or was lifted.</summary>
    public GameBoardHoverLeave? OnGameBoardHoverLeave { get; set; }

    /// <summary>Another cell lies under the finger, or under the piece that it drags.</summary>
    public GameBoardHoverMove? OnGameBoardHoverMove { get; set; }

    public bool IsGameBoardHover { get; set; }
    public CellPoint? HoveredCell { get; set; }
}
