using System.Numerics;

namespace TavinWendle;

/// <summary>What an object of the map asks for. The key is its name, an underscore and the tag of the price.</summary>
public sealed class PriceContainerData
{
    public string WorldName { get; set; } = "";
    public string Key { get; set; } = "";
    public List<Price> Prices { get; set; } = [];
}

/// <summary>A monument.</summary>
public sealed class SpecialBuildingData
{
    public CurrencyType CurrencyType { get; set; }
    public SpecialBuildingType Type { get; set; }
    public List<BuildingElementDesc> BuildingElements { get; set; } = [];
}

public sealed class BuildingElementDesc
{
    public BuildingElementEnum BuildingElementType { get; set; }
    public int CostValue { get; set; }
    public int CoinValue { get; set; }
    public int CoinValueReward { get; set; }
}

public enum Direction
{
    None = 0,
    Up = 1,
    Right = 2,
    Down = 3,
    Left = 4,
}

/// <summary>A run of levels whose coins a piggy bank gives back.</summary>
public sealed class PiggyData
{
    public int WorldIndex { get; set; }

    /// <summary>The last level of the run.</summary>
    public string Level { get; set; } = "";

    /// <summary>The first level of the run, where the time begins.</summary>
    public string TimerLevel { get; set; } = "";

    /// <summary>The share that is left when time is up.</summary>
    public float Remainder { get; set; }

    public int Timer { get; set; }
    public float X { get; set; }
    public float Y { get; set; }
    public Direction Direction { get; set; }

    public Vector2 Position => new(X, Y);
}
