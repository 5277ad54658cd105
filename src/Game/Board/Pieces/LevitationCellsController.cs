namespace TavinWendle;

/// <summary>
/// Lets the cells glow to which a tap moves a floating piece, and shows a shadow of it there. While it is dragged, all cells
/// glow on which it may be put down. A lesson may leave only some of them open.
/// </summary>
public sealed class LevitationCellsController
{
    private const float Depth = -4;
    private const float AlphaOfShadow = 0.45f;
    private const float SecondsToShowShadow = 0.25f;

    private readonly GameBoardRenderer m_gameBoardRenderer;
    private readonly Dictionary<CellPoint, SceneObject?> m_levitationCells = [];
    private List<CellPoint> m_open = [];

    public LevitationCellsController(GameBoardRenderer gameBoardRenderer)
    {
        m_gameBoardRenderer = gameBoardRenderer;
        EventDispatcher.Instance.AddListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.AddListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.AddListener<LevitatePieceEvent>(OnLevitate, ListnerPriority.Low);
        EventDispatcher.Instance.AddListener<PieceDragStartEvent>(OnDragStart);
        EventDispatcher.Instance.AddListener<PieceDragDropEvent>(OnDragDrop, ListnerPriority.Low);
        EventDispatcher.Instance.AddListener<PieceDragCancelEvent>(OnDragCancel);
    }

    public void OnDestroy()
    {
        EventDispatcher.Instance.RemoveListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.RemoveListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.RemoveListener<LevitatePieceEvent>(OnLevitate, ListnerPriority.Low);
        EventDispatcher.Instance.RemoveListener<PieceDragStartEvent>(OnDragStart);
        EventDispatcher.Instance.RemoveListener<PieceDragDropEvent>(OnDragDrop, ListnerPriority.Low);
        EventDispatcher.Instance.RemoveListener<PieceDragCancelEvent>(OnDragCancel);
    }

    public void HighlightLevitationCell(CellPoint point)
    {
        if (!m_levitationCells.ContainsKey(point))
        {
            Vector3 place = new(m_gameBoardRenderer.GetCellWorldPositionInUnits(point), Depth);
            SceneObject? rune = ParticleFactory.Instance.Play(ParticleNames.Rune, place, autoDestroy: false);
            ShadowOf(rune)?.Alpha = 0;
            m_levitationCells.Add(point, rune);
        }
    }

    public void ClearLevitationCell(CellPoint point)
    {
        if (m_levitationCells.Remove(point, out SceneObject? rune) && rune.Exists())
        {
            Tweens.Kill(ShadowOf(rune)!);
            Pool.GiveBack(rune);
        }
    }

    public void ClearAllLevitationCells()
    {
        foreach (CellPoint point in m_levitationCells.Keys.ToArray())
        {
            ClearLevitationCell(point);
        }
    }

    private static SpriteRenderer? ShadowOf(SceneObject? rune) => rune?.Find<SpriteLoader>()?.GetComponent<SpriteRenderer>();

    private void OnLevitate(LevitatePieceEvent e)
    {
        ShowOnlyDrawing();
        Piece piece = PieceFactory.Instance.GetPieceAsPiece(e.PieceType)!;
        string picture = piece.Skins.ElementAtOrDefault(e.PieceSkin) ?? Piece.GetTextureOfType(e.PieceType);
        foreach (SceneObject? rune in m_levitationCells.Values)
        {
            if (ShadowOf(rune) is { } shadow)
            {
                shadow.GetComponent<SpriteLoader>()!.TexturePath = picture;
                shadow.Zoom = piece.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
                shadow.Host.LocalPosition = piece.GameBoardPositionOffset;
                shadow.FadeTo(AlphaOfShadow, SecondsToShowShadow);
            }
        }
    }

    private void ShowOnlyDrawing()
    {
        foreach (CellPoint cell in m_open)
        {
            if (m_gameBoardRenderer.CurrentGameBoard.Respawn?.IsDrawnTo(cell) == true)
            {
                HighlightLevitationCell(cell);
            }
            else
            {
                ClearLevitationCell(cell);
            }
        }
    }

    private void OnDragStart(PieceDragStartEvent e)
    {
        if (e.source == PieceDragSource.RespawnLevitation)
        {
            m_open.ForEach(HighlightLevitationCell);
        }
    }

    private void OnDragDrop(PieceDragDropEvent e) => ShowOnlyDrawing();

    private void OnDragCancel(PieceDragCancelEvent e) => ShowOnlyDrawing();

    private void OnClearAll(ClearAllLevitationCellsEvent e)
    {
        m_open = [];
        ClearAllLevitationCells();
    }

    /// <summary>The piece doesn't float yet; what glows shows when it does.</summary>
    private void OnHighlight(HighlightLevitationCellsEvent e) =>
        m_open = e.Cells.FindAll(cell => !m_gameBoardRenderer.CurrentGameBoard.IsCellLocked(cell));
}
