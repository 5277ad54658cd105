namespace TavinWendle;

/// <summary>A merge beside the clouds drives them off.</summary>
[LessonBoard(Free = "2,1")]
public sealed class TutorialCloud : TutorialGeneric
{
    public TutorialCloud(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("cloud", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        ShowBober([Words("tutorial.cloud.1-1")], NextStep, TextBoberEnum.Sherif, Direction.Left);
    }

    /// <summary>The fog and both acorns that wait for the third one are bright.</summary>
    protected override void Step1()
    {
        (Vector2 place, Vector3 scale) = Around([new(1, 1), new(3, 2)]);
        Say("tutorial.cloud.1-2", Direction.Right, At(5, 3), place, scale, () =>
        {
            AnalyticsStepStarted(10);
            Guide(FindCellsForNextPiece([new(2, 1), new(2, 2)]));
            WaitForStepEnd();
        });
    }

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
        Reset();
        IsWorks = false;
    }
}
