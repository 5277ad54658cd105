namespace TavinWendle;

/// <summary>A merge beside the clouds drives them off.</summary>
[LessonBoard(Free = "2,1")]
public sealed class TutorialCloud : TutorialGeneric
{
    public TutorialCloud(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("cloud", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        HideTools();
        ShowBober([Words("tutorial.cloud.1-1")], NextStep, TextBoberEnum.Sherif, Direction.Left);
    }

    protected override void Step1() => Say("tutorial.cloud.1-2", Direction.Right, At(5, 3), At(1, 1), new Vector3(5, 3.5f, 2.5f), () =>
    {
        AnalyticsStepStarted(10);
        Guide(new CellPoint(2, 1));
        WaitForStepEnd();
    });

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        ClearHighlight();
        m_tutorialHandController.Disable();
        TutorialMessage.Close();
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Finish();
    }
}
