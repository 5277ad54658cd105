namespace TavinWendle;

/// <summary>A booster raises a piece to its next level.</summary>
[LessonBoard(Filled = "2,1")]
public sealed class TutorialUpgradeBooster : BoosterTutorial
{
    public TutorialUpgradeBooster(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialUpgradeBooster", PieceType.BoosterLevelUp, gameboard, gameboardRenderer, logicProcessor)
    {
        AnalyticsStepStarted(10);
        WaitForBooster();
    }

    protected override void Step1() => SetStep(0);

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        Say("tutorial.upgrade.bober.1-1", Direction.Right, At(5, 3), At(2, 1), 2.5f, OpenAfterWords(() =>
        {
            Guide(new CellPoint(2, 1), isMarked: false);
            WaitForStepEnd();
        }));
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        TutorialMessage.Close();
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        Reset();
        Complete();
    }
}
