namespace TavinWendle;

/// <summary>A booster copies a piece, and the copy comes next.</summary>
[LessonBoard(Filled = "1,1 1,3 3,1 3,3", Cells = "1,2 2,3 2,1 3,2")]
public sealed class TutorialCloneBooster : BoosterTutorial
{
    public TutorialCloneBooster(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialCloneBooster", PieceType.BoosterClonePiece, gameboard, gameboardRenderer, logicProcessor)
    {
        AnalyticsStepStarted(10);
        WaitForBooster();
    }

    protected override void Step1() => SetStep(0);

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        // The hand shows the second one.
        Say("tutorial.clone.bober.1-1", Direction.Right, At(5, 5, 0, -0.5f), At(2, 2), 5, () => Guide([new(1, 3), new(1, 1), new(3, 1), new(3, 3)]));
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Reset();
        m_gameboard.LockAllCells();
        List<CellPoint> targets = [.. FindMatchCells([new(1, 2), new(2, 3), new(2, 1), new(3, 2)]).Take(1)];
        CellPoint shown = targets.Count > 0 ? targets[0] : new CellPoint(2, 2);
        MoveMasks(At(shown.x, shown.y), new Vector3(5), true, () =>
        {
            Guide(targets);
            WaitForStepEnd();
        });
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        TutorialMessage.Close();
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Reset();
        Complete();
    }
}
