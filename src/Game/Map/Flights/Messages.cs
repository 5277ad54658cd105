namespace TavinWendle;

/// <summary>The rewards of a level begin to fly.</summary>
public sealed class ResourcesDeliveryStartedEvent : GameEvent
{
    public List<Price>? Rewards;
    public LevelDef LevelDef;
}

/// <summary>All of them have landed.</summary>
public sealed class ResourcesDeliveryLastItemLandedEvent : GameEvent
{
    public List<Price>? Rewards;
    public LevelDef LevelDef;
}

/// <summary>The reward of a level is done with, and the road goes on.</summary>
public sealed class ResourcesDeliveryCompletedEvent : GameEvent
{
    public LevelDef LevelDef;
}

/// <summary>Rewards are booked but have not flown yet: bubbles show what was there before.</summary>
public sealed class UpdateAccordanceWithMapDefEvent : GameEvent
{
    public ReturnToMapDef MapDef;
}

/// <summary>Water was brought to the burning castle.</summary>
public sealed class CreateWaterSplashEvent : GameEvent;

/// <summary>Icons have begun to fly to an object of the map.</summary>
public sealed class UpdateResourceAnimationEvent : GameEvent
{
    public List<Price> ListItems = [];

    /// <summary>Seconds until the first one lands.</summary>
    public float DelayStart;
}

/// <summary>The monument got its first piece.</summary>
public sealed class CreateFirstRoseBober : GameEvent;

/// <summary>Sends icons from one place of the map to another.</summary>
public sealed class StartFlyResourceToObjectEvent : GameEvent
{
    public Vector3 StartPosition;
    public Vector3 EndPosition;
    public List<Price> Prices = [];
    public Action? OnComplete;
}

/// <summary>Sends icons from a counter to a house.</summary>
public sealed class StartFlyResourceUiToObjectEvent : GameEvent
{
    public required SceneObject Start;
    public required SceneObject End;
    public List<Price> Prices = [];
    public required Action OnComplete;
}

public enum MoveMapResourceType
{
    None = 0,

    /// <summary>To the counter.</summary>
    To = 1,

    /// <summary>From the counter.</summary>
    From = 2,
}

/// <summary>One icon on its way between a counter and a place of the map.</summary>
public sealed class CreateAndMoveResourceImageDef
{
    public required SceneObject Transform { get; init; }
    public MoveMapResourceType MoveType { get; init; }
    public float SpeedDuration { get; init; }
    public Action? CloseCallback { get; init; }
    public CurrencyType ResourceType { get; init; }
}

public sealed class CreateAndMoveResourceImageEvent : GameEvent
{
    public required CreateAndMoveResourceImageDef CreateAndMoveResourceDef;
}
