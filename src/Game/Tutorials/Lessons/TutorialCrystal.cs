namespace TavinWendle;

/// <summary>A crystal takes the place of any piece: two of a kind are enough.</summary>
[LessonBoard(Free = "1,1 0,1")]
public sealed class TutorialCrystal : BoosterTutorial
{
    private const float SecondsBeforeWords = 2;

    private static readonly Vector3 s_scale = new(6, 4.5f, 6);
    private static readonly List<CellPoint> s_first = [new(1, 1), new(0, 1)];
    private static readonly List<CellPoint> s_second = [new(1, 1), new(1, 0), new(2, 1), new(3, 1), new(2, 2), new(3, 0), new(0, 1), new(0, 0)];

    private bool m_areSourcesAway;

    public TutorialCrystal(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("crystal", PieceType.Crystal, gameboard, gameboardRenderer, logicProcessor)
    {
        SetStorageState(false);
        GboxLogicBehaviour boxes = logicProcessor.GboxLogicBehaviour;
        boxes.AddNextSpawnerPoints([new(3, 1), new(2, 2)]);
        boxes.AddNextSpawnerPoints([new(1, 3), new(1, 4), new(2, 3), new(3, 3), new(4, 3), new(4, 4)]);
        Hear<ToggleRegionsForPieceEvent>(OnToggleRegionsForPieceEvent, ListnerPriority.High);
    }

    protected override void Step1()
    {
        m_areSourcesAway = true;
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
        m_gameboard.LockAllCells();
        Explain("tutorial.crystal.bober.2-1", s_second);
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

    /// <summary>The box flies the crystal over; until then the sources stay away.</summary>
    private IEnumerable<Wait> ShowFirstCrystal()
    {
        using (m_gameboard.HoldInput())
        {
            yield return Wait.Seconds(ReleasedPiece.SecondsBeforeFlight);
            if (m_gameboard.IsNextPieceAwaited())
            {
                // He has tapped the cell of his next piece already. The crystal comes after it.
                SetStep(0);
                BringSourcesBack();
                yield break;
            }
            AnalyticsStepStarted(10);
            m_gameboard.LockAllCells();
            yield return Wait.Seconds(SecondsBeforeWords - ReleasedPiece.SecondsBeforeFlight);
            yield return Wait.Until(() => IsBoosterNext);
            BringSourcesBack();
        }
        Explain("tutorial.crystal.bober.1-1", s_first);
    }

    private void Explain(string key, List<CellPoint> cells) => Say(key, Direction.Right, At(5, 3), At(1, 1, 0.5f), s_scale, OpenAfterWords(() =>
    {
        Guide(FindMatchCells(cells));
        WaitForStepEnd();
    }, isKnown: cells == s_second));

    private void BringSourcesBack()
    {
        m_areSourcesAway = false;
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Animated = true, Enabled = true, Sources = ToggleRegionsForPieceEvent.SourcesBelowBoard });
    }

    private void OnToggleRegionsForPieceEvent(ToggleRegionsForPieceEvent e)
    {
        if (e.Enabled && m_areSourcesAway)
        {
            e.Enabled = e.Animated = false;
        }
    }
}
