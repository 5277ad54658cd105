namespace TavinWendle;

public enum TutorialCellAnimationTrigger
{
    Unknown = 0,
    ToSoft = 1,
    ToNormal = 2,
}

/// <summary>A mark on a cell. It pulses more softly while a piece is dragged.</summary>
public sealed class TutorialCell : Component
{
    private Animator? m_animator;

    [Doc("Its place inside the cell.")]
    public Vector2 Offset { get; set; }

    protected override void OnStarted()
    {
        m_animator = GetComponent<Animator>();
        this.Hear<PieceDragStartEvent>(OnPieceDragStart);
        this.Hear<PieceDragDropEvent>(OnPieceDragDrop);
    }

    private void OnPieceDragStart(PieceDragStartEvent e) => m_animator?.SetTrigger(nameof(TutorialCellAnimationTrigger.ToSoft));

    private void OnPieceDragDrop(PieceDragDropEvent e) => m_animator?.SetTrigger(nameof(TutorialCellAnimationTrigger.ToNormal));
}
