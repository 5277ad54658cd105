namespace TavinWendle;

/// <summary>A level that was left in the middle.</summary>
public class LevelConfigSaveDef
{
    public const int ConfigVersion = 2;

    public int Version { get; set; } = ConfigVersion;
    public SequenceSaveDef? SequenceSaveDef { get; set; } = new();
    public InventoryFreeBoostersSaveDef? FreeBoostersSaveDef { get; set; } = new();
    public StorageSaveDef? StorageSaveDef { get; set; } = new();
    public List<PieceType[,]> Fields { get; set; } = [];
    public CellModifierType[,]? CellModifiers { get; set; }
    public List<MissionSaveDef> MissionsDef { get; set; } = [];
    public List<SoulSaveDef> SoulSaveDef { get; set; } = [];

    /// <summary>The points so far.</summary>
    public int Score { get; set; }

    public MissionSaveDef? GetMissionSaveDefByType(MissionName missionName, string missionPath, string? name) =>
        MissionsDef.Find(saved => saved.MissionName == missionName && saved.MissionPath == missionPath && saved.Name == name);

    public SoulSaveDef? GetSoulDefByPoint(object point) => SoulSaveDef.Find(saved => point.Equals(saved.SoulPosition));
}

/// <summary>The piece on offer and those that come next.</summary>
public class SequenceSaveDef
{
    public List<PieceType> SequencePart { get; set; } = [];

    /// <summary>What belongs to each of them, such as the mark that John has lifted it. Older saves have none.</summary>
    public List<List<PieceSoul>> Souls { get; set; } = [];
}

/// <summary>The boosters that were free to use, each as often as it was.</summary>
public class InventoryFreeBoostersSaveDef
{
    public List<CurrencyType> ActiveFreeBoosters { get; set; } = [];
}

public class StorageSaveDef
{
    public PieceSaveDef StoragePieceSave { get; set; } = new();
}

public class PieceSaveDef
{
    public int PieceSkinIndex { get; set; }
    public PieceType PieceType { get; set; }
}

public class MissionSaveDef
{
    public MissionName MissionName { get; set; }
    public int CurrentValue { get; set; }
    public string MissionPath { get; set; } = "";
    public string? Name { get; set; }
}

/// <summary>Where a saved goal was counted.</summary>
public static class MissionPath
{
    public const string Main = "Main";
    public const string GameBoard = "GameBoard";
}

public class SoulSaveDef
{
    public required PieceSoul CurrentSoul { get; set; }

    /// <summary>A <see cref="CellPoint"/> or a <see cref="PieceDragSource"/>.</summary>
    public required object SoulPosition { get; set; }
}
