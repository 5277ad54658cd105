namespace TavinWendle;

/// <summary>The cell, or the basket if none is named, does not take the piece that was tapped or dropped there.</summary>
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
