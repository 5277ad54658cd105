namespace TavinWendle;

/// <summary>
/// A place from which the player moves pieces onto the board. It holds at most one and tells the board what the player
/// does with it; whether the piece may go there, the board decides.
/// </summary>
public partial class RegionForPiece : CommonBehaviour
{
    protected static readonly Vector3 DEFAULT_PIECE_POSITION = new(0, 0, -8);

    protected Piece? m_piece;
    protected PieceDragSource m_dragSource;
    protected GameBoard? m_gameboard;
    protected TouchArea? m_boxCollider;

    private IReadOnlyList<ParticleSystem> m_particles = [];
    private Vector3 m_startPiecePosition;

    [Doc("Tells several regions of one kind apart.")]
    public int Tag { get; set; }

    [Doc("Size of the piece in it.")]
    public float PieceScale { get; set; } = 1;

    [Doc("A tap selects the piece, the next one on a cell sends it there.")]
    public bool IsTapModeEnabled { get; set; }

    [Doc("How far a selected piece rises.")]
    public int OffsetOnSelect { get; set; }

    [Doc("Glows while the piece is selected.")]
    public SpriteRenderer? Shine { get; set; }

    public PieceDragSource DragSource => m_dragSource;

    public float GetPieceScale() => PieceScale;

    public Piece? GetContainedPiece() => m_piece;

    public PieceType GetContainedPieceType() => m_piece?.CurrentType ?? PieceType.None;

    public virtual Vector3 GetDefaultSpritePosition() => DEFAULT_PIECE_POSITION;

    /// <summary>The source can take or use a piece now, so a hint may point at it.</summary>
    public virtual bool IsFreeForHighlight() => false;

    /// <summary>Takes a piece of this type in place of the present one. It stands there as in the middle of a cell.</summary>
    public virtual void SetPiece(PieceType type, Vector3 position, int skin, bool inShop)
    {
        CleanObject();
        if (type == PieceType.None || PieceFactory.Instance.FastInstantiate(type, position, Host)?.GetComponent<Piece>() is not { } piece)
        {
            return;
        }
        m_piece = piece;
        piece.Host.LocalPosition += piece.GameBoardPositionOffset * PieceScale;
        piece.SetSkin(skin);
        piece.SetSortingOrder(inShop ? 1 : 0);
        UpdatePiecePosition();
        m_particles = piece.Host.FindAll<ParticleSystem>();
        piece.Host.Scale = new Vector3(PieceScale);
        if (m_isOff)
        {
            piece.Alpha = 0;
            EnablePartiles(false);
        }
    }

    /// <summary>Where the piece is now is its home.</summary>
    public virtual void UpdatePiecePosition()
    {
        if (m_piece is not null)
        {
            m_startPiecePosition = m_piece.Host.LocalPosition;
        }
    }

    public virtual void CleanObject()
    {
        if (m_piece is { } piece)
        {
            StopReturn();
            IsMoveToPositionInProgress = false;
            m_isPieceInHand = false;
            m_piece = null;
            m_particles = [];
            foreach (Renderer picture in piece.Host.FindAll<Renderer>(inactive: true))
            {
                Tweens.Kill(picture);
            }
            PieceFactory.Instance.FastDestroy(piece);
            DeselectPiece(PieceDeselectReason.Clean);
        }
    }

    /// <summary>Where a piece stands in it. Pieces have their zero at the foot.</summary>
    public Vector3 PlaceFor(Piece piece) => Host.Position + (piece.GameBoardPositionOffset * PieceScale);

    public void SetPieceSkin(int skin) => m_piece?.SetSkin(skin);

    /// <summary>Shows on the piece what belongs to it.</summary>
    public void SetPieceSoul(PieceSoul? soul)
    {
        if (m_piece is not null)
        {
            GameBoardRenderer.AddSoulRelatedGraphics(m_piece, soul);
        }
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_boxCollider = GetComponent<TouchArea>();
        m_gameboard = Scene.Find<GameBoard>();
        this.Hear<ResetDragSourcesEvent>(OnResetDragSourcesEvent);
        this.Hear<GameOverEvent>(OnGameOverEvent);
        this.Hear<RegionForPieceUpdatePiecePositionEvent>(OnUpdatePiecePositionEvent);
        this.Hear<ReviveEvent>(OnReviveEvent);
        this.Hear<PieceSelectedEvent>(OnPieceSelectedEvent);
        this.Hear<MoveSelectedPieceToPositionEvent>(OnMoveSelectedPieceToPositionEvent);
        this.Hear<SelectPieceInRegionEvent>(OnSelectPieceInRegionEvent);
        this.Hear<DeselectAllPiecesEvent>(OnDeselectAllPiecesEvent);
        this.Hear<ToggleRegionsForPieceEvent>(OnToggleRegionsForPieceEvent);
        this.Hear<StartPieceLevitation>(OnStartPieceLevitation);
        this.Hear<EndPieceLevitation>(OnEndPieceLevitation);
        if (m_piece is null)
        {
            ResetState(true);
        }
        HideShine(false);
    }

    protected override void OnFrame()
    {
        // What hangs on the piece fades with it.
        if (m_piece is { Renderer: not null } piece)
        {
            piece.Color = piece.Color;
        }
        EndLostTouch();
    }

    protected virtual void OnGameOverEvent(GameOverEvent e) => m_isTouchEnabled = false;

    protected virtual void OnStartPieceLevitation(StartPieceLevitation e)
    {
    }

    protected virtual void OnEndPieceLevitation(EndPieceLevitation e)
    {
    }

    private void OnReviveEvent(ReviveEvent e) => m_isTouchEnabled = true;

    /// <summary>A piece that is not at home now keeps the home that it has.</summary>
    private void OnUpdatePiecePositionEvent(RegionForPieceUpdatePiecePositionEvent e)
    {
        if (!m_isPieceSelected && !m_isPieceInHand && !m_isReturnToPositionInProgress && !m_isMoveToPositionInProgress)
        {
            UpdatePiecePosition();
        }
    }
}
