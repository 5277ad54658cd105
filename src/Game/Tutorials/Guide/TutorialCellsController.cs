namespace TavinWendle;

/// <summary>Marks the cells that a tutorial wants the player to use, and those for the booster in hand.</summary>
public sealed class TutorialCellsController
{
    private const float Depth = -4;
    private const float SecondsOfCall = 1.2f;
    private const float AlphaOfOutcome = 0.5f;
    private const float AlphaOfFaintMark = 0.75f;
    private const float SecondsToShowOutcome = 0.25f;

    private readonly GameBoardRenderer m_gameBoardRenderer;
    private readonly Dictionary<CellPoint, SceneObject> m_tutorialCells = [];
    private readonly Dictionary<CellPoint, SceneObject> m_crystalCells = [];
    private SceneObject? m_tutorialCellPrefab;
    private SceneObject? m_outcome;

    public TutorialCellsController(GameBoardRenderer gameBoardRenderer)
    {
        m_gameBoardRenderer = gameBoardRenderer;
        EventDispatcher.Instance.AddListener<ClearClearAllTutorialCellsEvent>(OnClearAll);
        EventDispatcher.Instance.AddListener<HighlightTutorialCellsEvent>(OnHighlight);
    }

    public void OnDestroy()
    {
        EventDispatcher.Instance.RemoveListener<ClearClearAllTutorialCellsEvent>(OnClearAll);
        EventDispatcher.Instance.RemoveListener<HighlightTutorialCellsEvent>(OnHighlight);
    }

    /// <summary>There stands a shadow of what the booster in hand makes.</summary>
    public CellPoint? OutcomeAt { get; private set; }

    /// <summary>Cells glow for the booster in hand.</summary>
    public bool IsBoosterGuided => m_crystalCells.Count > 0;

    /// <summary>Without the filling, only what moves about the mark is shown.</summary>
    public void HighlightTutorialCell(CellPoint point, bool hideFilling)
    {
        if (m_tutorialCells.ContainsKey(point))
        {
            return;
        }
        SceneObject mark = Make(point);
        m_tutorialCells.Add(point, mark);
        if (hideFilling && mark.GetComponent<SpriteRenderer>() is { } filling)
        {
            filling.Enabled = false;
        }
    }

    /// <summary>By a lesson, or for the booster in hand.</summary>
    public IEnumerable<CellPoint> Lit => m_tutorialCells.Keys.Concat(m_crystalCells.Keys);

    public bool IsLit(CellPoint point) => m_tutorialCells.ContainsKey(point);

    public void ClearTutorialCell(CellPoint point)
    {
        if (m_tutorialCells.Remove(point, out SceneObject? mark))
        {
            mark.Destroy();
        }
    }

    public void ClearAllTutorialCells() => Clear(m_tutorialCells);

    /// <summary>The player has tried another cell: the right ones call him.</summary>
    public void Call() => Call(m_tutorialCells.Values.Concat(m_crystalCells.Values));

    internal static void Call(IEnumerable<SceneObject> marks)
    {
        foreach (SceneObject mark in marks)
        {
            if (!Tweens.IsRunning(mark))
            {
                mark.Punch(new Vector3(0.3f, 0.3f, 0), SecondsOfCall, swings: 5).Id(mark);
            }
        }
    }

    /// <summary>Faint marks have no ring.</summary>
    public void HighlightCrystalCell(CellPoint point, bool isFaint)
    {
        if (m_tutorialCells.ContainsKey(point) || m_crystalCells.ContainsKey(point))
        {
            return;
        }
        SceneObject mark = Make(point);
        m_crystalCells.Add(point, mark);
        if (isFaint)
        {
            mark.Find("ring")?.Active = false;
            mark.GetComponent<SpriteRenderer>()?.Alpha = AlphaOfFaintMark;
        }
    }

    /// <summary>A shadow of the piece that will stand there.</summary>
    public void ShowOutcome(CellPoint point, PieceType type)
    {
        OutcomeAt = point;
        Piece piece = PieceFactory.Instance.GetPieceAsPiece(type)!;
        m_outcome = ResourcesManager.Instance.Load<SceneObject>("Cells/TutorialImage")!.Copy();
        m_outcome.Position = new Vector3(m_gameBoardRenderer.GetCellWorldPositionInUnits(point), Depth) + piece.GameBoardPositionOffset;
        m_outcome.SetParent(m_gameBoardRenderer.Host, keepPlace: true);
        m_outcome.GetComponent<SpriteLoader>()!.TexturePath = Piece.GetTextureOfType(type);
        SpriteRenderer shadow = m_outcome.GetComponent<SpriteRenderer>()!;
        shadow.Zoom = piece.GetComponent<SpriteRenderer>()?.Zoom ?? 1;
        shadow.FadeTo(AlphaOfOutcome, SecondsToShowOutcome);
    }

    public void ClearAllCrystalCells()
    {
        Clear(m_crystalCells);
        m_outcome.OrNone()?.Destroy();
        m_outcome = null;
        OutcomeAt = null;
    }

    private SceneObject Make(CellPoint point)
    {
        m_tutorialCellPrefab ??= ResourcesManager.Instance.Load<SceneObject>("Cells/TutorialCell")!;
        SceneObject mark = m_tutorialCellPrefab.Copy();
        Vector2 offset = mark.GetComponent<TutorialCell>()?.Offset ?? Vector2.Zero;
        mark.Position = new Vector3(m_gameBoardRenderer.GetCellWorldPositionInUnits(point) + offset, Depth);
        // It moves with the board when the window gets another size.
        mark.SetParent(m_gameBoardRenderer.Host, keepPlace: true);
        return mark;
    }

    private static void Clear(Dictionary<CellPoint, SceneObject> marks)
    {
        foreach (SceneObject mark in marks.Values)
        {
            mark.Destroy();
        }
        marks.Clear();
    }

    private void OnClearAll(ClearClearAllTutorialCellsEvent e) => ClearAllTutorialCells();

    private void OnHighlight(HighlightTutorialCellsEvent e) => e.Cells.ForEach(cell => HighlightTutorialCell(cell, hideFilling: false));
}
