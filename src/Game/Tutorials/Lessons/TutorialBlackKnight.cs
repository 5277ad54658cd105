namespace TavinWendle;

/// <summary>The black knight sets pieces on fire, and the player merges them before they are ash.</summary>
[LessonBoard(Filled = "0,3 0,4", Cells = "4,1 5,1")]
public sealed class TutorialBlackKnight : TutorialGeneric
{
    private static readonly List<CellPoint> s_targets = [new(0, 3), new(0, 4)];
    private static readonly List<CellPoint> s_nextPair = [new(4, 1), new(5, 1)];

    private readonly BlackKnightController? blackKnightController;

    public TutorialBlackKnight(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialBlackKnight", gameboard, gameboardRenderer, logicProcessor)
    {
        m_gameboard.LockAllCells();
        HideTools();
        ShowBober([Words("tutorial.blackknight.1")], NextStep, TextBoberEnum.BlackKnight, Direction.Left);
        blackKnightController = Scene.Find<BlackKnightController>();
        blackKnightController?.Pause(true);
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        if (blackKnightController is null)
        {
            m_gameboard.UnlockAllCells();
            return;
        }
        IDisposable? shot = null;
        shot = Hear<ToggleBottomPanelEvent>(e =>
        {
            if (e.Enabled)
            {
                shot?.Dispose();
                m_gameboard.UnlockAllCells();
            }
        });
        blackKnightController.ShootTo([.. s_targets]);
    }

    protected override void Step2() => AnalyticsStepStarted(20);

    protected override void Step3()
    {
        if (!s_targets.Exists(cell => m_gameboard.GetSoulForCellPoint(cell)?.IsHasType<FireBuffSoul>() == true))
        {
            // Whoever has put the fire out by himself needs no advice on it.
            SetStep(4);
            NextStep();
            return;
        }
        AnalyticsStepStarted(30);
        Say("tutorial.blackknight.2", Direction.Right, At(6, 5), At(0, 4, 0, -0.5f), 6, () =>
        {
            GuideBeside([.. s_targets]);
            WaitForStepEnd();
        });
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        MoveMasks(At(0, 4, 0, -0.5f), new Vector3(6), isSourceShown: false);
        ShowHowToLand();
    }

    protected override void Step5()
    {
        if (FindCellsForNextPiece(FreeCellsNear(s_nextPair)).Count == 0)
        {
            // He has made that match already.
            TutorialMessage.Close();
            SetStep(6);
            NextStep();
            return;
        }
        AnalyticsStepStarted(50);
        Reset();
        const string Key = "tutorial.blackknight.3";
        if (TutorialMessage.FindOpen() is null)
        {
            m_gameboard.LockAllCells();
            Say(Key, Direction.Right, At(6, 5), At(4, 1), 5.5f, GuideToNextMatch);
        }
        else
        {
            MoveMasks(At(4, 1), new Vector3(5.5f), isSourceShown: true, GuideToNextMatch, Key);
        }
    }

    protected override void Step6()
    {
        AnalyticsStepStarted(60);
        TutorialMessage.Close();
    }

    protected override void Step7()
    {
        AnalyticsStepStarted(70);
        Reset();
        blackKnightController.OrNone()?.Pause(false);
        GiveToolsBack();
        IsWorks = false;
    }

    private void GuideToNextMatch()
    {
        GuideBeside([.. s_nextPair]);
        WaitForStepEnd();
    }
}
