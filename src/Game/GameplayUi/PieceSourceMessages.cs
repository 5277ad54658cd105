namespace TavinWendle;

// What the rules, the boosters and the animations tell the piece sources after a move.

/// <summary>Sends a selected piece home, with a shake unless told otherwise.</summary>
public sealed class ResetDragSourcesEvent : GameEvent
{
    public PieceDragSource source;
    public bool IsShakeAllowed = true;
}

public sealed class CleanStorageEvent : GameEvent;

public class SetNewPieceEvent : GameEvent
{
    public PieceType PieceType = PieceType.Free;

    /// <summary>The piece on offer goes back to the head of the queue.</summary>
    public bool PreserveQueue;
}

/// <summary>Gives the next-piece slot this piece, or with no type the next one of its queue.</summary>
public sealed class UpdateRespawnPieceEvent : SetNewPieceEvent
{
    public UpdateRespawnPieceEvent() => PieceType = PieceType.None;

    public PieceType[,]? Matrix;
    public CellModifierType[,]? ModifiersMatrix;
    public Dictionary<object, PieceSoul>? Souls;
    public bool IsHelipadUsed;
}

public sealed class UndoMoveEvent : GameEvent;

public sealed class SaveUndoMovePointEvent : GameEvent;
