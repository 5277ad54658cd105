using Social;

namespace TavinWendle;

/// <summary>The very first lesson: three acorns side by side make a tree. Whoever has played elsewhere is offered that progress first.</summary>
[LessonBoard(Free = "1,1 2,1 3,1 0,3", Cells = "2,2")]
public sealed class TutorialFirstMatch : TutorialGeneric
{
    private const int Goal = 13;
    private const int OrderOfGoal = 101;
    private const int OrderOfArrow = 201;

    private const float SecondsBeforeGoal = 2;
    private const float SecondsBeforeArrow = 1.5f;
    private const float SecondsAfterGoal = 0.2f;
    private const float SecondsToHideArrow = 0.7f;

    private static readonly Vector2 s_foot = new(0, 15);

    /// <summary>The light shows the three cells of the lesson and no other: there the acorns go.</summary>
    private static readonly Vector3 s_row = new(5, 3, 1);

    private readonly List<CellPoint> points = [new(1, 1), new(2, 1), new(3, 1)];

    public TutorialFirstMatch(GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
        : base("first_match", gameboard, gameboardRenderer, logicProcessor)
    {
        SetStorageState(false);
        DestroyHelipad();
        HideShopButton();
        // Who taps on while the level loads must not drop a piece before he sees where it belongs.
        gameboard.LockAllCells();
        // A merged piece stays where it is, so each drop is a whole move.
        logicProcessor.AddPermanentStepFlag(StepFlags.SkipLevitation);
        SyncStatus syncStatus = SyncController.Instance.GetSyncStatus();
        Logger.Log($"TutorialFirstMatch: syncStatus: {syncStatus}");
        if (syncStatus == SyncStatus.DataAvailable)
        {
            ShowSyncDialog();
        }
        else
        {
            ShowFirstBober();
        }
    }

    /// <summary>It comes when nobody has to decide about an older progress any more.</summary>
    public override bool AllowAutoShowRespawnOnLevelLoad() => false;

    public void ShowSyncDialog()
    {
        Logger.Log("TutorialFirstMatch: ShowSyncDialog");
        DialogSyncDef def = DialogSyncDef.ForWaitingCopy();
        def.OnCloseWithoutSceneChange = _ => ShowFirstBober();
        if (!DialogSync.CreateAndShow(def, doNotShowErrorMessagebox: true))
        {
            ShowFirstBober();
        }
    }

    /// <summary>Tavin's welcome comes with the lit cells, so that the first thing to see is something to do.</summary>
    public void ShowFirstBober()
    {
        Logger.Log("TutorialFirstMatch: ShowSyncDialog: ShowFirstBober");
        EventDispatcher.Instance.Raise(new TutorialBoberClosedEvent { ForceNextStep = true });
        EventDispatcher.Instance.Raise(new ToggleRegionsForPieceEvent { Animated = true, Enabled = true, Sources = [PieceDragSource.Respawn] });
    }

    protected override void Step1()
    {
        AnalyticsStepStarted(10);
        ShowMessage(new MessageDef
        {
            Hero = MessageHero.Tavin,
            Direction = Direction.Right,
            PositionBubble = At(5, 3),
            PositionMask1 = At(2, 1),
            ScaleMask1 = s_row,
            PositionMask2 = Source,
            ScaleMask2 = new Vector3(2),
            Text = $"{Words("tutorial.1.bober.welcome")}\n{Words("tutorial.1.bober.1-1")}",
        }, () =>
        {
            TakeHandToSource();
            ShowWhatGrows();
        });
    }

    protected override void Step2()
    {
        AnalyticsStepStarted(20);
        ShowWhatGrows();
    }

    protected override void Step3()
    {
        AnalyticsStepStarted(30);
        ShowWhatGrows();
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

    /// <summary>From here on the hand only proposes.</summary>
    protected override void Step5()
    {
        AnalyticsStepStarted(50);
        ClearHighlight();
        m_gameboard.UnlockAllCells();
        m_tutorialHandController.Enable();
        HighlightAndPointCell(new CellPoint(0, 3));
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

    /// <summary>Only the lit cells take an acorn. The hand fills them in their order, and on the last one the oak will grow.</summary>
    private void ShowWhatGrows()
    {
        m_gameboard.LockAllCells();
        ClearHighlight();
        RemoveAllTutorialImage();
        List<CellPoint> free = points.FindAll(IsFree);
        foreach (CellPoint point in free)
        {
            HighlightPoint(point, hideFilling: true);
            if (point == free[^1])
            {
                AddTutorialImageInCell("WhitePieces_fir", point, s_foot);
            }
            else
            {
                AddTutorialImageInCell("WhitePieces_firSmall", point, Vector2.Zero);
            }
        }
        PointHandToCell(free[0]);
    }

    private bool IsFree(CellPoint point) => m_gameboard.GetPieceAtCell(point) == PieceType.Free;

    private void PointBesideAcorns()
    {
        ClearHighlight();
        m_gameboard.UnlockAllCells();
        HighlightCellsNearTypeAndShowHand(PieceType.A1);
    }

    /// <summary>The goal shines over the dimmed screen, with an arrow below it, while Tavin explains it.</summary>
    private IEnumerable<Wait> ExplainGoal()
    {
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
        bubble.Subject = m_gameboardRenderer.GetPieceAt(m_logicProcessor.FindAllCellsWithType(PieceType.A2)[0]);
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
