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

    /// <summary>So many merges of the step are seen before it opens.</summary>
    public int Merges { get; set; }

    public bool IsFinalAnimation { get; set; }

    public BlockerSoul? Soul { get; set; }

    /// <summary>What the player dropped.</summary>
    public PieceType DropedPieceType { get; set; }

    public bool IsUpdateRespawn { get; set; } = true;
}
