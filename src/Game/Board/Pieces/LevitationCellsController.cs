namespace TavinWendle;

/// <summary>
/// Lets the cells glow on which a floating piece may be put down, and those most where it merges again. A lesson may leave only some of them open.
/// </summary>
public sealed class LevitationCellsController
{
    private const float Depth = -4;
    private const string Strong = "strong";

    private readonly GameBoardRenderer m_gameBoardRenderer;
    private readonly Dictionary<CellPoint, SceneObject?> m_levitationCells = [];

    public LevitationCellsController(GameBoardRenderer gameBoardRenderer)
    {
        m_gameBoardRenderer = gameBoardRenderer;
        EventDispatcher.Instance.AddListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.AddListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.AddListener<ResetDragSourcesEvent>(OnRefused);
    }

    public void OnDestroy()
    {
        EventDispatcher.Instance.RemoveListener<ClearAllLevitationCellsEvent>(OnClearAll);
        EventDispatcher.Instance.RemoveListener<HighlightLevitationCellsEvent>(OnHighlight);
        EventDispatcher.Instance.RemoveListener<ResetDragSourcesEvent>(OnRefused);
    }

    public void HighlightLevitationCell(CellPoint point)
    {
        if (!m_levitationCells.ContainsKey(point))
        {
            Vector3 place = new(m_gameBoardRenderer.GetCellWorldPositionInUnits(point), Depth);
            SceneObject? rune = ParticleFactory.Instance.Play(ParticleNames.Rune, place, autoDestroy: false);
            rune?.SetParent(m_gameBoardRenderer.Host, keepPlace: true);
            rune?.Find(Strong)?.Active = IsMerge(point);
            m_levitationCells.Add(point, rune);
        }
    }

    public void ClearLevitationCell(CellPoint point)
    {
        if (m_levitationCells.Remove(point, out SceneObject? rune) && rune.Exists())
        {
            Tweens.Complete(rune);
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

    /// <summary>With pieces that can be seen: fog keeps its secrets.</summary>
    private bool IsMerge(CellPoint point) => m_gameBoardRenderer.CurrentGameBoard is var board
        && board.LogicProcessor.FloatingPiece is var (type, _)
        && board.LogicProcessor.FindMatchesFast(board.LogicMatrix, board.Souls, point, type).Exists(friend => !board.GetCellModifiers(friend).Has(CellModifierType.FogOfWar));

    private void OnClearAll(ClearAllLevitationCellsEvent e) => ClearAllLevitationCells();

    /// <summary>The player has tried something else: these cells call him.</summary>
    private void OnRefused(ResetDragSourcesEvent e) => TutorialCellsController.Call(m_levitationCells.Values.OfType<SceneObject>());

    private void OnHighlight(HighlightLevitationCellsEvent e) =>
        e.Cells.FindAll(cell => !m_gameBoardRenderer.CurrentGameBoard.IsCellLocked(cell)).ForEach(HighlightLevitationCell);
}
