namespace TavinWendle;

/// <summary>A blizzard freezes pieces; merges beside it make it weaker.</summary>
[LessonBoard(Cells = "0,1 2,5 1,0 2,0 3,1")]
public sealed class TutorialBlizzard : TutorialGeneric
{
    private const float SecondsOfBlizzard = 2;

    public TutorialBlizzard(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialBlizzard", gameboard, gameboardRenderer, logicProcessor)
    {
        HideTools();
        ShowBober([Words("tutorial.blizzard.bober.1-1")], null, TextBoberEnum.Tavin, Direction.Left);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_logicProcessor.GetBlizzardLogicBehaviour().SetNextTargets([new(0, 1), new(2, 5)]);
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        m_gameboard.LockAllCells();
        Later(SecondsOfBlizzard, () =>
            Say("tutorial.blizzard.bober.1-2", Direction.Right, At(5, 4), At(1, 1, 0.5f), 5, () =>
            {
                Guide([new(1, 0), new(2, 0), new(3, 1)]);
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
        Finish();
    }
}
