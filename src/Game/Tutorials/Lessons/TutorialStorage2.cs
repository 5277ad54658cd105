namespace TavinWendle;

/// <summary>A piece that doesn't fit now waits in the basket, and merges a move later.</summary>
[LessonBoard(Filled = "0,1 0,2 1,1", Free = "1,2")]
public sealed class TutorialStorage2 : TutorialGeneric
{
    /// <summary>An acorn there makes an oak beside an oak.</summary>
    private static readonly CellPoint s_target = new(1, 2);

    public TutorialStorage2(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("storage2", gameboard, gameboardRenderer, logicProcessor)
    {
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        NextStep();
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        Vector2 basket = PlaceOf(m_storage!);
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(s_target.x, s_target.y, cellsUp: 1),
            PositionMask1 = At(s_target.x, s_target.y),
            ScaleMask1 = new Vector3(3),
            PositionMask2 = (Source + basket) / 2,
            ScaleMask2 = new Vector3(4.5f, 2.5f, 2),
            Text = Words("tutorial.storage2.bober.1-1"),
        }, () =>
        {
            TakeHandToSource();
            PointHandToStorage();
            AddTutorialImageInCell("WhitePieces_fir", s_target, Vector2.Zero);
            AddTutorialImageInCell("WhitePieces_Alert", s_target, Cell * 0.45f);
            AddTutorialImageInCell("WhitePieces_House", basket + new Vector2(0, 0.75f * Cell.Y));
            WaitForStoredPiece(NextStep);
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        RemoveAllTutorialImage();
        TutorialMessage.Close();
        m_storage!.IsTouchEnabled = false;
        AddTutorialImageInCell("WhitePieces_fir", s_target, Vector2.Zero);
        Guide(s_target);
        IDisposable? next = null;
        next = Hear<LogicStepStartEvent>(_ =>
        {
            next?.Dispose();
            RemoveAllTutorialImage();
        });
    }

    /// <summary>The new oak has landed. Wherever that was, the one in the basket is back in hand.</summary>
    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Reset();
        m_storage!.IsTouchEnabled = true;
        EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Storage, Tag = m_storage.Tag });
        PieceType stored = m_storage.GetContainedPieceType();
        List<CellPoint> cells = m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free)
            .FindAll(cell => m_logicProcessor.FindBestMatchForCrystal(cell, null, null) == stored);
        if (cells.Count == 0)
        {
            IsWorks = false;
            return;
        }
        m_respawn.IsTouchEnabled = false;
        m_gameboard.LockAllCells();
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
            TakeHandToSource();
            SetHandStartToStorge();
            HighlightAndPointCells(cells);
            WaitForStepEnd();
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
    }
}
