using Social;

namespace TavinWendle;

/// <summary>The very first lesson: three acorns side by side make a tree. Whoever has played elsewhere is offered that progress first.</summary>
[LessonBoard(Free = "1,1 2,1 3,1 0,3", Cells = "2,2")]
public sealed class TutorialFirstMatch : TutorialGeneric
{
    private const int Welcome = 12;
    private const int Goal = 13;
    private const int OrderOfGoal = 101;
    private const int OrderOfArrow = 201;

    private const float SecondsBeforeGoal = 2;
    private const float SecondsBeforeArrow = 1.5f;
    private const float SecondsAfterGoal = 0.2f;
    private const float SecondsToHideArrow = 0.7f;

    private readonly List<CellPoint> points = [new(1, 1), new(2, 1), new(3, 1)];

    public TutorialFirstMatch(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("first_match", gameboard, gameboardRenderer, logicProcessor)
    {
        SetStorageState(false);
        DestroyHelipad();
        HideShopButton();
        // Who taps on while the level loads must not drop a piece before he is welcomed.
        gameboard.LockAllCells();
        // A merged piece stays where it is, so each drop is a whole move.
        logicProcessor.AddPermanentStepFlag(StepFlags.SkipLevitation);
        SyncStatus syncStatus = SyncController.Instance.GetSyncStatus();
        if (syncStatus == SyncStatus.DataAvailable)
        {
            ShowSyncDialog();
        }
        else
        {
            ShowFirstBober();
        }
    }

    /// <summary>It comes after the welcome.</summary>
    public override bool AllowAutoShowRespawnOnLevelLoad() => false;

    public void ShowSyncDialog()
    {
        DialogSyncDef def = DialogSyncDef.ForWaitingCopy();
        def.OnCloseWithoutSceneChange = _ => ShowFirstBober();
        if (!DialogSync.CreateAndShow(def, doNotShowErrorMessagebox: true))
        {
            ShowFirstBober();
        }
    }

    public void ShowFirstBober()
    {
        TutorialBober bubble = TutorialBober.CreateAndShow();
        bubble.AddBuble(Welcome);
        bubble.ShineOn(m_gameboard.Host);
        bubble.AddCallbackOnEvent(DialogState.EndHideAnimation, static () =>
        {
            EventDispatcher.Instance.Raise(new TutorialBoberClosedEvent { ForceNextStep = true });
            ToggleStump(true);
        });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        TutorialMessage.CreateAndShow(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Right,
            PositionBubble = At(5, 3),
            PositionMask1 = At(2, 2, cellsUp: -0.5f),
            ScaleMask1 = new Vector3(5),
            PositionMask2 = Source,
            ScaleMask2 = new Vector3(2),
            Text = Words("tutorial.1.bober.1-1"),
        }, () =>
        {
            TakeHandToSource();
            m_gameboard.LockAllCells();
            foreach (CellPoint point in points)
            {
                m_gameboard.UnlockCell(point);
                AddTutorialImageInCell("WhitePieces_firSmall", point, Vector2.Zero);
            }
            HighlightAndPointCell(points[0], hideFilling: true);
            AddTutorialImageInCell("WhitePieces_Arrow2", points[0], new Vector2(50, 50));
            AddTutorialImageInCell("WhitePieces_Arrow1", points[1], new Vector2(0, 50));
            AddTutorialImageInCell("WhitePieces_Arrow2", points[2], new Vector2(-50, 50), isFlipX: true);
            AddTutorialImageInCell("WhitePieces_fir", new CellPoint(2, 2), new Vector2(0, 15));
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        m_gameboard.LockAllCells();
        foreach (CellPoint point in points)
        {
            if (IsFree(point))
            {
                m_gameboard.UnlockCell(point);
            }
            else
            {
                RemoveTutorialImage(point, Vector2.Zero);
                HighlightAndPointCell(point == points[2] ? points[0] : points[2], hideFilling: true);
            }
        }
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        m_gameboard.LockAllCells();
        foreach (CellPoint point in points)
        {
            if (IsFree(point))
            {
                HighlightAndPointCell(point, hideFilling: true);
            }
            else
            {
                RemoveTutorialImage(point, Vector2.Zero);
            }
        }
    }

    /// <summary>The first tree: now there is something that the goal can be explained with.</summary>
    protected override void Step4()
    {
        AnalyticsStepStarted(40);
        RemoveAllTutorialImage();
        TutorialMessage.Close();
        m_gameboard.LockAllCells();
        m_tutorialHandController.Disable();
        OverrideHandSortingOrder(true);
        m_gameboard.Perform(ExplainGoal());
    }

    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        Guide(new CellPoint(0, 3));
    }

    protected override void Step6()
    {
        AnalyticsStepStarted(60);
        PointBesideAcorns();
    }

    protected override void Step7()
    {
        AnalyticsStepStarted(70);
        PointBesideAcorns();
    }

    protected override void Step8()
    {
        AnalyticsStepStarted(80);
        m_gameboardRenderer.TutorialCellsController!.ClearAllTutorialCells();
        m_tutorialHandController.Disable();
        IsWorks = false;
    }

    private bool IsFree(CellPoint point) => m_gameboard.GetPieceAtCell(point) == PieceType.Free;

    private void PointBesideAcorns()
    {
        ClearHighlight();
        m_gameboard.LockAllCells();
        if (!HighlightCellsNearTypeAndShowHand(PieceType.A1))
        {
            LetGo();
        }
    }

    /// <summary>The goal shines over the dimmed screen, with an arrow below it, while Tavin explains it.</summary>
    private IEnumerable<Wait> ExplainGoal()
    {
        using IDisposable stump = KeepStumpEmpty();
        SceneObject goal = Scene.Find("TargetPiecePrefab(Clone)")!;
        Canvas lifted = Lift(goal, OrderOfGoal);
        using (m_gameboard.HoldInput())
        {
            yield return Wait.Seconds(SecondsBeforeGoal);
        }
        // The arrow will stand where the chain of pieces is shown.
        Scene.Find<HintsScript>()?.RemoveHints(forceHide: true, delayHide: 0);
        bool isHidden = false;
        TutorialBober bubble = TutorialBober.CreateAndShow();
        bubble.AddBuble(Goal);
        bubble.ShineOn(m_gameboard.Host);
        bubble.AddCallbackOnEvent(DialogState.EndHideAnimation, () => isHidden = true);
        yield return Wait.Seconds(SecondsBeforeArrow);
        TutorialArrow? arrow = null;
        if (!isHidden)
        {
            arrow = TutorialArrow.CreateAndShow(Direction.Up, goal, new Vector2(0, -62), Scene.Find("CanvasUI")!);
            Lift(arrow.Host, OrderOfArrow);
        }
        yield return Wait.Until(() => isHidden);
        yield return Wait.Seconds(SecondsAfterGoal);
        goal.Remove(lifted);
        arrow?.Hide(SecondsToHideArrow, 0);
        EventDispatcher.Instance.Raise(new TutorialBoberClosedEvent { ForceNextStep = true });
    }
}
