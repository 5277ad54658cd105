namespace TavinWendle;

/// <summary>A place from which the player moves pieces onto the board. It holds at most one.</summary>
public partial class RegionForPiece : CommonBehaviour
{
    protected static readonly Vector3 DEFAULT_PIECE_POSITION = new(0, 0, -8);

    protected Piece? m_piece;
    protected PieceDragSource m_dragSource;
    protected bool m_isTouchEnabled = true;
    protected bool m_isDragInProgress;
    protected bool m_isNeedToSelectPieceAfterReset;
    protected bool m_isReturnToPositionInProgress;

    [Doc("Tells several regions of one kind apart.")]
    public int Tag { get; set; }

    [Doc("Size of the piece in it.")]
    public float PieceScale { get; set; } = 1;

    public PieceDragSource DragSource => m_dragSource;
    public bool IsMoveToPositionInProgress { get; set; }

    public Piece? GetContainedPiece() => m_piece;

    public PieceType GetContainedPieceType() => m_piece?.CurrentType ?? PieceType.None;

    /// <summary>Takes a piece of this type in place of the present one.</summary>
    public virtual void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        CleanObject();
        if (type != PieceType.None)
        {
            m_piece = PieceFactory.Instance.GetPieceAsPiece(type);
        }
    }

    public virtual void CleanObject() => m_piece = null;

    public virtual void SelectPiece()
    {
    }

    public virtual void DeselectPiece(PieceDeselectReason reason)
    {
    }

    public virtual void Toggle(bool enabled, bool animated) => m_isTouchEnabled = enabled;

    public virtual void ResetState(bool animated) => m_isNeedToSelectPieceAfterReset = false;

    public virtual void ShowShine()
    {
    }

    public virtual void HideShine(bool animated)
    {
    }

    public void UpdateSortingLayer(bool dragMode)
    {
    }

    public void SetPieceSkin(int skin)
    {
    }

    public void ShowArrow()
    {
    }

    public void HideArrow()
    {
    }
}
