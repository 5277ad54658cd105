namespace TavinWendle;

// Presses and taps on the board.

public sealed class PiecePressEvent : GameEvent
{
    public CellPoint Point;
}

public sealed class PieceReleaseEvent : GameEvent
{
    public CellPoint Point;
}

public sealed class TapGameBoardWhenNoPieceSelectedEvent : GameEvent
{
    public CellPoint? Point;

    /// <summary>The touch ended over another cell than it began.</summary>
    public bool IsSwipe;
}

public sealed class TapGameBoardWhenPieceSelectedEvent : GameEvent
{
    public Piece? Piece;
    public PieceDragSourceDef Source;
    public CellPoint? Point;

    /// <summary>Set by the board when it takes the tap, and read by later listeners.</summary>
    public bool IsPiecePlaced;
}
