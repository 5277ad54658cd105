namespace TavinWendle;

/// <summary>The swamp spreads; merges beside it dry it, and a saw removes a cell of it at once.</summary>
[LessonBoard(Cells = "0,1 0,2 1,0 1,1 2,0 2,1")]
public sealed class TutorialSwamp : TutorialGeneric
{
    private const float SecondsOfSpreading = 1.8f;

    private static readonly List<CellPoint> s_besideSwamp = [new(1, 1), new(2, 1)];

    public TutorialSwamp(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialSwamp", gameboard, gameboardRenderer, logicProcessor)
    {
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
        (Vector2 place, Vector3 scale) = Around(s_besideSwamp);
        m_gameboard.Later(SecondsOfSpreading, () =>
            Say("tutorial.swamp.bober.1-2", Direction.Right, At(5, 3), place, scale, () =>
            {
                GuideToMergeBeside(new(2, 1), new(2, 0));
                WaitForStepEnd();
            }));
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        (Vector2 place, Vector3 scale) = Around(s_besideSwamp);
        MoveMasks(place, scale, isSourceShown: false);
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(At(1, 1), new Vector3(5), isSourceShown: true, () =>
        {
            GuideToMergeBeside(new(1, 1), new(1, 0));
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
        AnalyticsStepStarted(70);
        m_gameboard.LockAllCells();
        Say("tutorial.swamp.bober.1-3", Direction.Right, At(5, 3), At(0, 2), 2.5f, () => Guide(new CellPoint(0, 2), isMarked: false));
    }

    protected override void Step8()
    {
        AnalyticsStepStarted(80);
        Reset();
        TutorialMessage.Close();
        Complete();
    }
}
