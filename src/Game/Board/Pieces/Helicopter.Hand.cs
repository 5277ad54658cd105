namespace TavinWendle;

// He hangs from the hand as long as the player deals with him.
public sealed partial class Helicopter
{
    protected override void OnEnabled()
    {
        this.HearWhileOn<PieceDragStartEvent>(OnPieceDragStart);
        this.HearWhileOn<PieceDragDropEvent>(OnPieceDragDrop);
        this.HearWhileOn<PieceDragCancelEvent>(OnPieceDragCancel);
        this.HearWhileOn<PieceSelectedEvent>(OnPieceSelected);
        this.HearWhileOn<PieceDeselectedEvent>(OnPieceDeselected);
    }

    private void OnPieceDragStart(PieceDragStartEvent e)
    {
        if (e.piece?.Host == Host)
        {
            SetState(HelicopterState.Hand);
            m_isDragInProgress = true;
        }
        else if (m_state == HelicopterState.Hand)
        {
            SetState(HelicopterState.Active);
        }
    }

    private void OnPieceDragDrop(PieceDragDropEvent e) => m_isDragInProgress &= e.Piece?.Host != Host;

    private void OnPieceDragCancel(PieceDragCancelEvent e) => m_isDragInProgress = false;

    private void OnPieceSelected(PieceSelectedEvent e)
    {
        if (e.Source == PieceDragSource.Helipad && m_state == HelicopterState.Sleep)
        {
            SetState(HelicopterState.Hand);
        }
    }

    private void OnPieceDeselected(PieceDeselectedEvent e)
    {
        bool isPutAway = e.Reason == PieceDeselectReason.DeselectAll && !m_isDragInProgress;
        if (m_state == HelicopterState.Hand
            && (isPutAway || (e.Source == PieceDragSource.Helipad && e.Reason == PieceDeselectReason.AnotherRegionSelected)))
        {
            SetState(HelicopterState.Active);
        }
    }
}
