namespace TavinWendle;

// What the rules, the boosters and the animations tell the piece sources after a move.

public class SetNewPieceEvent : GameEvent
{
    public PieceType PieceType = PieceType.Free;

    /// <summary>The piece on offer goes back to the head of the queue.</summary>
    public bool PreserveQueue;
}

public sealed class UndoMoveEvent : GameEvent;

public sealed class SaveUndoMovePointEvent : GameEvent;
