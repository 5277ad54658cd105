namespace TavinWendle;

/// <summary>Two guided drops, with a free one between them, beside something that opens or grows with merges.</summary>
public abstract class TwoDropsTutorial : TutorialGeneric
{
    protected TwoDropsTutorial(string name, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base(name, gameboard, gameboardRenderer, logicProcessor)
    {
    }

    protected abstract CellPoint FirstCell { get; }

    /// <summary>Where the second drop would merge.</summary>
    protected abstract List<CellPoint> Candidates { get; }

    /// <summary>What the lesson is about lies on these cells or beside them.</summary>
    protected abstract List<CellPoint> Subject { get; }

    /// <summary>What has opened or grown has its moment.</summary>
    protected abstract float SecondsToLook { get; }

    protected void Begin(string key, Direction side, Vector2 bubble)
    {
        (Vector2 place, Vector3 scale) = Around(Subject);
        Say(key, side, bubble, place, scale, () =>
        {
            Guide(FirstCell);
            WaitForStepEnd(once: false);
        });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        StopWaitingForStepEnd();
        (Vector2 place, Vector3 scale) = Around(Subject);
        MoveMasks(place, scale, isSourceShown: false);
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        m_gameboard.LockAllCells();
        (Vector2 place, Vector3 scale) = Around(Subject);
        MoveMasks(place, scale, isSourceShown: true, () =>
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
