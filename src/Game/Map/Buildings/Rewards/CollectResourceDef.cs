namespace TavinWendle;

/// <summary>How a stage of a monument pays.</summary>
public enum SpecialElementCoinsCount
{
    None = 0,

    /// <summary>One coin, which bursts into a heap.</summary>
    One = 1,

    /// <summary>The heap of a stage just built.</summary>
    Max = 2,
    Time = 3,
    ManyCoins = 4,
}

/// <summary>Which coins are to be shown.</summary>
public record CollectResourceDef
{
    public SpecialBuildingType Building { get; init; }
    public BuildingElementEnum Element { get; init; } = BuildingElementEnum.None;
    public SpecialElementCoinsCount TypeCoinReward { get; init; }
    public bool TapToCoinTimeAndAutomaticCollect { get; init; }
}

/// <summary>The same, with what they are worth and where they are seen.</summary>
public sealed record ShowResourceDef : CollectResourceDef
{
    public ShowResourceDef(CollectResourceDef def) : base(def)
    {
    }

    public required SceneObject StartPosition { get; init; }
    public SceneObject? EndPosition { get; init; }
    public Price Reward { get; init; }
}
