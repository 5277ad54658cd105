namespace TavinWendle;

/// <summary>
/// The cell does not take the piece that was tapped or dropped there. If none is named, the basket doesn't, or a floating piece was sent beside the board.
/// </summary>
public sealed class PieceRefusedEvent : GameEvent
{
    public Piece? Piece;
    public PieceDragSource Source;
    public CellPoint? Point;
}

/// <summary>Switches taps on the board off or on.</summary>
public sealed class ToggleUserInputEvent : GameEvent
{
    public bool IsEnabled;
}
