namespace TavinWendle;

/// <summary>John lifts a piece off the board, and the player puts it where it merges.</summary>
[LessonBoard(Free = "5,3", Filled = "0,3 2,3", Cells = "0,0 0,1 2,0 2,1 4,0 4,1")]
public sealed class TutorialJohn : BoosterTutorial
{
    private static readonly CellPoint s_first = new(0, 3);
    private static readonly CellPoint s_second = new(2, 3);
    private static readonly List<CellPoint> s_besideFirstPair = [new(0, 1), new(0, 0)];
    private static readonly List<CellPoint> s_besideSecondPair = [new(2, 1), new(2, 0)];

    public TutorialJohn(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("john", PieceType.Helicopter, gameboard, gameboardRenderer, logicProcessor)
    {
        AnalyticsStepStarted(10);
        SetStorageState(false);
        for (int boxes = 0; boxes < 3; boxes++)
        {
            logicProcessor.GboxLogicBehaviour.AddNextSpawnerPoints([new(5, 3)]);
        }
        ShowBoberWithDelay(0, [Words("tutorial.john.1-1")], NextStep, TextBoberEnum.John, Direction.Left);
        WaitForBooster();
    }

    protected override void Step1() => SetStep(0);

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        if (IsOfUse(s_first, s_besideFirstPair))
        {
            ExplainLift();
        }
        else
        {
            LetGo();
        }
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Reset();
        m_gameboard.LockAllCells();
        MoveMasks(At(1, 0, 0, 0.5f), new Vector3(4.5f), true, () =>
        {
            Guide(FindCellsForNextPiece(s_besideFirstPair));
            WaitForStepEnd();
        });
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        TutorialMessage.Close();
        WaitForBooster();
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Reset();
    }

    protected override void Step6()
    {
        if (!IsBoosterNext)
        {
            SetStep(5);
            return;
        }
        AnalyticsStepStarted(60);
        Reset();
        if (IsOfUse(s_second, s_besideSecondPair))
        {
            Guide(s_second, isMarked: false);
        }
    }

    protected override void Step7()
    {
        AnalyticsStepStarted(70);
        Reset();
        Guide(FindCellsForNextPiece(s_besideSecondPair));
    }

    protected override void Step8()
    {
        AnalyticsStepStarted(80);
        Reset();
        Complete();
    }

    /// <summary>If the piece would merge with nothing by now, John carries whatever the player likes.</summary>
    private bool IsOfUse(CellPoint cell, List<CellPoint> besidePair) => FindCellsFor(m_gameboard.GetPieceAtCell(cell), besidePair).Count > 0;

    /// <summary>Of all pieces, only the first one is bright and can be lifted.</summary>
    private void ExplainLift() => TutorialMessage.CreateAndShow(new MessageDef
    {
        Hero = MessageHero.John,
        Direction = Direction.Right,
        PositionBubble = At(6, 4, -0.5f),
        PositionMask1 = At(s_first.x, s_first.y),
        ScaleMask1 = new Vector3(2.5f),
        PositionMask2 = Source,
        ScaleMask2 = new Vector3(2),
        Text = Words("tutorial.john.1-2"),
    }, OpenAfterWords(() => Guide(s_first, isMarked: false)));
}
