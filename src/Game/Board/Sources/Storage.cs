namespace TavinWendle;

/// <summary>Keeps one piece for later.</summary>
public partial class Storage : RegionForPiece
{
    /// <summary>The pieces put into it in this level.</summary>
    public int UsagesCount { get; set; }

    public virtual void ForceSetPiece(PieceType type, int skin, bool inShop)
    {
        SetPiece(type, DEFAULT_PIECE_POSITION, skin, inShop);
        DeselectPiece(PieceDeselectReason.AnotherRegionSelected);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_dragSource = PieceDragSource.Storage;
        EventDispatcher.Instance.AddListener<CleanStorageEvent>(OnCleanStorageEvent);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        EventDispatcher.Instance.RemoveListener<CleanStorageEvent>(OnCleanStorageEvent);
    }

    private void OnCleanStorageEvent(CleanStorageEvent e) => CleanObject();
}
