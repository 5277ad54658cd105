namespace TavinWendle;

/// <summary>What a merged piece may throw out.</summary>
public sealed class ResourceDropProbabilityDef
{
    public PieceType Key { get; set; }
    public List<ResourceDropProbability> Variants { get; set; } = [];
}

public sealed class ResourceDropProbability
{
    public CurrencyType ResourceType { get; set; }

    /// <summary>From 0 to 100.</summary>
    [ReadLater] public int Probability { get; set; }

    [ReadLater] public int AmountFrom { get; set; }

    /// <summary>Never drawn itself, unless it equals the lower end.</summary>
    [ReadLater] public int AmountTo { get; set; }
}

public sealed class PieceScoreData
{
    public PieceType Piece { get; set; }
    [ReadLater] public int Score { get; set; }
}

/// <summary>The reward for so many merges in one move.</summary>
public sealed class MatchBonusData
{
    public int MatchCount { get; set; }
    public List<Price> Rewards { get; set; } = [];
}
