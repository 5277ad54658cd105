namespace TavinWendle;

/// <summary>
/// Lets the cells glow on which a floating piece may be put down, and shows a shadow of it there: a tap moves this piece, not
/// the next one. A lesson may leave only some of them open.
/// </summary>
public sealed class LevitationCellsController
{
    private const float Depth = -4;
    private const float AlphaOfShadow = 0.45f;
    private const float SecondsToShowShadow = 0.25f;

    private readonly GameBoardRenderer m_gameBoardRenderer;
    private readonly Dictionary<CellPoint, SceneObject?> m_levitationCells = [];

    public LevitationCellsController(GameBoardRenderer gameBoardRenderer)
    {
        m_gameBoardRenderer = gameBoardRenderer;
        EventDispatcher.Instance.AddListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.AddListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.AddListener<LevitatePieceEvent>(OnLevitate);
    }

    public void OnDestroy()
    {
        EventDispatcher.Instance.RemoveListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.RemoveListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.RemoveListener<LevitatePieceEvent>(OnLevitate);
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
        Piece piece = PieceFactory.Instance.GetPieceAsPiece(e.PieceType)!;
        string picture = piece.Skins.ElementAtOrDefault(e.PieceSkin) ?? Piece.GetTextureOfType(e.PieceType);
        foreach ((CellPoint cell, SceneObject? rune) in m_levitationCells)
        {
            if (cell != e.Point && ShadowOf(rune) is { } shadow)
            {
                shadow.GetComponent<SpriteLoader>()!.TexturePath = picture;
                shadow.Zoom = piece.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
                shadow.Host.LocalPosition = piece.GameBoardPositionOffset;
                shadow.FadeTo(AlphaOfShadow, SecondsToShowShadow);
            }
        }
    }

    private void OnClearAll(ClearAllLevitationCellsEvent e) => ClearAllLevitationCells();

    private void OnHighlight(HighlightLevitationCellsEvent e) =>
        e.Cells.FindAll(cell => !m_gameBoardRenderer.CurrentGameBoard.IsCellLocked(cell)).ForEach(HighlightLevitationCell);
}
