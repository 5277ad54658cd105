namespace TavinWendle;

// What a step can wait for, besides the next move.
public abstract partial class TutorialGeneric
{
    private IDisposable? m_stepEnd;
    private IDisposable? m_piece;
    private bool m_isStepEndHeardOnce;
    private PieceType m_pieceWaitedFor;
    private Action? m_onPiece;
    private IDisposable? m_stored;
    private Action? m_onStored;

    /// <summary>What a step has waited for lies in the next-piece slot.</summary>
    private bool IsAwaitedPieceNext => m_pieceWaitedFor != PieceType.None && m_piece is null && IsNextPiece(m_pieceWaitedFor);

    /// <summary>
    /// The end of the next logic step moves the lesson on. A move then counts twice: by itself, and by its end.
    /// </summary>
    protected void WaitForStepEnd(bool once = true)
    {
        m_isStepEndHeardOnce = once;
        m_stepEnd ??= Hear<LogicStepFinalEvent>(OnLogicStepFinalEventEvent);
    }

    protected void StopWaitingForStepEnd()
    {
        m_stepEnd?.Dispose();
        m_stepEnd = null;
    }

    /// <summary>
    /// Calls back when the next-piece slot offers this piece, as from an opened box. It may come by way of the queue, because a piece that
    /// the player has already sent to a cell goes first.
    /// </summary>
    protected void WaitForPiece(PieceType type, Action then)
    {
        m_pieceWaitedFor = type;
        m_onPiece = then;
        m_piece ??= Hear<UpdateRespawnPieceEvent>(OnUpdateRespawnPieceEvent);
    }

    /// <summary>Calls back once, when a piece has been put into the basket. That is no move.</summary>
    protected void WaitForStoredPiece(Action then)
    {
        m_onStored = then;
        m_stored ??= Hear<PiecePlacedToStorageEvent>(OnPiecePlacedToStorageEvent, ListnerPriority.Low);
    }

    private void StopWaiting()
    {
        StopWaitingForStepEnd();
        m_stored?.Dispose();
        m_stored = null;
        m_piece?.Dispose();
        m_piece = null;
    }

    private void OnLogicStepFinalEventEvent(LogicStepFinalEvent e)
    {
        if (m_isStepEndHeardOnce)
        {
            StopWaitingForStepEnd();
        }
        NextStep();
    }

    private void OnUpdateRespawnPieceEvent(UpdateRespawnPieceEvent e)
    {
        if (IsNextPiece(m_pieceWaitedFor))
        {
            m_piece?.Dispose();
            m_piece = null;
            m_onPiece?.Invoke();
        }
    }

    private void OnPiecePlacedToStorageEvent(PiecePlacedToStorageEvent e)
    {
        m_stored?.Dispose();
        m_stored = null;
        m_onStored?.Invoke();
    }
}
