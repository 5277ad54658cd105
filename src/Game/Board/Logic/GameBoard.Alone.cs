namespace TavinWendle;

// Bombs, fires and cargo are watched by their views. A board without a view watches them itself.
public partial class GameBoard
{
    private bool HasView => GameBoardRenderer is not null;

    private void CountForBombs(PieceBuildedEvent e)
    {
        bool wasCarried = e.PieceDragSource is PieceDragSource.Storage or PieceDragSource.Respawn && e.PieceSoul?.IsMovedByJohn == true;
        if (HasView || wasCarried)
        {
            return;
        }
        foreach (PieceSoul soul in m_souls.Values)
        {
            if (soul.GetSoulForType<TimeBombBuffSoul>() is { } bomb && bomb.TargetPieceType == e.PieceType)
            {
                bomb.CurrentAmountToDefuse++;
            }
        }
    }

    /// <summary>Bombs and fires count the moves from when they are first looked at.</summary>
    private void LookAtPieces()
    {
        if (!HasView)
        {
            FindOnPieces<TimeBombBuffSoul>().ForEach(static found => _ = found.Soul.RemainMoves);
            FindOnPieces<FireBuffSoul>().ForEach(static found => _ = found.Soul.RemainMoves);
        }
    }

    private void WatchPieces()
    {
        if (!HasView && !IsLevitationOnLastStep)
        {
            FindBlockedCargo();
            BurnPieces();
        }
    }

    /// <summary>The move and all that follows from it has been played.</summary>
    private void ComeToRest()
    {
        if (!HasView)
        {
            MoveCargo();
            EventDispatcher.Instance.Raise(new GameboardAnimationsCompletedEvent());
        }
    }

    /// <summary>A piece that has burnt too long is ash.</summary>
    private void BurnPieces()
    {
        foreach ((CellPoint cell, FireBuffSoul fire) in FindOnPieces<FireBuffSoul>())
        {
            if (fire.UpdateBuff())
            {
                RemoveSoulFromPiece(cell, fire, false);
                SwapPieceAt(cell, PieceType.Ash);
            }
        }
    }

    private void FindBlockedCargo()
    {
        foreach ((CellPoint cell, PieceWithCargoSoul cargo) in FindOnPieces<PieceWithCargoSoul>())
        {
            cargo.LastPieceType = GetPieceAtCell(cell);
            cargo.IsNeedToFly = CargoFlight.IsBlocked(this, cell);
        }
    }

    private void MoveCargo()
    {
        foreach ((CellPoint cell, PieceWithCargoSoul cargo) in FindOnPieces<PieceWithCargoSoul>())
        {
            if (cargo.IsNeedToFly && CargoFlight.ChooseCarrier(this, cargo.LastPieceType) is { } carrier)
            {
                cargo.IsNeedToFly = false;
                CargoFlight.Move(this, cell, carrier);
            }
        }
    }

    private List<(CellPoint Cell, T Soul)> FindOnPieces<T>() where T : PieceSoul
    {
        List<(CellPoint, T)> found = [];
        foreach ((object key, PieceSoul entry) in m_souls)
        {
            if (key is CellPoint cell && entry.GetSoulForType<T>() is { } soul)
            {
                found.Add((cell, soul));
            }
        }
        return found;
    }
}
