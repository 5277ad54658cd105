namespace TavinWendle;

/// <summary>The swamp spreads; two merges beside it dry two cells of it, and a saw removes the last one at once.</summary>
[LessonBoard(Cells = "0,1 0,2 1,0 1,1 2,0 2,1")]
public sealed class TutorialSwamp : TutorialGeneric
{
    private const float SecondsOfSpreading = 1.8f;

    /// <summary>No merge of the lesson reaches it.</summary>
    private static readonly CellPoint s_last = new(0, 2);

    public TutorialSwamp(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialSwamp", gameboard, gameboardRenderer, logicProcessor)
    {
        LockTools();
        (logicProcessor.SpawnerLogicBehaviour as SpawnableEntityLogicBehaviour)?.AddNextSpawnerPoint(new(0, 1));
        logicProcessor.GboxLogicBehaviour.AddNextSpawnerPoints([new(2, 2), new(3, 2)]);
        ShowBober([Words("tutorial.swamp.bober.1-1")], NextStep, TextBoberEnum.Tavin, Direction.Left);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        Reset();
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        m_gameboard.LockAllCells();
        AfterLook(SecondsOfSpreading, () =>
            Say("tutorial.swamp.bober.1-2", Direction.Right, At(5, 3), At(2, 1), new Vector3(5.5f, 5, 5), () =>
            {
                Guide(FindCellsBesideSwamp());
                WaitForStepEnd();
            }));
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        MoveMasks(At(2, 1), new Vector3(5.5f, 4.5f, 5), isSourceShown: false);
        ShowHowToLand();
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(At(1, 1), new Vector3(5), isSourceShown: true, () =>
        {
            Guide(FindCellsBesideSwamp());
            WaitForStepEnd();
        });
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        TutorialMessage.Close();
    }

    protected override void Step6()
    {
        AnalyticsStepStarted(60);
        Reset();
        WaitForPiece(PieceType.Saw, NextStep);
    }

    protected override void Step7()
    {
        if (!IsNextPiece(PieceType.Saw))
        {
            SetStep(6);
            return;
        }
        List<CellPoint> swamp = m_logicProcessor.GetPointsWithSouls<SwampBlockerCellModifierSoul>();
        if (swamp.Count == 0)
        {
            NextStep();
            return;
        }
        AnalyticsStepStarted(70);
        m_gameboard.LockAllCells();
        CellPoint target = swamp.Contains(s_last) ? s_last : swamp[0];
        Say("tutorial.swamp.bober.1-3", Direction.Right, At(5, 3), At(target.x, target.y), 2.5f, () => Guide(target, isMarked: false));
    }

    protected override void Step8()
    {
        AnalyticsStepStarted(80);
        Reset();
        GiveToolsBack();
        TutorialMessage.Close();
        Complete();
    }

    /// <summary>There the next piece merges, and what merges lies beside the swamp.</summary>
    private List<CellPoint> FindCellsBesideSwamp()
    {
        HashSet<CellPoint> swamp = [.. m_logicProcessor.GetPointsWithSouls<SwampBlockerCellModifierSoul>()];
        PieceType next = m_respawn.GetContainedPieceType();
        return FindCellsForNextPiece(m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free)).FindAll(cell =>
            m_logicProcessor.FindRegionFilled(cell, next, m_logicProcessor.LogicMatrix, null, true, false)
                .Exists(merged => m_logicProcessor.GetCellsNearPoint(merged).Exists(swamp.Contains)));
    }
}
