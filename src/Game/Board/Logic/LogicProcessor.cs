namespace TavinWendle;

/// <summary>
/// The rules of the board. A move runs as one step on copies of the board, and its result is written back at the
/// end; steps that follow from it run right after. What a step did is queued for the view, which never decides.
/// </summary>
public partial class LogicProcessor : Component
{
    private readonly TrollsAndFrogs m_trollsAndFrogs;
    private readonly MergeSearch m_merges;
    private readonly DefusedBombs m_bombs;
    private readonly MergePrizes m_prizes;
    private readonly RegionSearch m_regions;
    private readonly CrystalSearch m_crystals;
    private readonly Levitation m_levitation;
    private readonly SourceRefill m_refill;
    private readonly Placement m_placement;
    private readonly SawRules m_saw;
    private readonly SoulKeeper m_soulKeeper;
    private readonly List<StepDef> m_stepsQueue = [];
    private readonly ILogicBehaviour m_complexPieceSpawnerLogicBehaviour = new ComplexPieceSpawnerLogicBehaviour();
    private readonly ILogicBehaviour m_winStepLogicBehaviour = new WinStepLogicBehaviour();
    private readonly ILogicBehaviour m_endOfStepLogicBehaviour = new EndOfStepLogicBehaviour();
    private readonly ILogicBehaviour m_carouselLogicBehaviour = new CarouselLogicBehaviour();
    private readonly BlizzardLogicBehaviour m_blizzardLogicBehaviour = new();
    private readonly ILogicBehaviour m_fantomHintLogicBehaviour = new FantomHintLogicBehaviour();

    private GameBoard? m_gameBoard;
    private GameBoardRenderer? m_gameBoardRenderer;

    // The working copies. Between two steps they hold what the last one ended with.
    private PieceType[,]? m_logicMatrix;
    private CellModifierType[,]? m_modifiersMatrix;
    private Dictionary<object, PieceSoul>? m_souls;

    private PieceSoul? m_droppedPieceSoul;
    private StepFlags m_stepFlags;
    private StepFlags m_defaultStepFlags;
    private int m_subStepIndex;

    public LogicProcessor()
    {
        m_trollsAndFrogs = new TrollsAndFrogs(this);
        m_merges = new MergeSearch(this);
        m_bombs = new DefusedBombs(this);
        m_prizes = new MergePrizes(this);
        m_regions = new RegionSearch(this);
        m_crystals = new CrystalSearch(this);
        m_levitation = new Levitation(this);
        m_refill = new SourceRefill(this);
        m_placement = new Placement(this);
        m_saw = new SawRules(this);
        m_soulKeeper = new SoulKeeper(this);
    }

    public PieceType[,] LogicMatrix => m_logicMatrix!;
    public CellModifierType[,] ModifiersMatrix => m_modifiersMatrix!;
    public Dictionary<object, PieceSoul> Souls => m_souls!;
    public GameBoard CurrentGameBoard => m_gameBoard!;

    /// <summary>A step has changed the next piece and the souls, and the board doesn't know yet. What lands from an earlier move may come in between.</summary>
    internal bool IsAheadOfBoard { get; private set; }

    internal Dictionary<object, PieceSoul> PresentSouls => IsAheadOfBoard ? Souls : CurrentGameBoard.Souls;

    public StepDef CurrentStepDef { get; private set; } = new();
    public CellPoint CurrentStepDropPoint { get; private set; }
    public PieceDragSourceDef CurrentStepPieceDragSourceDef { get; private set; }

    /// <summary>The merges of the running step, in their order.</summary>
    public List<MatchStepDef> CurrentStepMatches { get; private set; } = [];

    /// <summary>Cells whose trapped troll turned into the next piece in this step.</summary>
    public List<CellPoint> CurrentStepUpgradedPieces { get; private set; } = [];
    public List<BonusDef> CurrentStepBonuses { get; set; } = [];

    /// <summary>Steps that wait for the running one to end.</summary>
    public List<StepDef> StepsQueue => m_stepsQueue;
    public int StepCounter { get; private set; }

    /// <summary>From the start of a move until the last step that follows from it has ended.</summary>
    public bool IsStepInProgress { get; private set; }

    /// <summary>A step has won the level. It stays so.</summary>
    public bool IsWinOnCurrentStep { get; internal set; }
    public bool IsUsedBoosterOnPreviousMove { get; private set; }

    /// <summary>The last move put down a piece that a booster had moved or cloned, and its merge floats.</summary>
    public bool IsMatchFromBoosterPiece { get; private set; }
    public bool IsChestUnlocked { get; set; }

    /// <summary>The merge whose result floats; -1 if none does.</summary>
    public int IndexOfMatchWithLevitation { get; set; }

    /// <summary>Where a crystal would merge, as found out during this step.</summary>
    public Dictionary<CellPoint, bool> CrystalPointsCache { get; } = [];
    public List<KeyValuePair<PieceType, CellPoint>> TargetCrystalMatchDef { get; } = [];

    /// <summary>Flags of every move that the player makes.</summary>
    public StepFlags DefaultStepFlags => m_defaultStepFlags;

    public StepFlags CurrentStepFlags
    {
        get => m_stepFlags;
        set => m_stepFlags = value;
    }

    /// <summary>What the player expects of his latest move. Nothing has moved by itself yet.</summary>
    internal FieldState? ForeseenField { get; private set; }

    internal GameBoardSettings? FieldSettings { get; private set; }

    internal List<IBoosterBehaviour> BoosterBehaviours { get; } = BoostersUtils.GetBoostersBehaviours();

    /// <summary>What the view is told of the merges of the running step.</summary>
    internal List<GameBoardAnimationMatch> MergesOfStep { get; } = [];

    public ILogicBehaviour GrowingPiecesLogicBehaviour { get; } = new BlockerEntityLogicBehaviour();
    public ILogicBehaviour FogLogicBehaviour { get; } = new FogCellModifierLogicBehaviour();
    public ILogicBehaviour SwarmLogicBehaviour { get; } = new MoveableEntityLogicBehaviour();
    public ILogicBehaviour SpawnerLogicBehaviour { get; } = new SpawnableEntityLogicBehaviour();
    public FieldRewardLogicBehaviour FieldRewardBehaviour { get; } = new();
    public GboxLogicBehaviour GboxLogicBehaviour { get; } = new();

    public BlizzardLogicBehaviour GetBlizzardLogicBehaviour() => m_blizzardLogicBehaviour;

    /// <summary>Finds the parts of the board on the same object.</summary>
    public void Init()
    {
        FieldSettings = GetComponent<GameBoardSettings>();
        m_gameBoard = GetComponent<GameBoard>();
        m_gameBoardRenderer = GetComponent<GameBoardRenderer>();
        m_currentStepLog.Clear();
    }

    public virtual IBoosterBehaviour? GetBoosterBehaviourByType(PieceType boosterType) =>
        BoosterBehaviours.Find(behaviour => behaviour.BoosterType == boosterType);

    /// <summary>Puts a step behind the running one.</summary>
    public void AddToStepQueue(StepDef stepDef) => m_stepsQueue.Add(stepDef);

    public void AddPermanentStepFlag(StepFlags flag)
    {
        m_defaultStepFlags = m_defaultStepFlags.Add(flag);
        m_stepFlags = m_stepFlags.Add(flag);
    }

    public void RemovePermanentStepFlag(StepFlags flag)
    {
        m_defaultStepFlags = m_defaultStepFlags.Remove(flag);
        m_stepFlags = m_stepFlags.Remove(flag);
    }

    /// <summary>Prepares the working copies for changes outside of a step.</summary>
    public void ForceCopyMatrix(PieceType[,] logicMatrix, CellModifierType[,] modifiersMatrix, Dictionary<object, PieceSoul> souls)
    {
        m_logicMatrix = Copy(logicMatrix);
        m_modifiersMatrix = Copy(modifiersMatrix);
        m_souls = souls.Clone();
    }

    /// <summary>The cells that have changed, with what stood there before.</summary>
    public static Dictionary<CellPoint, PieceType> DiffLogicMatrix(PieceType[,] prevMatrix, PieceType[,] currentMatrix)
    {
        Dictionary<CellPoint, PieceType> changes = [];
        for (int x = 0; x < prevMatrix.GetLength(0); x++)
        {
            for (int y = 0; y < prevMatrix.GetLength(1); y++)
            {
                if (prevMatrix[x, y] != currentMatrix[x, y])
                {
                    changes.Add(new CellPoint(x, y), prevMatrix[x, y]);
                }
            }
        }
        return changes;
    }

    /// <summary>Is the troll on this cell trapped?</summary>
    public bool IsWalkingBlocked(CellPoint point) => m_trollsAndFrogs.IsTrapped(point);

    public void ProcessWalkingPiecesBlock(CellPoint? dropPoint, PieceDragSource pieceDragSource, bool isSaw) =>
        m_trollsAndFrogs.UpgradeTrapped(dropPoint, pieceDragSource, isSaw);

    public void ProcessTeleportingPieces(PieceDragSource pieceDragSource) => m_trollsAndFrogs.Jump(pieceDragSource);

    public void ProcessWalkingPiecesMove(CellPoint? dropPoint, PieceDragSource pieceDragSource) => m_trollsAndFrogs.Walk(dropPoint, pieceDragSource);

    protected override void OnStarted() => Init();

    private static T[,] Copy<T>(T[,] matrix) => (T[,])matrix.Clone();
}
