namespace TavinWendle;

/// <summary>Which coins are to lie beside a monument.</summary>
public record CollectResourceDef
{
    public SpecialBuildingType Building { get; init; }

    /// <summary>None for the part built last.</summary>
    public BuildingElementEnum Element { get; init; } = BuildingElementEnum.None;

    public SpecialElementCoinsCount TypeCoinReward { get; init; }

    /// <summary>The coins came out of a single one, and nobody has to tap them again.</summary>
    public bool TapToCoinTimeAndAutomaticCollect { get; init; }
}

/// <summary>The same with what they are worth and where they go.</summary>
public sealed record ShowResourceDef : CollectResourceDef
{
    public ShowResourceDef(CollectResourceDef def) : base(def)
    {
    }

    public required SceneObject StartPosition { get; init; }

    /// <summary>The counter of coins.</summary>
    public SceneObject? EndPosition { get; init; }

    public Price Reward { get; init; }
}
