/*
 * Describes what boosters did, for the board to show later. The crystal, helicopter and saw
 * records are themselves GameBoardAnimation and can be queued as they are, while the level-up and
 * clone classes are only data, which a record takes in through Init.
 */
namespace TavinWendle;

public sealed class GameBoardAnimationUseCrystal : GameBoardAnimation
{
    public CellPoint Point { get; set; }
}

/// <summary>A piece of the board flies into the next-piece slot.</summary>
public sealed class GameBoardAnimationUseHelicopter : GameBoardAnimation
{
    public CellPoint Point { get; set; }
    public PieceType PieceType { get; set; }
    public PieceSoul? Soul { get; set; }
    public int RegionTag { get; set; }
}

/// <summary>
/// Shared with GameBoardLightingAnimationData. Default is 0, so it is the mode of a record whose
/// Mode was not set.
/// </summary>
public enum GameBoardAnimationSawMode
{
    Default = 0,
    Upgrade = 1,
    Fog = 2,
}

/// <summary>Lightning strikes a cell, or a bomb is taken off it.</summary>
public sealed class GameBoardAnimationSaw : GameBoardAnimation
{
    public GameBoardAnimationSawMode Mode { get; set; }
    public CellPoint Point { get; set; }
    public PieceSoul? Soul { get; set; }
    public List<BonusDef>? Bonuses { get; set; }
    public float DelayBeforeDestroy { get; set; }

    /// <summary>
    /// Worked out at each read, so Bonuses may be set after the record is made; null gives an empty
    /// sequence.
    /// </summary>
    public override IEnumerable<BonusDef> Prizes => Bonuses ?? [];
}

public sealed class GameBoardBoosterLevelUpAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }
    public PieceType FromPiece { get; set; }
    public PieceType ToPiece { get; set; }
    public PieceSoul? CurrentSoul { get; set; }

    /// <summary>The merges that the raised piece started.</summary>
    public int MatchesCount { get; set; }
}

public sealed class GameBoardBoosterClonePieceAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }
    public PieceType TargetPieceType { get; set; }
    public PieceSoul? CurrentSoul { get; set; }
    public int InventoryTag { get; set; }
}
