namespace TavinWendle;

/// <summary>
/// Shows the board: its cells, pieces and souls, and what the rules have done. Also draws the small boards that show a
/// level before it is played.
/// </summary>
public partial class GameBoardRenderer : Component
{
    /// <summary>The id of every tween that a record waits for.</summary>
    public const int ANIMATION_ID = 1123345;

    private readonly StandingPieces m_standing;
    private readonly StepAnimations m_steps;
    private readonly StepQueue m_queue;
    private readonly BoardLife m_life;
    private readonly BesideBoard m_beside;
    private readonly CellMarks m_marks;
    private readonly BoardFilling m_filling;
    private readonly SoulViews m_soulViews;
    private readonly PieceTrail m_sparks;
    private GameBoardSettings? m_gameBoardSettings;
    private GameBoard? m_gameBoard;
    private LogicProcessor? m_logicProcessor;
    private UserInput? m_userInput;
    private LevitationCellsController? m_levitationCellsController;

    public GameBoardRenderer()
    {
        MissionsGameBoardRenderer = new MissionsGameBoardRenderer(this);
        m_frames = new CellFrames(this);
        m_pieceAtPointer = new PieceAtPointer(this, m_frames);
        m_boosterGuide = new BoosterGuide(this);
        m_ground = new BoardGround(this);
        m_sparks = new PieceTrail(this);
        m_standing = new StandingPieces(this);
        m_steps = new StepAnimations(this, m_standing);
        m_queue = new StepQueue(this, m_standing, m_steps);
        m_life = new BoardLife(this);
        m_beside = new BesideBoard(this);
        m_marks = new CellMarks(this);
        m_filling = new BoardFilling(this);
        m_soulViews = new SoulViews(this);
        Changes = new FieldChanges(this);
    }

    [Doc("Draws a level before it is played.")]
    public bool PreviewMode { get; set; }

    [Doc("Draws nothing.")]
    public bool UnitTestMode { get; set; }

    [Doc("Effects that stand free lie in it.")]
    public SceneObject? EffectsContainer { get; set; }

    [Doc("Shows what the move under the finger would score.")]
    public CanvasGroup? HintScoreEffect { get; set; }

    [Doc("Sparks behind a piece that flies.")]
    public ParticleSystem? TrailParticle { get; set; }

    [Doc("Shakes the camera.")]
    public LevelCompletedShake? Shake { get; set; }

    public GameBoardSettings CurrentGameBoardSettings => m_gameBoardSettings ??= GetComponent<GameBoardSettings>()!;
    public GameBoard CurrentGameBoard => m_gameBoard ??= GetComponent<GameBoard>()!;
    public LogicProcessor LogicProcessor => m_logicProcessor ??= CurrentGameBoard.LogicProcessor;
    public MissionsGameBoardRenderer MissionsGameBoardRenderer { get; }
    public MatchAnimator? MatchAnimator { get; private set; }
    public BonusEmmiter? BonusEmmiter { get; private set; }
    public MoveHighlightAnimator? MoveHighlightAnimator { get; private set; }
    public GamePlayTopPanel? GamePlayTopPanel { get; private set; }
    public GamePlayTopPanelResourcesController? GamePlayTopPanelResourcesController { get; private set; }
    public TutorialCellsController? TutorialCellsController { get; private set; }

    /// <summary>The view of a special event on this level.</summary>
    public SpecialEventViewController? CurrentSpecialEventViewController { get; set; }

    public virtual int AnimationId => ANIMATION_ID;

    /// <summary>Draws the board once it is filled.</summary>
    public void Init()
    {
        GameManager.Instance.GameBoardRenderer = this;
        if (!PreviewMode && !UnitTestMode)
        {
            MoveHighlightAnimator = new MoveHighlightAnimator(CurrentGameBoard, this);
            MoveHighlightAnimator.SubscribeEvents(m_userInput!);
        }
        DrawLayout();
        CreateBuilding();
        if (!UnitTestMode)
        {
            CreateSpecialEvent();
        }
        EventDispatcher.Instance.Raise(new GameBoardRendererInitEvent { CurrentGameBoardRenderer = this });
    }

    protected override void OnCreated() => TrailParticle?.Host.Active = false;

    protected override void OnStarted()
    {
        if (PreviewMode)
        {
            return;
        }
        m_userInput = GetComponent<UserInput>();
        MatchAnimator = GetComponent<MatchAnimator>();
        BonusEmmiter = GetComponent<BonusEmmiter>();
        TutorialCellsController = new TutorialCellsController(this);
        m_levitationCellsController = new LevitationCellsController(this);
        GamePlayTopPanel = Scene.Find<GamePlayTopPanel>();
        GamePlayTopPanelResourcesController = Scene.Find<GamePlayTopPanelResourcesController>();
        FollowInput();
        Subscribe();
    }

    protected override void OnFrame()
    {
        if (m_userInput is { } input && !UnitTestMode)
        {
            m_pieceAtPointer.Follow(input);
        }
        if (DeveloperSwitch.IsOn && Input.IsReleased(KeyCode.R))
        {
            AnimationFastForward();
            if (Input.IsDown(KeyCode.LeftControl))
            {
                SyncLogicAndView(true);
            }
        }
    }

    protected override void OnDestroyed()
    {
        if (TutorialCellsController is not null)
        {
            TutorialCellsController.OnDestroy();
            m_levitationCellsController?.OnDestroy();
        }
        MoveHighlightAnimator?.CleanupEventsSubscribtion();
    }

    private void FollowInput()
    {
        if (m_userInput is { } input)
        {
            input.OnGameBoardHoverLeave += OnGameBoardHoverLeave;
            input.OnGameBoardHoverMove += OnGameBoardHoverMove;
        }
    }

    private void Subscribe()
    {
        this.Hear<AnimateMissionDestroyPieceEvent>(OnAnimateMissionDestroyPieceEvent);
        this.Hear<AnimatePieceFlyEvent>(OnAnimatePieceFlyEvent);
        this.Hear<GameboardAnimationsCompletedEvent>(OnGameboardAnimationsCompletedEvent);
        this.Hear<GameOverEvent>(OnGameOverEvent);
        this.Hear<DialogChangedStateEvent>(m_ground.OnDialogChanged);
        this.Hear<ButterflyEndFlyingEvent>(m_life.OnButterflyEndFlyingEvent);
        this.Hear<PieceDragStartEvent>(e => m_boosterGuide.Show(e.piece));
        this.Hear<PieceSelectedEvent>(e => m_boosterGuide.Show(e.Piece));
        this.Hear<DeselectAllPiecesEvent>(_ => m_boosterGuide.Hide());
        this.Hear<PieceDragCancelEvent>(_ => m_boosterGuide.Show(m_userInput?.SelectedPieceDef?.Piece.OrNone()));
        this.Hear<MoveMadeEvent>(_ =>
        {
            m_boosterGuide.Hide();
            HideCellSelection();
        });
    }

    private void OnGameOverEvent(GameOverEvent e)
    {
        TutorialCellsController?.ClearAllTutorialCells();
        m_boosterGuide.Hide();
    }

    internal static SceneObject Template(string path) =>
        ResourcesManager.Instance.Load<SceneObject>(path) ?? throw new InvalidOperationException($"the board needs the template \"{path}\"");
}
