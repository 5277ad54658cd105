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

    /// <summary>The board sets it when it takes the tap; later listeners read it.</summary>
    public bool IsPiecePlaced;
}
