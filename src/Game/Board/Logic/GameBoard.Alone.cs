namespace TavinWendle;

// Bombs and fires are counted by their views. A board without a view counts them itself.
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

    /// <summary>A piece that has burnt too long is ash.</summary>
    private void BurnPieces()
    {
        if (HasView || IsLevitationOnLastStep)
        {
            return;
        }
        foreach (CellPoint cell in m_souls.Keys.OfType<CellPoint>().ToArray())
        {
            if (GetSoulForCellPoint(cell)?.GetSoulForType<FireBuffSoul>() is { } fire && fire.UpdateBuff())
            {
                RemoveSoulFromPiece(cell, fire, false);
                SwapPieceAt(cell, PieceType.Ash);
            }
        }
    }
}
