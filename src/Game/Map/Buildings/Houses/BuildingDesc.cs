using TavinWendle;

namespace Config;

/// <summary>A house of a map: when it can be rebuilt, and the states from ruin to home.</summary>
public sealed class BuildingDesc
{
    [Doc("Its name in tables and progress. No two houses of all maps share one.")]
    public string Guid { get; set; } = "";

    [Doc("Who has won this level can rebuild it.")]
    public string UnlockLevel { get; set; } = "";

    [Doc("This stage of it must be won.")]
    public int UnlockStage { get; set; }

    [Doc("The state that is shown, from 0.")]
    public int State { get; set; }

    [Doc("The states, from the first look to the finished house."), ContentName("state")]
    public List<BuildingState> LevelsElements { get; set; } = [];

    public BuildingState GetBuildingLevel() => LevelsElements[State];

    public bool IsLastState() => State == LastStateNumber();

    public int LastStateNumber() => LevelsElements.Count - 1;
}

/// <summary>One state of a house: how it looks, what the next one costs, and what the last one gives.</summary>
public sealed class BuildingState
{
    public enum StateBuildingType
    {
        Shield = 0,
        Build = 1,
    }

    /// <summary>The next state comes by itself.</summary>
    public bool IsAutoUpgradeState { get; set; }

    /// <summary>After so many seconds.</summary>
    public float UpgradeDelay { get; set; }

    /// <summary>What the next state costs.</summary>
    public CurrencyType CurrencyType { get; set; }

    /// <summary>What the button shows.</summary>
    public StateBuildingType StateType { get; set; }

    public int CurrencyAmount { get; set; }

    /// <summary>What the finished house gives, unless it gives coins.</summary>
    public CurrencyType BonusType { get; set; } = CurrencyType.Coin;

    public int BonusAmount { get; set; }

    /// <summary>Coins of the finished house; then it gives nothing else.</summary>
    public int CoinValueLevelUp { get; set; }

    [Doc("What is seen in this state."), ContentName("element")]
    public List<BuildingElement> Elements { get; set; } = [];
}

/// <summary>A picture, or an object made from a template, that belongs to a state of a house.</summary>
public sealed class BuildingElement
{
    public enum ElementType
    {
        Prefab = 0,
        Image = 1,
    }

    [Doc("A picture by its icon id, or a template by its name.")]
    public string Path { get; set; } = "";

    [Doc("What it is.")]
    public ElementType Type { get; set; } = ElementType.Image;

    [Doc("Its place in the house.")]
    public Vector3 LocalPosition { get; set; }

    [Doc("Its turn, in degrees.")]
    public Vector3 LocalRotation { get; set; }

    [Doc("Its size.")]
    public Vector3 Scale { get; set; } = Vector3.One;

    [Doc("Its tint.")]
    public Color Color { get; set; } = Color.White;

    [Doc("Drawn on this layer.")]
    public string SortingLayerName { get; set; } = "UI";
}
