namespace TavinWendle;

/// <summary>A stage of a monument was paid; its level is saved already.</summary>
public sealed class LevelUpSpecialBuildingEvent : GameEvent
{
    public required SpecialBuildingController BuildingController;
    public SpecialBuildingType BuildingTypeLevelUp;
}

public enum SpecialScreenshot
{
    None = 0,
    Show = 1,
    Hide = 2,
}

/// <summary>A monument is laid out for the picture of the map, or cleared away after it.</summary>
public sealed class SpecialBuildingMakingScreenshot : GameEvent
{
    public SpecialBuildingType Building;
    public SpecialScreenshot ScreenshotState;
    public required SceneObject BuildingObject;
}

/// <summary>A new part of a monument is seen.</summary>
public sealed class SpecialBuildingMakeScreenshotEvent : GameEvent;

/// <summary>The story has cleared the ruins of a monument.</summary>
public sealed class SpecialBuildingCreateClearedRuins : GameEvent
{
    public SpecialBuildingType Building;
}

/// <summary>The next stage of a monument can be paid.</summary>
public sealed class SpeacialBuildingUIEvent : GameEvent
{
    public SpecialBuildingType BuildingTypeLevelUp;
}

/// <summary>A part of a monument was built: fireworks rise, and then it goes on.</summary>
public sealed class StartFireworksAndRebuildEvent : GameEvent
{
    public required Action CloseCallback;
    public BuildingElementEnum BuildingItem;
    public SpecialBuildingType BuildingType;
}

/// <summary>A heap of coins jumps out beside a monument.</summary>
public sealed class SpecialBuildingCollectResourceEvent : GameEvent
{
    public SpecialBuildingType Building;

    /// <summary>None for the part just built.</summary>
    public BuildingElementEnum Element = BuildingElementEnum.None;

    /// <summary>The reward came out of a single coin, and nobody has to tap it again.</summary>
    public bool ForceCollect;
}

/// <summary>A single coin lies beside a monument.</summary>
public sealed class SpecialBuildingCollectResourceOneEvent : GameEvent
{
    public SpecialBuildingType Building;
    public BuildingElementEnum Element = BuildingElementEnum.None;
}

/// <summary>Somebody asks for coins beside a monument.</summary>
public sealed class SpecialBuildingCollectResource2Event : GameEvent
{
    public required CollectResourceDef CollectDef;
}

/// <summary>The monument is complete.</summary>
public sealed class RainbowStartEvent : GameEvent;
