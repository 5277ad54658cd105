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

    /// <summary>What the lesson is about, before the first drop and before the second.</summary>
    protected abstract (Vector2 Place, float Scale) FirstLight { get; }

    protected abstract (Vector2 Place, float Scale) SecondLight { get; }

    /// <summary>What has opened or grown has its moment.</summary>
    protected abstract float SecondsToLook { get; }

    protected void Begin(string key, Direction side, Vector2 bubble)
    {
        HideTools();
        Say(key, side, bubble, FirstLight.Place, FirstLight.Scale, () =>
        {
            Guide(FirstCell);
            WaitForStepEnd(once: false);
        });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        StopWaitingForStepEnd();
        MoveMasks(FirstLight.Place, new Vector3(FirstLight.Scale), isSourceShown: false);
        ShowHowToLand();
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(SecondLight.Place, new Vector3(SecondLight.Scale), isSourceShown: true, () =>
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
        Finish();
    }
}
