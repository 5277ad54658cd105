namespace TavinWendle;

// What nearly every lesson does: say something over the dimmed board, and leave only the cells open that it speaks of.
public abstract partial class TutorialGeneric
{
    protected static readonly Vector3 s_hidden = new(0.001f);

    private const float ScaleOfCell = 2;
    private const float ScaleAroundOne = 3.8f;

    private static readonly Vector3 s_sourceScale = new(2);

    /// <summary>Tavin speaks, with a bright place on the board and one around the next piece.</summary>
    protected void Say(string key, Direction side, Vector2 bubble, Vector2 mask, Vector3 scale, Action? whenShown) => TutorialMessage.CreateAndShow(new MessageDef
    {
        Hero = MessageHero.Tavin,
        Direction = side,
        PositionBubble = bubble,
        PositionMask1 = mask,
        ScaleMask1 = scale,
        PositionMask2 = Source,
        ScaleMask2 = s_sourceScale,
        Text = Words(key),
    }, whenShown);

    protected void Say(string key, Direction side, Vector2 bubble, Vector2 mask, float scale, Action? whenShown) =>
        Say(key, side, bubble, mask, new Vector3(scale), whenShown);

    /// <summary>The open message shows another place; with a key it also says something else.</summary>
    protected void MoveMasks(Vector2 mask, Vector3 scale, bool isSourceShown, Action? onComplete = null, string? key = null)
    {
        Vector3 sourceScale = isSourceShown ? s_sourceScale : s_hidden;
        if (TutorialMessage.FindOpen() is null)
        {
            // Whoever went his own way closed it, and the lesson goes on without.
            onComplete?.Invoke();
        }
        else if (key is null)
        {
            TutorialMessage.NextStep(onComplete, mask, Source, scale, sourceScale);
        }
        else
        {
            TutorialMessage.NextText(Words(key), onComplete, mask, Source, scale, sourceScale);
        }
    }

    /// <summary>
    /// Only these cells take the next piece, and the hand shows the first. Where none of them can take it, the player goes on by himself.
    /// </summary>
    protected void Guide(List<CellPoint> cells, bool isMarked = true, bool hideFilling = false)
    {
        m_gameboard.UnlockAllCells();
        ClearHighlight();
        List<CellPoint> open = cells.FindAll(CanTakeNextPiece);
        if (open.Count == 0)
        {
            LetGo();
            return;
        }
        m_gameboard.LockAllCells();
        TakeHandToSource();
        foreach (CellPoint cell in open)
        {
            if (isMarked)
            {
                HighlightPoint(cell, hideFilling);
            }
            m_gameboard.UnlockCell(cell);
        }
        PointHandToCell(open[0]);
    }

    protected void Guide(CellPoint cell, bool isMarked = true, bool hideFilling = false) => Guide([cell], isMarked, hideFilling);

    /// <summary>Opens the free cells beside these.</summary>
    protected void GuideBeside(params List<CellPoint> points) => Guide(FreeCellsNear(points));

    /// <summary>The words still speak of the match, and what it has made floats: the hand taps it, which puts it down.</summary>
    protected void ShowHowToLand() => m_gameboard.Perform(TapFloatingPiece());

    /// <summary>The next move goes anywhere, and the lesson goes on with it.</summary>
    protected void LetGo()
    {
        m_gameboard.UnlockAllCells();
        ClearHighlight();
        RemoveAllTutorialImage();
        m_tutorialHandController.Disable();
        TutorialMessage.Close();
    }

    /// <summary>A bright place that shows these cells and what lies beside them.</summary>
    protected (Vector2 Place, Vector3 Scale) Around(List<CellPoint> cells)
    {
        List<Vector2> places = cells.ConvertAll(cell => At(cell.x, cell.y));
        Vector2 low = places.Aggregate(Vector2.Min);
        Vector2 high = places.Aggregate(Vector2.Max);
        return ((low + high) / 2, new Vector3(((high - low) / Cell * ScaleOfCell) + new Vector2(ScaleAroundOne), 1));
    }

    /// <summary>Those of the cells on which the next piece would match.</summary>
    protected List<CellPoint> FindCellsForNextPiece(List<CellPoint> cells) => FindCellsFor(m_respawn.GetContainedPieceType(), cells);

    /// <summary>Those of the cells that are free and on which this piece would match.</summary>
    protected List<CellPoint> FindCellsFor(PieceType piece, List<CellPoint> cells) => cells.FindAll(cell =>
        m_gameboard.GetPieceAtCell(cell) == PieceType.Free && m_logicProcessor.GetMatchCountIfPlacePiece(piece, m_respawn.DragSource, cell) > 0);

    protected bool IsNextPiece(PieceType type) => m_respawn.GetContainedPieceType() == type;

    private IEnumerable<Wait> TapFloatingPiece()
    {
        int step = m_step;
        yield return Wait.Until(() => m_step != step || m_respawn.FloatsOver is not null);
        if (m_step == step && m_respawn.FloatsOver is { } cell)
        {
            m_tutorialHandController.Enable();
            m_tutorialHandController.HideHand();
            PointHandFromTo(cell, cell);
        }
    }

    private bool CanTakeNextPiece(CellPoint cell) => m_respawn.GetContainedPiece() is { } piece && m_gameboard.Fits(piece, cell);
}
