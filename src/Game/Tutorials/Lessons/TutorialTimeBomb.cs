namespace TavinWendle;

/// <summary>A bomb shows what must be built before its counter runs out.</summary>
[LessonBoard(Cells = "2,4 3,4")]
public sealed class TutorialTimeBomb : TutorialGeneric
{
    public TutorialTimeBomb(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialTimeBomb", gameboard, gameboardRenderer, logicProcessor)
    {
        HideTools();
        ShowBober([Words("tutorial.timebomb.1")], NextStep, TextBoberEnum.BlackKnight, Direction.Left);
    }

    protected override void Step1() => AnalyticsStepStarted(10);

    protected override void Step2() => AnalyticsStepStarted(20);

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        // Where the right one of the two has not been built, the cell beyond it glows, too.
        List<CellPoint> open = FreeCellsNear([new(2, 4), new(3, 4)]);
        (Vector2 place, Vector3 scale) = open.Exists(static cell => cell.x > 3) ? Around(open) : (At(2, 3, -0.25f, 0.25f), new Vector3(4.5f));
        Say("tutorial.timebomb.2", Direction.Right, At(5, 5), place, scale, () =>
        {
            GuideBeside(new(2, 4), new(3, 4));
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
        Finish();
    }
}
