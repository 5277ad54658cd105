namespace TavinWendle;

/// <summary>A crystal takes the place of any piece: two of a kind are enough.</summary>
[LessonBoard(Free = "1,1 0,1")]
public sealed class TutorialCrystal : BoosterTutorial
{
    private static readonly CellPoint[] s_gap = [new(1, 1), new(0, 1)];

    private readonly IDisposable m_filter;
    private bool m_isSecondToggleOn;

    public TutorialCrystal(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("crystal", PieceType.Crystal, gameboard, gameboardRenderer, logicProcessor)
    {
        GboxLogicBehaviour boxes = logicProcessor.GboxLogicBehaviour;
        boxes.AddNextSpawnerPoints([new(3, 1), new(2, 2)]);
        boxes.AddNextSpawnerPoints([new(1, 3), new(1, 4), new(2, 3), new(3, 3), new(4, 3), new(4, 4)]);
        LockGap();
        m_filter = Hear<ToggleRegionsForPieceEvent>(OnToggleRegionsForPieceEvent, ListnerPriority.High);
    }

    protected override void Step1()
    {
        if (m_gameboard.IsTapKept)
        {
            // He has tapped the cell of his next piece already. The crystal comes after it.
            SetStep(0);
            LockGap();
            return;
        }
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        m_gameboard.Perform(ShowFirstCrystal());
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        TutorialMessage.Close();
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        WaitForBooster();
    }

    protected override void Step4()
    {
        if (!IsBoosterNext)
        {
            // Another move came first.
            SetStep(3);
            return;
        }
        AnalyticsStepStarted(40);
        RemindWhoHesitates(() => Explain("tutorial.crystal.bober.2-1"));
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Reset();
        TutorialMessage.Close();
    }

    protected override void Step6()
    {
        AnalyticsStepStarted(60);
        Complete();
    }

    /// <summary>The moves before the crystal comes can't fill the gap that it is for.</summary>
    private void LockGap() => Array.ForEach(s_gap, m_gameboard.LockCell);

    /// <summary>The box flies the crystal over; until then the sources stay away.</summary>
    private IEnumerable<Wait> ShowFirstCrystal()
    {
        using (m_gameboard.HoldInput())
        {
            yield return Wait.Until(() => IsBoosterNext);
            m_filter.Dispose();
            EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Animated = true, Enabled = true, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });
        }
        Explain("tutorial.crystal.bober.1-1");
    }

    /// <summary>It may go wherever it matches. The cells are lit on which it makes the most, and the hand shows the best one.</summary>
    private void Explain(string key)
    {
        List<CellPoint> matching = FindMatchCells(m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free));
        (Vector2 place, Vector3 scale) = matching.Count > 0 ? Around(matching) : (At(1, 1, 0.5f), new Vector3(6, 4.5f, 6));
        Say(key, Direction.Right, At(5, 3), place, scale, OpenAfterWords(() =>
        {
            Guide(m_gameboardRenderer.FindBestForCrystal(matching));
            matching.ForEach(m_gameboard.UnlockCell);
            WaitForStepEnd();
        }));
    }

    private void OnToggleRegionsForPieceEvent(ToggleRegionsForPieceEvent e)
    {
        if (!e.Enabled)
        {
            return;
        }
        if (m_isSecondToggleOn)
        {
            e.Enabled = e.Animated = false;
        }
        m_isSecondToggleOn = true;
    }
}
