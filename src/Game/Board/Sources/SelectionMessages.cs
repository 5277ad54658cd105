namespace TavinWendle;

// Dragging and selecting pieces.

public sealed class PieceDragStartEvent : GameEvent
{
    public Piece? piece;
    public PieceDragSource source;
}

public sealed class PieceDragMoveEvent : GameEvent
{
    public Piece? Piece;
    public PieceDragSource Source;
}

public sealed class PieceDragDropEvent : GameEvent
{
    public Piece? Piece;
    public PieceDragSourceDef Source;
}

public sealed class PieceDragCancelEvent : GameEvent
{
    public PieceDragSource Source;
}

public sealed class PieceSelectedEvent(Piece? piece, PieceDragSource source, int tag) : GameEvent
{
    public Piece? Piece = piece;
    public PieceDragSource Source = source;
    public int Tag = tag;
}

public sealed class PieceDeselectedEvent : GameEvent
{
    public PieceDragSource Source;
    public PieceDeselectReason Reason;
}

/// <summary>Asks the source of that kind and tag to select the piece that it holds.</summary>
public sealed class SelectPieceInRegionEvent : GameEvent
{
    public PieceDragSource Source;
    public int Tag;
}

public sealed class DeselectAllPiecesEvent : GameEvent
{
    public PieceDeselectReason Reason;
}

/// <summary>Asks the selected source to fly its piece to a place in the world.</summary>
public sealed class MoveSelectedPieceToPositionEvent : GameEvent
{
    public Vector2 Position;
    public float Dt;
    public PieceDragSourceDef Source;
}

/// <summary>Switches the sources of the named kinds on or off; the others stay as they are.</summary>
public sealed class ToggleRegionsForPieceEvent : GameEvent
{
    /// <summary>All that lie below the board.</summary>
    public static readonly HashSet<PieceDragSource> SourcesBelowBoard =
        [PieceDragSource.Respawn, PieceDragSource.Storage, PieceDragSource.Helipad, PieceDragSource.Inventory];

    public bool Enabled;
    public HashSet<PieceDragSource> Sources = [];
    public bool Animated;
}

public sealed class RegionForPieceUpdatePiecePositionEvent : GameEvent;

public sealed class CreateNewPieceEvent : GameEvent
{
    public int Tag;
}
