namespace TavinWendle;

public class GameBoardBlockerAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    /// <summary>One entry per merge of the step: 1 when the obstacle is beside it.</summary>
    public List<int>? CountByMatchSteps { get; set; }

    public bool Open { get; set; }

    public List<BonusDef>? Bonuses { get; set; }

    /// <summary>What an ice block or a chest sets free.</summary>
    public PieceType RewardItem { get; set; }

    public float StartDelay { get; set; }

    public bool IsFinalAnimation { get; set; }

    public BlockerSoul? Soul { get; set; }

    /// <summary>What the player dropped.</summary>
    public PieceType DropedPieceType { get; set; }

    public bool IsUpdateRespawn { get; set; } = true;
}

/// <summary>The hits of one move on one obstacle.</summary>
public class GameBoardBlockerHitAnimation : GameBoardAnimation;

public class GameBoardWallBlockerHitAnimation : GameBoardBlockerHitAnimation;

public class GameBoardSproutHitAnimation : GameBoardBlockerHitAnimation;

public class GameBoardIceBlockerHitAnimation : GameBoardBlockerHitAnimation;

/// <summary>The lightning strikes a wall or an ice block.</summary>
public class GameBoardBlockerLightingAnimation : GameBoardAnimation;

/// <summary>A wall breaks.</summary>
public class GameBoardWallBlockerAnimation : GameBoardAnimation;

/// <summary>A sprout grows into a plant.</summary>
public class GameBoardSproutOpenAnimation : GameBoardAnimation;

/// <summary>The ice melts around a piece.</summary>
public class GameBoardIceBlockerPieceAnimation : GameBoardAnimation;

/// <summary>The ice sets a booster free, which flies to the next-piece slot.</summary>
public class GameBoardIceBlockerBonusedAnimation : GameBoardAnimation;

/// <summary>A chest gets keys, or opens.</summary>
public class GameBoardChestAnimation : GameBoardAnimation;
