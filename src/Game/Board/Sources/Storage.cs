namespace TavinWendle;

/// <summary>Keeps one piece for later. Putting a piece in is no move.</summary>
public partial class Storage : RegionForPiece
{
    private const float AlphaOfLabel = 0.5f;

    private SelectedPieceDef? m_selectedPieceDef;
    private Piece? m_currentlyDraggingPiece;

    [Doc("Says what the place is for while it is empty.")]
    public WorldText? Label { get; set; }

    /// <summary>The pieces put into it in this level.</summary>
    public int UsagesCount { get; set; }

    /// <summary>Fills it without a move of the player.</summary>
    public virtual void ForceSetPiece(PieceType type, int skin, bool inShop)
    {
        SetPiece(type, GetDefaultSpritePosition(), skin, inShop);
        DeselectPiece(PieceDeselectReason.AnotherRegionSelected);
        Label?.Host.Active = false;
        ScaleToMin(true);
    }

    /// <summary>A booster on offer cannot be kept, so the storage stays away meanwhile.</summary>
    public override void Toggle(bool enabled, bool animated)
    {
        if (!enabled || !IsBooster(m_gameboard?.Respawn?.GetContainedPiece()))
        {
            base.Toggle(enabled, animated);
        }
    }

    public override bool IsFreeForHighlight() => Host.IsActive && IsTouchEnabled;

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        base.OnTouchEnded(touchPosition);
        if (m_piece is null && InputController.Instance.InputEnabled && IsBelow(null, touchPosition))
        {
            TakeSelectedPiece();
        }
    }

    protected override float GetTextAlpha(WorldText text) => text == Label ? AlphaOfLabel : base.GetTextAlpha(text);

    protected override void UpdateDragScale(bool dragMode) => m_piece!.Host.Scale = new Vector3(dragMode ? SCALE_MAX : PieceScale);

    protected override void OnStarted()
    {
        base.OnStarted();
        m_dragSource = PieceDragSource.Storage;
        this.Hear<CleanStorageEvent>(OnCleanStorageEvent);
        this.Hear<PieceSelectedEvent>(OnPieceSelected);
        this.Hear<PieceDeselectedEvent>(OnPieceDeselected);
        this.Hear<PieceDragDropEvent>(OnPieceDragDrop);
        this.Hear<CommonBehaviourTouchMovedEvent>(OnTouchMovedAnywhere);
        this.Hear<PieceDragMoveEvent>(OnPieceDragMove);
        this.Hear<MoveMadeEvent>(OnMoveMade, ListnerPriority.Low);
        m_defaultScale = StorageSprite?.Scale ?? Vector3.One;
        Label?.Value = Translate("gameboard.btn.storage");
    }

    private void OnCleanStorageEvent(CleanStorageEvent e)
    {
        Label?.Host.Active = true;
        CleanObject();
    }

    private void OnPieceSelected(PieceSelectedEvent e) => m_selectedPieceDef = new SelectedPieceDef { Piece = e.Piece, Source = e.Source };

    private void OnPieceDeselected(PieceDeselectedEvent e)
    {
        // Whoever makes way for another booster has the same source, and that one is in hand by now.
        if (m_selectedPieceDef?.Source == e.Source && e.Reason != PieceDeselectReason.AnotherRegionSelected)
        {
            m_selectedPieceDef = null;
        }
    }

    private void OnPieceDragDrop(PieceDragDropEvent e)
    {
        if (CanDropPieceToStorage(e, ignoreOffset: false))
        {
            DropPieceToStorage(e);
            GameSoundManager.PlayInstallationFiguresEffect();
        }
        else if (IsTouchEnabled && IsBooster(e.Piece) && IsIntersectionWithStorage(e.Piece, ignoreOffset: false))
        {
            Refuse(e.Piece, e.Source.Id);
        }
        else if (e.Source.Id == PieceDragSource.Helipad)
        {
            ScaleToMin(false);
        }
        m_currentlyDraggingPiece = null;
        if (e.Source.Id == PieceDragSource.Storage)
        {
            ScaleToMin(false);
        }
    }

    private void OnPieceDragMove(PieceDragMoveEvent e) => m_currentlyDraggingPiece = IsBooster(e.Piece) ? null : e.Piece;

    private void OnMoveMade(MoveMadeEvent e)
    {
        m_isHelp = false;
        Jump();
    }
}
