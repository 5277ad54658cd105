using System.Globalization;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>One level as its file describes it.</summary>
public partial class LevelConfig
{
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
    public CellsKillerDef? CellsKillerDef { get; private set; }
    public BlackKnightDef? BlackKnightDef { get; private set; }
    public UpSellDef? CurrentUpSellDef { get; private set; }
    public FantomHintDef? FantomHintDef { get; private set; }
    public string Id { get; private set; } = "";
    public int Stage { get; private set; }
    public LevelType LevelType { get; private set; }

    /// <summary>Reads weights such as "CRx:0.5, A3s:20": a factor, or a new weight.</summary>
    public static void ParseWeights(string resourcePathForLog, string itemsAsText, out RandomPieceWeightModifier[] weight)
    {
        string[] parts = itemsAsText.Replace(",", "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length == 0)
        {
            throw new FormatException($"LevelConfig: LoadFromResources: Please check config of level '{resourcePathForLog}'. Empty weights node is not allowed!");
        }
        weight = Array.ConvertAll(parts, part => ParseWeight(part)
            ?? throw new FormatException($"LevelConfig: LoadFromResources: Please check config of level '{resourcePathForLog}'. Wrong weights specified [{itemsAsText}]"));
    }

    private static RandomPieceWeightModifier? ParseWeight(string text)
    {
        if (text.Split("x:") is [string scaled, string factor])
        {
            return RandomPieceWeightModifier.CreateWithCoef(ParsePiece(scaled), float.Parse(factor, CultureInfo.InvariantCulture));
        }
        if (text.Split("s:") is [string changed, string value])
        {
            return RandomPieceWeightModifier.CreateWithValue(ParsePiece(changed), int.Parse(value, CultureInfo.InvariantCulture));
        }
        return null;
    }

    private static PieceType ParsePiece(string code) => EnumUtils.ParseEnum<PieceType>(PieceTypeUtils.RestorePieceNameFromAbbreviation(code));
}
