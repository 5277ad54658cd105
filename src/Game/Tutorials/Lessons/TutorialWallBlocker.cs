namespace TavinWendle;

/// <summary>Merges beside a wall break it; a saw does it at once, as soon as there is one.</summary>
[LessonBoard(Free = "3,3")]
public sealed class TutorialWallBlocker : TutorialGeneric
{
    private static readonly PieceType[] s_walls = [PieceType.E1, PieceType.E2, PieceType.E3, PieceType.E4];

    public TutorialWallBlocker(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("TutorialWallBlocker", gameboard, gameboardRenderer, logicProcessor)
    {
        LockTools();
        Say("tutorial.block.bober.1-1", Direction.Left, At(-1, 5, 0, -0.5f), At(3, 3, 0, -0.5f), 5.5f, () =>
        {
            Guide(new CellPoint(3, 3), isMarked: false);
            WaitForStepEnd();
        });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        TutorialMessage.Close();
    }

    /// <summary>The player goes on by himself until a saw comes out of a box.</summary>
    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        GiveToolsBack();
        WaitForPiece(PieceType.Saw, () =>
        {
            SetStep(3);
            NextStep();
        });
        IsWorks = false;
    }

    protected override void Step3() => SetStep(2);

    protected override void Step4()
    {
        bool isKnown = GameManager.Instance.CurrentStats.GetValue(LevelStatsFields.UsesSawOnPiece + nameof(PieceType.E2), 0) >= 1;
        List<CellPoint> walls = [.. s_walls.SelectMany(type => m_logicProcessor.FindAllCellWithObjectOfType(type))];
        if (isKnown || walls.Count == 0)
        {
            NextStep();
            return;
        }
        AnalyticsStepStarted(30);
        IsWorks = true;
        m_storage?.IsTouchEnabled = false;
        ChangeLockStateForInventoryItems(false);
        CellPoint target = walls[RandomUtils.IntRangeWithFixedSeed(0, walls.Count)];
        m_gameboard.LockAllCells();
        Say("tutorial.block.bober.1-2", Direction.Right, At(5, 4, -0.5f), At(target.x, target.y), 2.5f, () => Guide(target, isMarked: false));
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(40);
        Reset();
        m_storage?.IsTouchEnabled = true;
        GiveToolsBack();
        TutorialMessage.Close();
        Complete();
    }
}
