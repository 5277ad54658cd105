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
        HideTools();
        Hear<PieceBuildedEvent>(OnPieceBuildedEvent);
        Hear<GameOverEvent>(OnGameOverEvent);
    }

    protected override void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (m_isFinished)
        {
            return;
        }
        if (!m_isB2Builded || e.LevitationStarted)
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
        GiveToolsBack();
        IsWorks = false;
        TutorialMessage.Close();
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        Say("tutorial.peasant.1-1", Direction.Right, At(6, 3), At(3, 0, -0.5f, 0.5f), 3.5f, MarkCellsBesideSoldiers);
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        ClearHighlight();
        m_gameboard.LockAllCells();
        Later(SecondsBeforeMarks, MarkCellsBesideSoldiers);
    }

    /// <summary>Where nobody has a free cell beside him, the next move goes anywhere.</summary>
    private void MarkCellsBesideSoldiers()
    {
        m_gameboard.LockAllCells();
        HighlightCellsNearType(PieceType.B1);
        if (m_gameboard.GetLockedCellsCount() == m_gameboard.LogicMatrix.Length)
        {
            LetGo();
        }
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

    /// <summary>The last step may lie far behind by then, but whoever plays on needs his tools.</summary>
    private void OnGameOverEvent(GameOverEvent e)
    {
        if (e.Result == GameOverResult.Fail)
        {
            GiveToolsBack();
        }
    }

    private void OnPieceBuildedEvent(PieceBuildedEvent e) => m_isB2Builded |= e.PieceType == PieceType.B2;
}
