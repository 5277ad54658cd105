namespace TavinWendle;

/// <summary>One level as its file describes it.</summary>
public partial class LevelConfig
{
    /// <summary>Recorded moves, if a tool put some here.</summary>
    public List<LevelReplay>? Replay { get; set; }

    public LevelConfigSaveDef? LevelConfigSaveDef { get; private set; }

    /// <summary>The boards from which an attempt takes one.</summary>
    public List<PieceType[,]> Fields { get; } = [];

    /// <summary>The belts by layer.</summary>
    public Dictionary<int, CarouselDef?[,]> CarouselDef { get; } = [];
    public CellModifierType[,] CellModifiers { get; private set; } = new CellModifierType[0, 0];
    public bool IsUseGbox { get; private set; }

    /// <summary>Random seeds, one for each attempt.</summary>
    public List<int> Seeds { get; } = [];

    /// <summary>1 easy, 2 medium, 3 hard; 0 if the level does not say.</summary>
    public int Complexity { get; private set; }

    /// <summary>What stands on cells, by cell.</summary>
    public Dictionary<object, Config.Container> Souls { get; } = [];
    public List<SoulGroupContainer> SoulsGroups { get; } = [];
    public List<CellsPositions> CellPositions { get; } = [];
    public bool IsSideQuest { get; private set; }
    public bool IsMainLine { get; private set; } = true;
    public string FilePath { get; private set; } = "";

    /// <summary>So many per cent of the free cells get a random piece.</summary>
    public int AutoFillPercent { get; private set; }
    public string? FirstDropSequence { get; private set; }
    public string? SecondDropSequence { get; private set; }
    public DropSequenceSwitch[] DropSequenceSwitch { get; private set; } = [];
    public RandomPieceWeightModifier[] CustomDropWeights { get; private set; } = [];
    public RandomPieceWeightModifier[] BoxWeights { get; private set; } = [];
    public List<Price> Rewards { get; } = [];
    public GameBoardBuildingDef? GameBoardBuildingDef { get; private set; }
    public CellsKillerDef? CellsKillerDef { get; private set; }
    public BlackKnightDef? BlackKnightDef { get; private set; }
    public UpSellDef? CurrentUpSellDef { get; private set; }
    public FantomHintDef? FantomHintDef { get; private set; }
    public SpecialEventDef? SpecialEventDef { get; private set; }
    public string Id { get; private set; } = "";
    public int Stage { get; private set; }
    public LevelType LevelType { get; private set; }
}
