namespace TavinWendle;

/// <summary>
/// The board of the level that is played: its pieces, fog, souls, locked cells and booster slots. Whether a piece may be
/// placed is decided here; what a placement sets off, by the <see cref="TavinWendle.LogicProcessor"/>.
/// </summary>
public partial class GameBoard : CommonBehaviour
{
    private readonly FogLifting m_fog;
    private readonly LevelEnding m_ending;
    private readonly BoardTaps m_taps;
    private readonly PlacingRules m_placingRules;
    private readonly MoveReplay m_replay;
    private readonly Rescue m_rescue;
    private readonly GameOverRules m_gameOver;
    private readonly PieceWatch m_watch;
    private LogicProcessor? m_logicProcessor;
    private GameBoardSettings? m_settings;
    private GameBoardRenderer? m_renderer;
    private GameBoardLevel? m_level;
    private PieceType[,]? m_logicMatrix;
    private CellModifierType[,] m_modifiersMatrix = new CellModifierType[0, 0];
    private Dictionary<object, PieceSoul> m_souls = [];
    private int m_uniqueEntityId;

    public GameBoard()
    {
        m_watch = new PieceWatch(this);
        m_fog = new FogLifting(this);
        m_ending = new LevelEnding(this);
        m_taps = new BoardTaps(this);
        m_placingRules = new PlacingRules(this);
        m_replay = new MoveReplay(this);
        m_rescue = new Rescue(this);
        m_gameOver = new GameOverRules(this);
    }

    [Doc("The booster slots are made below it.")]
    public SceneObject? InventoryHost { get; set; }

    [Doc("Keeps one piece for later.")]
    public Storage? Storage { get; set; }

    [Doc("The next-piece slot.")]
    public Respawn? Respawn { get; set; }

    [Doc("The slots of the helicopter.")]
    public Helipad? Helipad { get; set; }

    [Doc("Shows the sheriff.")]
    public Component? CellsKillerView { get; set; }

    /// <summary>The rules. They are added when the object has none.</summary>
    public LogicProcessor LogicProcessor
    {
        get
        {
            if (m_logicProcessor is null)
            {
                m_logicProcessor = GetComponent<LogicProcessor>() ?? Host.Add<LogicProcessor>();
                m_logicProcessor.Init();
            }
            return m_logicProcessor;
        }
    }

    public GameBoardSettings Settings => m_settings ??= GetComponent<GameBoardSettings>()!;
    public GameBoardRenderer? GameBoardRenderer => m_renderer ??= GetComponent<GameBoardRenderer>();
    public GameBoardLevel Level => m_level ??= GetComponent<GameBoardLevel>()!;
    public PieceType[,] LogicMatrix => m_logicMatrix!;
    public CellModifierType[,] ModifiersMatrix => m_modifiersMatrix;

    /// <summary>By cell, or by the source of a piece that waits there.</summary>
    public Dictionary<object, PieceSoul> Souls => m_souls;
    public Dictionary<string, GameBoardEntity> GameBoardEntities { get; set; } = [];
    public CellsKiller? CellsKiller { get; private set; }
    public TutorialController? TutorialController { get; set; }

    /// <summary>The board only shows a level before it is played.</summary>
    public bool IsPreviewMode { get; private set; }
    public FieldSituation LastFieldSituation { get; internal set; }

    /// <summary>The moves placed so far.</summary>
    public int CurrentStep { get; set; }
    public int LastStepWhenLevelSaved { get; set; }
    public int LightingUseOnBombCount { get; set; }
    public int LightingUseOnBombFromDialogCount { get; set; }
    public bool IsCurrentLevelWithBombs { get; set; }
    public bool IsLevitationOnLastStep { get; set; }

    public PieceType GetPieceAtCell(CellPoint point) => m_logicMatrix is null ? PieceType.None : m_logicMatrix[point.x, point.y];

    public CellModifierType GetCellModifiers(CellPoint point) => m_modifiersMatrix[point.x, point.y];

    public PieceType[,] GetLogicMatrixClone() => (PieceType[,])LogicMatrix.Clone();

    public CellModifierType[,] GetModifiersMatrixClone() => (CellModifierType[,])m_modifiersMatrix.Clone();

    public Dictionary<object, PieceSoul> GetSoulsDictionaryClone() => m_souls.Clone();

    public virtual int GetNextUniqueEntityId() => m_uniqueEntityId++;

    public virtual PieceSoul? GetSoulForCellPoint(CellPoint point) => m_souls.GetValueOrDefault(point);

    public void AddPieceToBoard(PieceType type, CellPoint point)
    {
        LogicMatrix[point.x, point.y] = type;
        LogicProcessor.ForgetCrystalPoints();
    }

    public void RemovePieceFromBoard(CellPoint point) => AddPieceToBoard(PieceType.Free, point);

    /// <summary>The piece goes with all that belongs to it, and its cargo flies on.</summary>
    internal void TakePieceOff(CellPoint point)
    {
        m_watch.SaveCargoOf(point);
        LogicProcessor.RemoveSoulByDependency(SoulDependency.Piece, point, m_souls);
        RemovePieceFromBoard(point);
    }

    public void UpgradePieceOnBoard(CellPoint point, PieceType type)
    {
        RemovePieceFromBoard(point);
        AddPieceToBoard(type, point);
    }

    public virtual void SwapPieceAt(CellPoint point, PieceType type)
    {
        if (GetPieceAtCell(point) != PieceType.None)
        {
            GameBoardRenderer?.Changes.ShowNow(point);
            AddPieceToBoard(type, point);
            GameBoardRenderer?.SwapPieceOnBoard(point, type, true, 0);
        }
    }

    /// <summary>The cell is gone for good, and all that lived on it. Cargo flies on, and a prize goes to the player.</summary>
    public void RemoveCellFromField(CellPoint point)
    {
        GameBoardRenderer?.Changes.ShowNow(point);
        GetSoulForCellPoint(point)?.GetSoulForType<FieldRewardSoul>()?.OnTap(point);
        m_watch.SaveCargoOf(point);
        RemoveSoulsOfCell(point);
        m_modifiersMatrix[point.x, point.y] = CellModifierType.Standard;
        AddPieceToBoard(PieceType.Wall, point);
        GameBoardRenderer?.RemovePieceFromBoard(point, true);
        GameBoardRenderer?.RemoveModifierFromBoard(CellModifierType.FogOfWar, point, destroy: true);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<PieceDragDropEvent>(m_taps.OnPieceDragDropEvent);
        this.Hear<PieceReleaseEvent>(m_taps.OnPieceReleaseEvent);
        this.Hear<GameboardAnimationsCompletedEvent>(m_ending.OnGameboardAnimationsCompletedEvent);
        this.Hear<TapGameBoardWhenPieceSelectedEvent>(m_taps.OnTapGameBoardWhenPieceSelectedEvent);
        this.Hear<TapGameBoardWhenNoPieceSelectedEvent>(m_taps.OnTapGameBoardWhenNoPieceSelectedEvent);
        this.Hear<UnlockGameboarCellsEvent>(OnUnlockGameboarCellsEvent);
        this.Hear<PieceBuildedEvent>(OnPieceBuildedEvent);
        this.Hear<ReviveEvent>(_ => m_watch.Look());
        this.Hear<GameboardAnimationsCompletedEvent>(OnMoveShown, ListnerPriority.Low);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        FindNeighbours();
    }

    private void OnMoveShown(GameboardAnimationsCompletedEvent e)
    {
        m_watch.MoveCargo();
        LevelUtils.SaveLastMove();
    }

    private void FindNeighbours()
    {
        m_settings = GetComponent<GameBoardSettings>();
        m_renderer = GetComponent<GameBoardRenderer>();
        m_level = GetComponent<GameBoardLevel>();
        TutorialController = GetComponent<TutorialController>();
    }
}
