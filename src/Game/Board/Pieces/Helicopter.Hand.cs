namespace TavinWendle;

// He hangs from the hand as long as the player deals with him.
public sealed partial class Helicopter
{
    protected override void OnEnabled()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.AddListener<PieceDragStartEvent>(OnPieceDragStart);
        events.AddListener<PieceDragDropEvent>(OnPieceDragDrop);
        events.AddListener<PieceDragCancelEvent>(OnPieceDragCancel);
        events.AddListener<PieceSelectedEvent>(OnPieceSelected);
        events.AddListener<PieceDeselectedEvent>(OnPieceDeselected);
    }

    protected override void OnDisabled()
    {
        EventDispatcher events = EventDispatcher.Instance;
        events.RemoveListener<PieceDragStartEvent>(OnPieceDragStart);
        events.RemoveListener<PieceDragDropEvent>(OnPieceDragDrop);
        events.RemoveListener<PieceDragCancelEvent>(OnPieceDragCancel);
        events.RemoveListener<PieceSelectedEvent>(OnPieceSelected);
        events.RemoveListener<PieceDeselectedEvent>(OnPieceDeselected);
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
