namespace TavinWendle;

/// <summary>The saw removes stones that are in the way, and the next piece fits in.</summary>
[LessonBoard(Filled = "3,4 1,2")]
public sealed class TutorialLightning : BoosterTutorial
{
    private const float SecondsBeforeWords = 0.8f;

    private static readonly CellPoint s_first = new(3, 4);
    private static readonly CellPoint s_second = new(1, 2);

    public TutorialLightning(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("lightning", PieceType.Saw, gameboard, gameboardRenderer, logicProcessor)
    {
        AnalyticsStepStarted(10);
        SetStorageState(false);
        WaitForBooster();
    }

    /// <summary>The words are gone by then, and other cells are free as well.</summary>
    public override string? Refusal => IsPointing && !IsBoosterNext ? "PlaceOfStone" : null;

    protected override void Step1() => SetStep(0);

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        m_gameboard.LockAllCells();
        Later(SecondsBeforeWords, () => Explain("tutorial.lightning.1-1", At(6, 5), s_first));
    }

    /// <summary>The stone is gone, and only its cell takes the next piece.</summary>
    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Guide(s_first);
        WaitForStepEnd();
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        WaitForStepEnd();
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
        WaitForBooster();
    }

    protected override void Step7()
    {
        if (!IsBoosterNext)
        {
            SetStep(6);
            return;
        }
        AnalyticsStepStarted(70);
        m_gameboard.LockAllCells();
        Explain("tutorial.lightning.1-2", At(5, 4), s_second);
    }

    protected override void Step8()
    {
        AnalyticsStepStarted(80);
        Reset();
        TutorialMessage.Close();
        Guide(s_second);
    }

    protected override void Step9()
    {
        AnalyticsStepStarted(90);
        Reset();
        Complete();
    }

    private void Explain(string key, Vector2 bubble, CellPoint target) =>
        Say(key, Direction.Right, bubble, At(target.x, target.y), 2.5f, OpenAfterWords(() =>
        {
            m_respawn.IsTouchEnabled = true;
            Guide(target, isMarked: false);
        }, isKnown: target == s_second));
}
