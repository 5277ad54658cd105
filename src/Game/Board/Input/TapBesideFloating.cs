namespace TavinWendle;

/// <summary>
/// A tap on a free cell beside a floating piece may mean this one or the next. Until the player has read a few times how each is
/// moved, he is told before anything is spent. A second tap there means the next piece.
/// </summary>
internal sealed class TapBesideFloating(GameBoard board)
{
    private (int Step, CellPoint Cell)? m_asked;

    public bool IsAsked(Respawn floating, CellPoint cell)
    {
        (int Step, CellPoint Cell) tap = (board.CurrentStep, cell);
        if (m_asked == tap || HintHabits.IsKnown(nameof(TapBesideFloating)) || !floating.CouldMoveTo(cell))
        {
            return false;
        }
        m_asked = tap;
        HintHabits.Practise(nameof(TapBesideFloating));
        EventDispatcher.Instance.Raise(new FloatingPieceAskedEvent { Point = cell });
        return true;
    }
}
