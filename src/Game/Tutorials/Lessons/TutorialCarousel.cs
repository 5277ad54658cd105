namespace TavinWendle;

/// <summary>The belt carries its pieces one cell on after every move.</summary>
[LessonBoard(Cells = "3,4 2,5")]
public sealed class TutorialCarousel : TutorialGeneric
{
    public TutorialCarousel(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialCarousel", gameboard, gameboardRenderer, logicProcessor)
    {
        HideTools();
        ShowBober([Words("tutorial.carousel.bober.1-1")], null, TextBoberEnum.Tavin, Direction.Left);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        // The whole belt is bright: above it his words have room, and cover nothing of it.
        (Vector2 place, Vector3 scale) = Around([new(2, 3), new(2, 4)]);
        Say("tutorial.carousel.bober.1-2", Direction.Right, At(6, 5, 0, 0.4f), place, scale, () =>
        {
            Guide([new(3, 4), new(2, 5)]);
            WaitForStepEnd();
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        TutorialMessage.Close();
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Reset();
        ShowBober([Words("tutorial.carousel.bober.1-3")], NextStep, TextBoberEnum.Tavin, Direction.Left);
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        Finish();
    }
}
