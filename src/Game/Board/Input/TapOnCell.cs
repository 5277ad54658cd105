namespace TavinWendle;

/// <summary>An early tap on a cell: the next piece goes there as soon as it can, and a full chest opens.</summary>
internal sealed class TapOnCell(UserInput input, CellPoint cell) : EarlyTap
{
    private readonly double m_madeAt = input.TouchedAt;
    private readonly int m_move = Board.CurrentStep;

    public CellPoint Cell => cell;

    /// <summary>The cell takes the piece that lies ready, and wasn't tapped for a piece that still flies over.</summary>
    public bool IsOnOpenCell => IsStillMeant && !Board.IsCellLocked(cell)
        && (Board.GetPieceAtCell(cell) == PieceType.Free || IsForOccupiedCells(Board.Respawn!.GetContainedPieceType()));

    private static GameBoard Board => GameManager.Instance.GameBoard;

    /// <summary>The cell can still be meant, and no piece has come down there since.</summary>
    private bool IsStillMeant => IsMeant(cell) && (m_move == Board.CurrentStep || cell != Board.LogicProcessor.CurrentStepDef.Point);

    /// <summary>
    /// A free cell can be meant for any piece, an occupied one for those that need something there, such as lightning. Where the last
    /// piece was just laid, the player has only tapped twice.
    /// </summary>
    public static bool IsMeant(CellPoint cell) => Board.GetPieceAtCell(cell) switch
    {
        PieceType.Free => true,
        PieceType.Wall => false,
        _ => cell != Board.LogicProcessor.CurrentStepDef.Point && Board.Respawn is { } next && IsForOccupiedCells(next.ComingPieceType),
    };

    /// <summary>Lightning that the player has not seen yet strikes only what is in the way, never a piece of his.</summary>
    public static bool IsHarmless(CellPoint cell) => Board.GetPieceAtCell(cell) == PieceType.Free || LightingLogicBehaviour.IsInTheWay(Board, cell);

    /// <summary>A present has come into the place of the piece that was meant, unless the player has tapped what only lightning is for.</summary>
    public bool IsFor(PieceType present) => IsForOccupiedCells(present) && Board.GetPieceAtCell(cell) != PieceType.Free && IsHarmless(cell);

    protected override TapAnswer Answer()
    {
        if (!UserInput.IsTapForBoard)
        {
            // After a speech the player knows more, and taps anew.
            return TapAnswer.Taken;
        }
        if (UserInput.IsTapToWait)
        {
            return TapAnswer.Wait;
        }
        if (Board.IsOpenChest(cell))
        {
            if (input.IsAnythingShown)
            {
                return TapAnswer.Wait;
            }
            EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
            return TapAnswer.Taken;
        }
        if (!IsStillMeant || (!UserInput.IsBoardClosed && Board.IsCellLocked(cell)) || !input.WereChangesSeenAt(m_madeAt, cell) || input.IsOtherPieceSelected)
        {
            // Something else stands there by now, or he has taken up another piece.
            return TapAnswer.Taken;
        }
        if (input.IsNextPieceToWait)
        {
            return TapAnswer.Wait;
        }
        if (input.SelectedPieceDef is not null && Input.Touches.Count == 0)
        {
            input.Tap(cell);
            return TapAnswer.Taken;
        }
        return input.IsAnythingShown ? TapAnswer.Wait : TapAnswer.NotYet;
    }

    private static bool IsForOccupiedCells(PieceType piece) =>
        PieceFactory.Instance.GetPieceAsPiece(piece) is { DropTarget: not PieceDropTarget.FreeCell };
}
