namespace TavinWendle;

/// <summary>A piece that doesn't fit now waits in the basket, and merges a move later.</summary>
[LessonBoard(Filled = "0,1 0,2 1,1", Free = "1,2")]
public sealed class TutorialStorage2 : TutorialGeneric
{
    /// <summary>An acorn there makes an oak beside an oak.</summary>
    private static readonly CellPoint s_target = new(1, 2);

    /// <summary>What a bright place needs around one thing, and for so many units between two.</summary>
    private static readonly Vector2 s_aroundOne = new(1.73f, 2.26f);
    private const float UnitsOfScale = 74;

    private IDisposable? m_tap;

    public TutorialStorage2(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("storage2", gameboard, gameboardRenderer, logicProcessor)
    {
        Config.UserManager.Instance.SetValue(UMFields.TUTORIAL_STORAGE_STATE, 1);
        NextStep();
    }

    /// <summary>The acorns that have to grow first are lit, and oak and basket. A tap on either of these does what is asked.</summary>
    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        m_gameboard.LockAllCells();
        Vector2 between = (Source + PlaceOf(m_storage!)) / 2;
        Vector2 apart = Vector2.Abs(Source - PlaceOf(m_storage!)) / UnitsOfScale;
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(1, 4),
            PositionMask1 = At(0, 1, 0.5f, 0.5f),
            ScaleMask1 = new Vector3(3),
            PositionMask2 = between,
            ScaleMask2 = new Vector3(apart + s_aroundOne, 2),
            Text = Words("tutorial.storage2.bober.1-1"),
        }, () =>
        {
            TakeHandToSource();
            PointHandToStorage();
            m_tap = Hear<PieceDragCancelEvent>(OnTapOnSource);
            WaitForStoredPiece(NextStep);
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        m_tap?.Dispose();
        TutorialMessage.Close();
        m_storage!.IsTouchEnabled = false;
        Guide(s_target);
    }

    /// <summary>
    /// The new oak has landed, and the player takes the one in the basket out by himself, or taps a cell for it: no other piece is in hand, and its
    /// cell and friends are lit. As long as it would merge nowhere it stays where it is, and he goes on with the next piece.
    /// </summary>
    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        Reset();
        m_storage!.IsTouchEnabled = true;
        PieceType stored = m_storage.GetContainedPieceType();
        if (stored == PieceType.None)
        {
            // He has taken it out by himself.
            SetStep(5);
            IsWorks = false;
            return;
        }
        List<CellPoint> cells = FindCellsFor(stored, m_logicProcessor.FindAllCellWithObjectOfType(PieceType.Free));
        if (cells.Count == 0)
        {
            SetStep(2);
            return;
        }
        CellPoint target = cells.MaxBy(static cell => (cell.y, cell.x));
        m_respawn.IsTouchEnabled = false;
        m_gameboard.LockAllCells();
        (Vector2 place, Vector3 scale) = Around(cells);
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Left,
            PositionBubble = At(target.x, target.y, cellsUp: 1),
            PositionMask1 = place,
            ScaleMask1 = scale,
            PositionMask2 = PlaceOf(m_storage),
            ScaleMask2 = new Vector3(2),
            Text = Words("tutorial.storage2.bober.2-1"),
        }, () =>
        {
            // By now the next piece has come into the hand.
            EventDispatcher.Instance.Raise(new DeselectAllPiecesEvent { Reason = PieceDeselectReason.DeselectAll });
            TakeHandToSource();
            SetHandStartToStorge();
            cells.ForEach(HighlightPoint);
            PointHandToCell(target);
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

    private void OnTapOnSource(PieceDragCancelEvent e)
    {
        if (e.Source == m_respawn.DragSource)
        {
            // The slot first ends its own answer to the tap.
            m_gameboard.Later(0, m_storage!.TakeSelectedPiece);
        }
    }
}
