namespace TavinWendle;

/// <summary>A soldier without a way out turns to stone, and that drives the fog off the board.</summary>
public sealed class TutorialPioneer : TutorialGeneric
{
    private const int AfterScript = 10;
    private const float SecondsBeforeMarks = 0.5f;
    private const float SecondsBeforeClearing = 0.75f;

    private bool m_isB2Builded;
    private bool m_isFinished;

    public TutorialPioneer(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("soldier", gameboard, gameboardRenderer, logicProcessor)
    {
        m_respawn.Sequence.RemoveAll(static entry => entry.PieceType == PieceType.Saw);
        m_tutorialHandController.Disable();
        Hear<PieceBuildedEvent>(OnPieceBuildedEvent);
        // One of them stands in a corner with a single way out, until he has walked on.
        NextStep();
    }

    protected override void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (m_isFinished)
        {
            return;
        }
        if (!m_isB2Builded)
        {
            base.OnMoveMadeEvent(e);
            return;
        }
        m_isFinished = true;
        m_gameboard.LockAllCells();
        ClearHighlight();
        m_tutorialHandController.Disable();
        SetStep(AfterScript);
        NextStep();
        ClearFog();
        IsWorks = false;
        TutorialMessage.Close();
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        // They walk about, so the bright place is where they are now.
        List<CellPoint> soldiers = m_logicProcessor.FindAllCellWithObjectOfType(PieceType.B1);
        (Vector2 place, Vector3 scale) = soldiers.Count > 0 ? Around(soldiers) : (At(3, 0, -0.5f, 0.5f), new Vector3(3.5f));
        Say("tutorial.peasant.1-1", Direction.Right, At(6, 3), place, scale, MarkCellsBesideSoldiers);
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        ClearHighlight();
        m_tutorialHandController.Disable();
        m_gameboard.LockAllCells();
        m_gameboard.Later(SecondsBeforeMarks, MarkCellsBesideSoldiers);
    }

    /// <summary>Whoever needs more moves has a bright board for them, and his basket.</summary>
    protected override void Step3()
    {
        Reset();
        TutorialMessage.Close();
    }

    /// <summary>Where one move is enough, it is shown.</summary>
    private void MarkCellsBesideSoldiers()
    {
        if (FindLastWaysOut() is { Count: > 0 } ways)
        {
            Guide(ways);
            return;
        }
        m_gameboard.LockAllCells();
        HighlightCellsNearType(PieceType.B1);
        if (m_gameboard.GetLockedCellsCount() == m_gameboard.LogicMatrix.Length)
        {
            LetGo();
        }
    }

    /// <summary>The only free cells beside soldiers who stand alone.</summary>
    private List<CellPoint> FindLastWaysOut()
    {
        List<CellPoint> ways = [];
        foreach (CellPoint soldier in m_logicProcessor.FindAllCellWithObjectOfType(PieceType.B1))
        {
            List<CellPoint> beside = m_logicProcessor.GetCellsNearPoint(soldier);
            List<CellPoint> free = beside.FindAll(cell => m_gameboard.GetPieceAtCell(cell) == PieceType.Free);
            if (free.Count == 1 && !beside.Exists(cell => m_gameboard.GetPieceAtCell(cell) == PieceType.B1))
            {
                ways.Add(free[0]);
            }
        }
        return ways;
    }

    private void ClearFog()
    {
        List<CellPoint> cells = [];
        foreach (CellPoint cell in BoardCells.Of(m_gameboard.LogicMatrix))
        {
            cells.Add(cell);
        }
        m_gameboard.ClearFogAtCells(cells, SecondsBeforeClearing, m_gameboard.UnlockAllCells);
    }

    private void OnPieceBuildedEvent(PieceBuildedEvent e) => m_isB2Builded |= e.PieceType == PieceType.B2;
}
