namespace TavinWendle;

/// <summary>Two guided drops, with a free one between them, beside something that opens or grows with merges.</summary>
public abstract class TwoDropsTutorial : TutorialGeneric
{
    private static readonly Vector3 s_firstScale = new(4.5f);
    private static readonly Vector3 s_secondScale = new(5.5f);

    protected TwoDropsTutorial(string name, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
    }

    protected abstract CellPoint FirstCell { get; }

    /// <summary>Where the second drop would merge.</summary>
    protected abstract List<CellPoint> Candidates { get; }

    protected abstract Vector2 FirstMask { get; }

    protected abstract Vector2 SecondMask { get; }

    /// <summary>What has opened or grown has its moment.</summary>
    protected abstract float SecondsToLook { get; }

    protected void Begin(string key, Direction side, Vector2 bubble) => Say(key, side, bubble, FirstMask, s_firstScale, () =>
    {
        Guide(FirstCell);
        WaitForStepEnd(once: false);
    });

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        StopWaitingForStepEnd();
        MoveMasks(FirstMask, s_firstScale, isSourceShown: false);
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(SecondMask, s_secondScale, isSourceShown: true, () =>
        {
            Guide(FindMatchCells(Candidates));
            WaitForStepEnd(once: false);
        });
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        TutorialMessage.Close();
        StopWaitingForStepEnd();
        IDisposable look = m_gameboard.HoldInput();
        m_gameboard.Later(SecondsToLook, look.Dispose);
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        Reset();
        IsWorks = false;
    }
}
