namespace TavinWendle;

/// <summary>A move or a record brings a piece for the stump.</summary>
internal static class NextPieceOffer
{
    /// <summary>
    /// The next-piece slot offers it from now on. While a piece floats there, or the player has already tapped a cell for the
    /// one that lies there, it comes right after that one. What John has lifted always goes first.
    /// </summary>
    public static void OfferNext(this GameBoard board, PieceType type, bool preserveQueue)
    {
        bool isTaken = board.IsLevitationOnLastStep || board.IsNextPieceAwaited() || board.Respawn is { IsPieceLifted: true };
        bool isLiftedWaiting = board.Respawn?.Sequence is [{ PieceSoul.IsMovedByJohn: true }, ..];
        if (!isTaken && !isLiftedWaiting)
        {
            EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent { PieceType = type, PreserveQueue = preserveQueue });
            return;
        }
        if (type != PieceType.None)
        {
            board.Respawn?.Sequence.Insert(isLiftedWaiting ? 1 : 0, new SequenceEntry { PieceType = type });
        }
        // What the mirror has copied may lie there, with the lifted piece behind it.
        if (!isTaken && board.Respawn?.GetContainedPiece() is null)
        {
            EventDispatcher.Instance.Raise(new UpdateRespawnPieceEvent());
        }
    }

    /// <summary>The player holds the piece of the slot, or it has its cell, and goes there as soon as it can, or flies there.</summary>
    public static bool IsNextPieceAwaited(this GameBoard board) => board.Respawn is { } next && next.GetContainedPiece() is not null
        && (next.IsHeld || next.IsMoveToPositionInProgress || EarlyTap.Waiting is TapInLevel { IsOnOpenCell: true } || board.GetComponent<UserInput>()?.IsPressingOpenCell == true);
}
