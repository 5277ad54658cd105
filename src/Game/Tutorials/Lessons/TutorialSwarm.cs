namespace TavinWendle;

/// <summary>A swarm flies from cell to cell, and only a saw drives it away.</summary>
[LessonBoard(Cells = "2,2 1,3 0,0")]
public sealed class TutorialSwarm : TutorialGeneric
{
    public TutorialSwarm(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialSwarm", gameboard, gameboardRenderer, logicProcessor)
    {
        LockTools();
        if (gameboard.GetSoulForCellPoint(new(2, 2))?.GetSoulForType<SwarmMoveCellModifierSoul>() is { } swarm)
        {
            swarm.AddMovePoint(new(1, 3));
            swarm.AddMovePoint(new(0, 0));
            foreach (CellPoint cell in (CellPoint[])[new(0, 3), new(1, 3), new(0, 4), new(1, 4), new(2, 4), new(3, 4)])
            {
                swarm.AddIgnorePoint(cell);
            }
        }
        Say("tutorial.cloud.bober.1-1", Direction.Left, At(-1, 4, -0.5f), At(1, 2, 0.5f, 0.5f), 4, null);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_tutorialHandController.Disable();
        WaitForStepEnd(once: false);
    }

    protected override void Step2() => AnalyticsStepStarted(20);

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        SetStorageState(true);
        TutorialMessage.Close();
        StopWaitingForStepEnd();
        WaitForPiece(PieceType.Saw, () =>
        {
            SetStep(4);
            NextStep();
        });
    }

    protected override void Step4() => SetStep(3);

    protected override void Step5()
    {
        AnalyticsStepStarted(40);
        List<CellPoint> swarms = m_logicProcessor.GetPointsWithSouls<SwarmBlockerCellModifierSoul>();
        if (swarms.Count == 0)
        {
            NextStep();
            return;
        }
        CellPoint target = swarms[0];
        m_gameboard.LockAllCells();
        Say("tutorial.cloud.bober.1-2", Direction.Left, At(-1, target.y == 4 ? 1 : 4), At(target.x, target.y, 0, 0.25f), 2.5f, () => Guide(target, isMarked: false));
    }

    protected override void Step6()
    {
        AnalyticsStepStarted(50);
        Reset();
        GiveToolsBack();
        TutorialMessage.Close();
        Complete();
    }
}
