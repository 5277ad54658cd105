namespace TavinWendle;

/// <summary>A finished house gives something.</summary>
public sealed class BuildingCollectResourceEvent : GameEvent
{
    public required Config.BuildingDesc Desc;
    public CurrencyType Type;
    public int Count;

    /// <summary>The reward is collected without a tap.</summary>
    public bool ForceCollect;
}

/// <summary>A lesson rebuilds a house.</summary>
public sealed class TutorialMapBuildingClickBuildEvent : GameEvent
{
    public string Guiid = "";
}

/// <summary>A lesson lets the builders ask for stones.</summary>
public sealed class TutorialMapBuildingClickBuilderEvent : GameEvent;
