namespace TavinWendle;

/// <summary>
/// Lets the cells glow to which a tap moves a floating piece, and shows on which it makes the most. While it is dragged, all cells
/// glow on which it may be put down. A lesson may leave only some of them open. Where nothing draws it, it lies on its cell.
/// </summary>
public sealed class LevitationCellsController
{
    private const float Depth = -4;
    private const float AlphaOfShadow = 0.45f;
    private const float SecondsToShowShadow = 0.25f;

    private readonly GameBoardRenderer m_gameBoardRenderer;
    private readonly Dictionary<CellPoint, SceneObject?> m_levitationCells = [];
    private List<CellPoint> m_open = [];
    private CellPoint? m_liesOn;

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
            rune?.SetParent(m_gameBoardRenderer.Host, keepPlace: true);
            ShadowOf(rune)?.Alpha = 0;
            ArrowOf(rune)?.Active = false;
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

    private static SceneObject? ArrowOf(SceneObject? rune) => rune?.Find("arrow");

    private void OnLevitate(LevitatePieceEvent e)
    {
        ShowOnlyDrawing();
        if (m_gameBoardRenderer.CurrentGameBoard.Respawn?.DrawingCells is [var best, ..])
        {
            ShowWay(e, best);
        }
        else
        {
            m_liesOn = e.Point;
            m_gameBoardRenderer.AddFilledCell(e.Point, animated: false);
        }
    }

    private void ShowWay(LevitatePieceEvent e, CellPoint best)
    {
        if (m_levitationCells.GetValueOrDefault(best) is not { } rune)
        {
            return;
        }
        Piece piece = PieceFactory.Instance.GetPieceAsPiece(e.PieceType)!;
        string picture = piece.Skins.ElementAtOrDefault(e.PieceSkin) ?? Piece.GetTextureOfType(e.PieceType);
        if (ShadowOf(rune) is { } shadow)
        {
            shadow.GetComponent<SpriteLoader>()!.TexturePath = picture;
            shadow.Zoom = piece.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
            shadow.Host.LocalPosition = piece.GameBoardPositionOffset;
            shadow.FadeTo(AlphaOfShadow, SecondsToShowShadow);
        }
        // A lesson that sends it away shows the way itself.
        if (ArrowOf(rune) is { } arrow && !m_gameBoardRenderer.CurrentGameBoard.IsCellLocked(e.Point))
        {
            Vector2 way = new(best.x - e.Point.x, best.y - e.Point.y);
            arrow.LocalPosition = new Vector3(-way * m_gameBoardRenderer.CurrentGameBoardSettings.SizeOfOneCell / 2, arrow.LocalPosition.Z);
            arrow.Rotation = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(-way.X, way.Y)));
            arrow.Active = true;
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
            FillGround(isFilled: false);
        }
    }

    private void OnDragDrop(PieceDragDropEvent e) => EndDrag();

    private void OnDragCancel(PieceDragCancelEvent e) => EndDrag();

    private void EndDrag()
    {
        ShowOnlyDrawing();
        FillGround(isFilled: true);
    }

    /// <summary>Below a piece the ground is bright.</summary>
    private void FillGround(bool isFilled)
    {
        if (m_liesOn is not { } cell)
        {
            return;
        }
        if (isFilled)
        {
            m_gameBoardRenderer.AddFilledCell(cell, animated: true);
        }
        else
        {
            m_gameBoardRenderer.RemoveFilledCell(cell, animated: true);
        }
    }

    private void OnClearAll(ClearAllLevitationCellsEvent e)
    {
        if (m_liesOn != e.Landing)
        {
            FillGround(isFilled: false);
        }
        m_liesOn = null;
        m_open = [];
        ClearAllLevitationCells();
    }

    /// <summary>The piece doesn't float yet; what glows shows when it does.</summary>
    private void OnHighlight(HighlightLevitationCellsEvent e) =>
        m_open = e.Cells.FindAll(cell => !m_gameBoardRenderer.CurrentGameBoard.IsCellLocked(cell));
}
