namespace TavinWendle;

/// <summary>A piece that doesn't fit now waits in the basket, and merges a move later.</summary>
[LessonBoard(Filled = "0,1 0,2 1,1", Free = "1,2")]
public sealed class TutorialStorage2 : TutorialGeneric
{
    /// <summary>Here the acorns grow, and the oak would have friends.</summary>
    private CellPoint m_target;

    public TutorialStorage2(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("storage2", gameboard, gameboardRenderer, logicProcessor)
    {
        HideTools();
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
    }

    private Vector2 AboveBasket => PlaceOf(m_storage!) + new Vector2(0, 0.75f * Cell.Y);

    protected override void Step1()
    {
        List<CellPoint> free = m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free);
        if (free.Count == 0)
        {
            SetStep(4);
            NextStep();
            return;
        }
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        m_respawn.IsTouchEnabled = false;
        m_target = free[0];
        TutorialMessage.CreateAndShow(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(m_target.x, m_target.y, cellsUp: 1),
            PositionMask1 = At(m_target.x, m_target.y),
            ScaleMask1 = new Vector3(3),
            IsMask1ForLater = true,
            PositionMask2 = (Source + AboveBasket) / 2,
            ScaleMask2 = TutorialMask.ScaleAround(Source, AboveBasket),
            Text = Words("tutorial.storage2.bober.1-1"),
        }, () =>
        {
            SetStorageState(true);
            TakeHandToSource();
            PointHandToStorage();
            m_respawn.IsTouchEnabled = true;
            AddTutorialImageInCell("WhitePieces_fir", m_target, Vector2.Zero);
            AddTutorialImageInCell("WhitePieces_Alert", m_target, Cell * 0.45f);
            AddTutorialImageInCell("WhitePieces_House", AboveBasket);
            WaitForStoredPiece(NextStep);
        });
    }

    /// <summary>The next piece goes wherever he likes.</summary>
    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        Reset();
        RemoveTutorialImage(AboveBasket);
        OpenBasket(false);
        TutorialMessage.Close();
        IDisposable? next = null;
        next = Hear<LogicStepStartEvent>(_ =>
        {
            next?.Dispose();
            RemoveAllTutorialImage();
        });
    }

    /// <summary>The oak comes into his hand. As long as it would merge nowhere it stays where it is, and he goes on with the next piece.</summary>
    protected override void Step3()
    {
        Reset();
        OpenBasket(true);
        PieceType stored = m_storage!.GetContainedPieceType();
        if (stored == PieceType.None)
        {
            // He has taken it out by himself.
            SetStep(4);
            NextStep();
            return;
        }
        List<CellPoint> cells = FindCellsFor(stored, m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free));
        if (cells.Count == 0)
        {
            SetStep(2);
            return;
        }
        AnalyticsStepStarted(30);
        m_gameboard.LockAllCells();
        m_respawn.IsTouchEnabled = false;
        (Vector2 place, Vector3 scale) = Around(cells);
        TutorialMessage.CreateAndShow(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(0, 5, -0.5f, -0.5f),
            PositionMask1 = place,
            ScaleMask1 = scale,
            PositionMask2 = PlaceOf(m_storage),
            ScaleMask2 = new Vector3(2),
            Text = Words("tutorial.storage2.bober.2-1"),
        }, () =>
        {
            // By now the next piece has come, and would be in his hand.
            EventDispatcher.Instance.Raise(new SelectPieceInRegionEvent { Source = PieceDragSource.Storage, Tag = m_storage.Tag });
            TakeHandToSource();
            SetHandStartToStorge();
            HighlightAndPointCells(cells);
            WaitForStepEnd();
        });
    }

    /// <summary>The oak lies in the shade as long as it can't be taken out.</summary>
    private void OpenBasket(bool isOpen)
    {
        m_storage!.IsTouchEnabled = isOpen;
        if (m_storage.GetContainedPiece() is { } piece)
        {
            piece.Color = (isOpen ? Color.White : Respawn.Shade) with { A = piece.Alpha };
        }
    }

    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        TutorialMessage.Close();
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Finish();
    }
}
