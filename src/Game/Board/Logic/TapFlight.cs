namespace TavinWendle;

/// <summary>A tapped cell is far from the piece: it flies there, and is placed when it lands. Nothing else can be done meanwhile.</summary>
internal sealed class TapFlight(GameBoard board, Piece piece, PieceDragSourceDef source, CellPoint cell)
{
    private const float UnitsPerSecondAfterTap = 2000;
    private const float UnitsPerSecondByItself = 900;

    private readonly int m_move = board.CurrentStep;
    private Vector3? m_keptTap;
    private bool m_hasLanded;

    public void Begin(bool isTriggeredByUser)
    {
        float seconds = 0;
        Vector2 target = default;
        if (board.GameBoardRenderer is { } view)
        {
            Vector3 offset = piece.GameBoardPositionOffset;
            target = view.GetCellWorldPositionInUnits(cell) + new Vector2(offset.X, offset.Y);
            Vector3 from = piece.Host.Position;
            seconds = Vector2.Distance(new Vector2(from.X, from.Y), target) / (isTriggeredByUser ? UnitsPerSecondAfterTap : UnitsPerSecondByItself);
        }
        EventDispatcher.Instance.Raise(new MoveSelectedPieceToPositionEvent { Position = target, Dt = seconds, Source = source });
        IDisposable held = board.HoldInput();
        Tweens.After(seconds, () =>
        {
            held.Dispose();
            m_hasLanded = true;
            if (board.Exists())
            {
                AnalyticsEvents.TapAmount += isTriggeredByUser ? 1 : 0;
                Land();
            }
        });
    }

    /// <summary>
    /// The player is ahead of the piece. A second tap on its own cell means the same piece, not the next, and one on another piece is for
    /// what he sees already. False if it has landed.
    /// </summary>
    public bool KeepTap(CellPoint tapped, Vector3 place)
    {
        if (!m_hasLanded && tapped != cell && TapAhead.IsHarmless(tapped))
        {
            m_keptTap = place;
        }
        return !m_hasLanded;
    }

    /// <summary>The player has already said where the piece after this one goes.</summary>
    public bool IsTapKept => m_keptTap is not null && m_move == board.CurrentStep;

    private void Land()
    {
        board.PlacePiece(piece, source, cell);
        if (m_keptTap is { } tap)
        {
            board.GetComponent<UserInput>()?.CarryOut(tap);
        }
    }
}
