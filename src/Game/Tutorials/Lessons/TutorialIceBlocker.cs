namespace TavinWendle;

/// <summary>A merge beside the ice cracks it, and one more breaks it.</summary>
[LessonBoard(Free = "1,0 2,1")]
public sealed class TutorialIceBlocker : TutorialGeneric
{
    private static readonly Vector3 s_scale = new(3.5f, 3, 3.5f);

    public TutorialIceBlocker(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialIceBlocker", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        HideTools();
        Say("tutorial.iceblock.bober.1-1", Direction.Left, At(0, 3), At(1, 0, 0.5f, 0.5f), s_scale, () =>
        {
            Guide(new CellPoint(1, 0));
            WaitForStepEnd();
        });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        MoveMasks(At(1, 0, 0.5f, 0.5f), s_scale, isSourceShown: false);
        ShowHowToLand();
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(At(2, 1, 0, -0.25f), new Vector3(3.5f), isSourceShown: true, () =>
        {
            Guide(new CellPoint(2, 1));
            WaitForStepEnd();
        }, "tutorial.iceblock.bober.1-2");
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
