namespace TavinWendle;

/// <summary>The player was ahead of his next piece. It goes where he has tapped, as soon as it can.</summary>
internal sealed class TapAhead(UserInput input)
{
    private const float LongestWait = 1.5f;

    private (Vector3 Place, double WaitsSince, double MadeAt)? m_tap;

    public bool IsWaiting => m_tap is not null;

    /// <summary>It is also on a cell that takes a piece now, and not meant for one that still flies over.</summary>
    public bool IsOnOpenCell => m_tap is { } tap && IsMeant(tap.Place, isOpen: true)
        && (Board.GetPieceAtCell(input.FindCell(tap.Place)!.Value) == PieceType.Free || IsForOccupiedCells(Board.Respawn!.GetContainedPieceType()));

    private static GameBoard Board => GameManager.Instance.GameBoard;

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

    public bool IsMeant(Vector3 place, bool isOpen = false) =>
        input.FindCell(place) is { } cell && IsMeant(cell) && !(isOpen && Board.IsCellLocked(cell));

    /// <summary>The same while the next piece is not there yet. Lightning then strikes only what is in the way, never a piece of the player's.</summary>
    public bool IsMeantUnseen(Vector3 place) => input.FindCell(place) is { } cell && IsMeant(cell) && IsHarmless(cell);

    public static bool IsHarmless(CellPoint cell) => Board.GetPieceAtCell(cell) == PieceType.Free || LightingLogicBehaviour.IsInTheWay(Board, cell);

    public void Keep(Vector3 place) => m_tap = (place, Clock.Time, input.TouchedAt);

    public void Forget() => m_tap = null;

    /// <summary>Where it is, if this piece may go there. Then it was for that one, and waits for no other.</summary>
    public Vector2? TakeFor(Piece piece)
    {
        if (m_tap is not { Place: var place } || input.FindCell(place) is not { } cell || Board.GameBoardRenderer?.FindCellsFor(piece).Contains(cell) != true)
        {
            return null;
        }
        m_tap = null;
        return new Vector2(place.X, place.Y);
    }

    /// <summary>As long as the player has to wait, his tap doesn't grow old. After a speech he knows more, and taps anew.</summary>
    public void Hold()
    {
        if (m_tap is { } tap)
        {
            m_tap = UserInput.IsTapForBoard ? tap with { WaitsSince = Clock.Time } : null;
        }
    }

    public void Repeat()
    {
        if (m_tap is not { } tap)
        {
            return;
        }
        if (Clock.Time - tap.WaitsSince > LongestWait || !UserInput.IsTapForBoard
            || !IsMeant(tap.Place, isOpen: !UserInput.IsBoardClosed) || !input.WereChangesSeenAt(tap.MadeAt, input.FindCell(tap.Place))
            || (input.SelectedPieceDef is not null && !input.IsNextPieceSelected))
        {
            // Somebody speaks, something else stands there by now, or the player has taken up another piece: he did not mean that.
            m_tap = null;
        }
        else if ((UserInput.IsBoardClosed && !UserInput.IsBoardRefused) || !input.AreChangesSeen)
        {
            Hold();
        }
        else if (input.SelectedPieceDef is not null && Input.Touches.Count == 0)
        {
            m_tap = null;
            input.Repeat(tap.Place);
        }
        else if (input.GetComponent<GameBoardRenderer>() is { CurrentlyPlaingAnimationsCount: > 0 })
        {
            Hold();
        }
    }

    /// <summary>A present has come into the place of the piece that was meant, unless the player has tapped what only lightning is for.</summary>
    public void OnNextPiece(UpdateRespawnPieceEvent e)
    {
        if (e.PieceType != PieceType.None && m_tap is { } tap
            && !(IsForOccupiedCells(e.PieceType) && input.FindCell(tap.Place) is { } cell && Board.GetPieceAtCell(cell) != PieceType.Free && IsHarmless(cell)))
        {
            m_tap = null;
        }
    }

    private static bool IsForOccupiedCells(PieceType piece) =>
        PieceFactory.Instance.GetPieceAsPiece(piece) is { DropTarget: not PieceDropTarget.FreeCell };
}
