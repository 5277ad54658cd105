namespace TavinWendle;

/// <summary>A piece that doesn't fit now waits in the basket, and merges a move later.</summary>
[LessonBoard(Filled = "0,1", Free = "0,2")]
public sealed class TutorialStorage2 : TutorialGeneric
{
    private const float SecondsBeforeHand = 0.6f;

    private static readonly CellPoint s_acorn = new(0, 1);

    private CellPoint m_target;

    public TutorialStorage2(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("storage2", gameboard, gameboardRenderer, logicProcessor)
    {
        ChangeStateForInventoryItems(false);
        SetStorageState(false);
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        // Laid far away, the first acorn would leave the oak without a place to wait for.
        gameboard.Later(SecondsBeforeHand, () => GuideBeside(s_acorn));
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        Reset();
        m_gameboard.LockAllCells();
        m_respawn.IsTouchEnabled = false;
        List<CellPoint> free = m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        m_target = free.Where(cell => m_logicProcessor.FindBestMatchForCrystal(cell, null, null) == PieceType.A1)
            .OrderByDescending(IsBesideOak).Append(free[0]).First();
        Vector2 basket = PlaceOf(m_storage!);
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(m_target.x, m_target.y, cellsUp: 1),
            PositionMask1 = At(m_target.x, m_target.y),
            ScaleMask1 = new Vector3(3),
            PositionMask2 = (Source + basket) / 2,
            ScaleMask2 = new Vector3(4.5f, 2.5f, 2),
            Text = Words("tutorial.storage2.bober.1-1"),
        }, () =>
        {
            SetStorageState(true);
            m_gameboard.LockAllCells();
            TakeHandToSource();
            PointHandToStorage();
            m_respawn.IsTouchEnabled = true;
            m_storage!.IsTouchEnabled = true;
            AddTutorialImageInCell("WhitePieces_fir", m_target, Vector2.Zero);
            AddTutorialImageInCell("WhitePieces_Alert", m_target, Cell * 0.45f);
            AddTutorialImageInCell("WhitePieces_House", basket + new Vector2(0, 0.75f * Cell.Y));
            WaitForStoredPiece(NextStep);
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        RemoveTutorialImage(PlaceOf(m_storage!) + new Vector2(0, 0.75f * Cell.Y));
        m_storage!.IsTouchEnabled = false;
        m_gameboard.UnlockCell(m_target);
        TutorialMessage.Close();
        IDisposable? next = null;
        next = Hear<LogicStepStartEvent>(_ =>
        {
            next?.Dispose();
            RemoveAllTutorialImage();
        });
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        m_gameboard.LockAllCells();
        m_respawn.IsTouchEnabled = false;
        m_storage!.IsTouchEnabled = true;
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Storage, Tag = m_storage.Tag });
        PieceType stored = m_storage.GetContainedPieceType();
        List<CellPoint> cells = m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free)
            .FindAll(cell => m_logicProcessor.FindBestMatchForCrystal(cell, null, null) == stored);
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(-2, 4, -0.5f, -0.5f),
            PositionMask1 = At(1, 1, 0.5f, 0.5f),
            ScaleMask1 = new Vector3(6),
            PositionMask2 = PlaceOf(m_storage),
            ScaleMask2 = new Vector3(2),
            Text = Words("tutorial.storage2.bober.2-1"),
        }, () =>
        {
            WaitForStepEnd();
            if (cells.Count == 0)
            {
                LetGo();
                m_respawn.IsTouchEnabled = true;
                return;
            }
            m_gameboard.LockAllCells();
            TakeHandToSource();
            SetHandStartToStorge();
            HighlightAndPointCells(cells);
        });
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        TutorialMessage.Close();
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Reset();
        IsWorks = false;
        ChangeStateForInventoryItems(true);
    }

    private bool IsBesideOak(CellPoint cell) => m_logicProcessor.GetCellsNearPoint(cell).Exists(near => m_gameboard.GetPieceAtCell(near) == PieceType.A2);
}
