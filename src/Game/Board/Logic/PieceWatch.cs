namespace TavinWendle;

/// <summary>
/// What some pieces carry goes on by itself: bombs count down and wait for what defuses them, fires burn, and cargo looks
/// for another carrier when its own can no longer merge.
/// </summary>
internal sealed class PieceWatch(GameBoard board)
{
    private readonly List<PieceWithCargoSoul> m_homeless = [];
    private IDisposable? m_waitForCargo;

    /// <summary>Bombs and fires count a move when they are looked at, so none may go by unseen.</summary>
    public void Look()
    {
        FindOnPieces<TimeBombBuffSoul>().ForEach(static found => found.Soul.UpdateBuff());
        FindOnPieces<FireBuffSoul>().ForEach(static found => found.Soul.UpdateBuff());
    }

    public void CountForBombs(PieceBuildedEvent e)
    {
        bool wasCarried = e.PieceDragSource is PieceDragSource.Storage or PieceDragSource.Respawn && e.PieceSoul?.IsMovedByJohn == true;
        if (wasCarried)
        {
            return;
        }
        foreach ((_, TimeBombBuffSoul bomb) in FindOnPieces<TimeBombBuffSoul>())
        {
            if (bomb.TargetPieceType == e.PieceType)
            {
                bomb.CurrentAmountToDefuse++;
            }
        }
    }

    /// <summary>A move is over, and nothing floats.</summary>
    public void AfterMove()
    {
        FindBlockedCargo();
        BurnPieces();
        Look();
    }

    /// <summary>The player has seen the move: cargo may fly.</summary>
    public void MoveCargo()
    {
        foreach ((CellPoint cell, PieceWithCargoSoul cargo) in FindOnPieces<PieceWithCargoSoul>())
        {
            if (cargo.IsNeedToFly)
            {
                cargo.IsNeedToFly = false;
                TryMove(cell, cargo);
            }
        }
        foreach (PieceWithCargoSoul cargo in m_homeless.ToArray())
        {
            if (CargoFlight.ChooseCarrier(board, cargo.LastPieceType) is { } carrier)
            {
                m_homeless.Remove(cargo);
                board.AddSoulToPiece(carrier, cargo.Clone(), true);
            }
        }
        m_waitForCargo?.Dispose();
        m_waitForCargo = null;
    }

    /// <summary>The cell is about to go. Without a carrier the cargo waits until there is one.</summary>
    public void SaveCargoOf(CellPoint cell)
    {
        if (board.GetSoulForCellPoint(cell)?.GetSoulForType<PieceWithCargoSoul>() is { } cargo)
        {
            cargo.LastPieceType = board.GetPieceAtCell(cell);
            if (!TryMove(cell, cargo))
            {
                m_homeless.Add(cargo);
            }
        }
    }

    private bool TryMove(CellPoint cell, PieceWithCargoSoul cargo)
    {
        if (CargoFlight.ChooseCarrier(board, cargo.LastPieceType) is not { } carrier)
        {
            return false;
        }
        CargoFlight.Move(board, cell, carrier);
        board.GameBoardRenderer?.FlyCargo(cell, carrier);
        return true;
    }

    private void FindBlockedCargo()
    {
        foreach ((CellPoint cell, PieceWithCargoSoul cargo) in FindOnPieces<PieceWithCargoSoul>())
        {
            cargo.LastPieceType = board.GetPieceAtCell(cell);
            cargo.IsNeedToFly = CargoFlight.IsBlocked(board, cell);
            if (cargo.IsNeedToFly)
            {
                m_waitForCargo ??= board.HoldInput();
            }
        }
    }

    /// <summary>A piece that has burnt too long is ash.</summary>
    private void BurnPieces()
    {
        foreach ((CellPoint cell, FireBuffSoul fire) in FindOnPieces<FireBuffSoul>())
        {
            if (fire.UpdateBuff())
            {
                board.RemoveSoulFromPiece(cell, fire, true);
                board.SwapPieceAt(cell, PieceType.Ash);
                GameSoundManager.PlayInstallationFiguresEffect();
            }
        }
    }

    private List<(CellPoint Cell, T Soul)> FindOnPieces<T>() where T : PieceSoul
    {
        List<(CellPoint, T)> found = [];
        foreach ((object key, PieceSoul entry) in board.Souls)
        {
            if (key is CellPoint cell && entry.GetSoulForType<T>() is { } soul)
            {
                found.Add((cell, soul));
            }
        }
        return found;
    }
}
