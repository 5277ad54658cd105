namespace TavinWendle;

/// <summary>
/// A lesson on the board. The player's own moves lead it from step to step; each step says, marks and opens what the next
/// move needs. Locks and marks hold for one move, because the board clears them with every piece that is placed.
/// </summary>
public abstract partial class TutorialGeneric
{
    private const int LastStep = 14;

    /// <summary>No step of a lesson has this number, so whatever still asks for one finds an empty step.</summary>
    private const int AfterAllSteps = 100000;

    protected readonly GameBoard m_gameboard;
    protected readonly GameBoardRenderer m_gameboardRenderer;
    protected readonly LogicProcessor m_logicProcessor;
    protected readonly TutorialHandController m_tutorialHandController;
    protected readonly Respawn m_respawn;
    protected readonly Storage? m_storage;
    protected readonly Helipad? m_helipad;

    private readonly string m_name;
    private readonly List<IDisposable> m_heard = [];
    private int m_step;
    private int m_analyticsStep;
    private bool m_isWorks;

    protected TutorialGeneric(string name, GameBoard gameboard, GameBoardRenderer gameboardRenderer, LogicProcessor logicProcessor)
    {
        LeakWatcher.Watch(this);
        m_name = name;
        m_gameboard = gameboard;
        m_gameboardRenderer = gameboardRenderer;
        m_logicProcessor = logicProcessor;
        m_respawn = Scene.Find<Respawn>()!;
        m_storage = Scene.Find<Storage>();
        m_helipad = Scene.Find<Helipad>();
        m_tutorialHandController = ResourcesManager.Instance.Load<SceneObject>("Tutorial/TutorialHand")!
            .Copy(gameboard.Host.Parent).GetComponent<TutorialHandController>()!;
        m_tutorialHandController.Disable();
        Hear<MoveMadeEvent>(OnMoveMadeEvent);
        Hear<TutorialBoberClosedEvent>(OnTutorialBoberClosedEvent);
        Hear<TutorialNextStepEvent>(OnTutorialNextStepEvent);
        Hear<TapGameBoardWhenPieceSelectedEvent>(OnTapGameBoard, ListnerPriority.Low);
        Hear<TapGameBoardWhenNoPieceSelectedEvent>(OnTapWithEmptyHand);
        Hear<GameOverEvent>(OnGameOverEvent);
        IsWorks = true;
    }

    /// <summary>The lesson leads the player at the moment.</summary>
    public bool IsWorks
    {
        get => m_isWorks;
        set
        {
            m_isWorks = value;
            EventDispatcher.Instance.Raise(new TutorialWorksEvent { IsWorks = value });
        }
    }

    /// <summary>The hand shows what the player should do now.</summary>
    public virtual bool IsPointing => m_isWorks && m_tutorialHandController is { IsPointing: true };

    public int GetStep() => m_step;

    /// <summary>The board goes before it has ended.</summary>
    public void CutShort()
    {
        SetStep(AfterAllSteps);
        IsWorks = false;
        Destroy();
    }

    /// <summary>
    /// An open cell is meant for the piece that the hand brings there. Whoever taps it without having taken that up has it in hand now.
    /// </summary>
    public void TakeUpFor(CellPoint cell)
    {
        if (IsPointing && m_tutorialHandController.FindSource() is { IsPieceSelected: false } source && m_gameboard.Fits(source.GetContainedPiece()!, cell))
        {
            source.SelectPiece();
        }
    }

    /// <summary>The lesson has shown something on this cell that a tap there means.</summary>
    public virtual bool AnswersTapOn(CellPoint cell) => false;

    /// <summary>Somebody has just said that the player may tap there. The tap that ended his words does so.</summary>
    public virtual bool HasAskedForTapOn(CellPoint cell) => false;

    /// <summary>Now the next piece belongs into the basket, and nowhere else.</summary>
    public bool IsPointingToBasket => IsPointing && m_storage is { } basket && Vector2.Distance(m_tutorialHandController.FinishPoint, PlaceOf(basket)) < 1;

    /// <summary>Names the words with which a closed cell answers, if it isn't enough that others glow.</summary>
    public virtual string? Refusal => IsPointingToBasket ? "OnlyBasket" : null;

    /// <summary>Runs nothing; the next step is the one after it.</summary>
    public void SetStep(int newStep) => m_step = newStep;

    /// <summary>The next-piece slot shows itself when the level stands.</summary>
    public virtual bool AllowAutoShowRespawnOnLevelLoad() => true;

    /// <summary>The board goes.</summary>
    public virtual void Destroy()
    {
        m_heard.ForEach(static one => one.Dispose());
        m_heard.Clear();
    }

    public void NextStep()
    {
        m_step++;
        RunStep(m_step);
    }

    protected virtual void Step1() { }

    protected virtual void Step2() { }

    protected virtual void Step3() { }

    protected virtual void Step4() { }

    protected virtual void Step5() { }

    protected virtual void Step6() { }

    protected virtual void Step7() { }

    protected virtual void Step8() { }

    protected virtual void Step9() { }

    protected virtual void Step10() { }

    protected virtual void Step11() { }

    protected virtual void Step12() { }

    protected virtual void Step13() { }

    protected virtual void Step14() { }

    protected virtual void DefaultStep() => IsWorks = false;

    protected virtual void Complete() => IsWorks = false;

    /// <summary>Everything that the lesson has closed is open again.</summary>
    protected void Finish()
    {
        Reset();
        GiveToolsBack();
        Complete();
    }

    /// <summary>A piece that only begins to float is no finished move. One that was under way when the awaited piece came is no answer.</summary>
    protected virtual void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (!e.LevitationStarted && (!IsAwaitedPieceNext || e.PlacedPieceType == m_pieceWaitedFor))
        {
            NextStep();
        }
    }

    /// <summary>Listens until the lesson ends with its board, or the answer is disposed.</summary>
    protected IDisposable Hear<T>(EventDelegate<T> handler, ListnerPriority priority = ListnerPriority.Normal) where T : GameEvent
    {
        IDisposable heard = m_gameboard.Hear(handler, priority);
        m_heard.Add(heard);
        return heard;
    }

    /// <summary>Goes on with the step after a while, unless the game is over by then.</summary>
    protected void Later(float seconds, Action then) => m_gameboard.Later(seconds, then).Id(this);

    /// <summary>The slot, the cells and the hand are as before the lesson.</summary>
    protected void Reset()
    {
        m_respawn.IsTouchEnabled = true;
        m_tutorialHandController.Disable();
        ClearHighlight();
        if (!m_gameboard.IsLevitationOnLastStep)
        {
            m_gameboard.UnlockAllCells();
        }
    }

    /// <summary>Reports that the step before it was mastered, too.</summary>
    protected void AnalyticsStepStarted(int step)
    {
        AnalyticsStepCompleted();
        m_analyticsStep = step;
        Report(AnalyticsDetails3.Start);
    }

    private void AnalyticsStepCompleted()
    {
        if (m_analyticsStep >= 1)
        {
            Report(AnalyticsDetails3.Success);
        }
    }

    private void Report(AnalyticsDetails3 action) => AnalyticsController.Instance.Event(
        AnalyticsDetails1.Progression, AnalyticsDetails2.Tutorial, action, $"{m_name}_{m_analyticsStep}",
        AnalyticsSets.Basic | AnalyticsSets.Player | AnalyticsSets.Economy | AnalyticsSets.Progression, m_analyticsStep, 0);

    private void RunStep(int number)
    {
        Action step = number switch
        {
            1 => Step1,
            2 => Step2,
            3 => Step3,
            4 => Step4,
            5 => Step5,
            6 => Step6,
            7 => Step7,
            8 => Step8,
            9 => Step9,
            10 => Step10,
            11 => Step11,
            12 => Step12,
            13 => Step13,
            LastStep => Step14,
            _ => DefaultStep,
        };
        step();
    }

    private void OnTutorialBoberClosedEvent(TutorialBoberClosedEvent e)
    {
        if (m_step == 0 || e.ForceNextStep)
        {
            NextStep();
        }
    }

    private void OnTutorialNextStepEvent(TutorialNextStepEvent e) => NextStep();

    /// <summary>Who taps a closed cell sees the piece shake its head, and the open cells light up.</summary>
    private void OnTapGameBoard(TapGameBoardWhenPieceSelectedEvent e)
    {
        if (m_isWorks && !e.IsPiecePlaced && e.Piece is { } piece)
        {
            EventDispatcher.Instance.Raise(new ResetDragSourcesEvent { IsShakeAllowed = true });
            m_gameboardRenderer.FlashCellsFor(piece);
        }
    }

    /// <summary>What has to be taken up first calls the player.</summary>
    private void OnTapWithEmptyHand(TapGameBoardWhenNoPieceSelectedEvent e)
    {
        if (IsPointing && (m_tutorialHandController.FindSource() ?? m_respawn) is var source && source.GetContainedPiece() is { } piece)
        {
            source.Shake(piece);
        }
    }

    /// <summary>Who wins or loses in the middle of a lesson is led no further, and finds nothing locked if he plays on.</summary>
    private void OnGameOverEvent(GameOverEvent e)
    {
        TutorialMessage.Close();
        Tweens.Kill(this);
        m_emptyStump?.Dispose();
        if (!m_isWorks)
        {
            return;
        }
        SetStep(LastStep);
        StopWaiting();
        Reset();
        RemoveAllTutorialImage();
        if (e.Result != GameOverResult.Success)
        {
            GiveToolsBack();
        }
        IsWorks = false;
    }
}
