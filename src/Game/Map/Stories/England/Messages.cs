namespace TavinWendle;

/// <summary>Things of Millbrook whose neighbours feel with them.</summary>
public enum BuildingType
{
    Unknown = 0,
    Bridge = 10,
    Windmill = 25,
    John = 10000,
}

public enum BuildingStuffAnimationState
{
    Idle = 0,
    Sad = 1,
    SadToHappy = 2,
    Happy = 3,
}

public enum SheepAnimationState
{
    Idle = 0,
    Sad = 1,
    Move = 2,
    Happy = 3,
}

public enum OldManAnimationState
{
    Idle = 0,
    Sad = 1,
    Happy = 2,
}

/// <summary>A thing is shown, and those around it shall feel so.</summary>
public sealed class AnimateBuildingEvent : GameEvent
{
    public BuildingStuffAnimationState State;
    public BuildingType Building;
}

/// <summary>A thing has just been rebuilt.</summary>
public sealed class BuildingRebuildedEvent : GameEvent
{
    public BuildingType BuildingType;
}

public sealed class ChangeSheepAnimationStateEvent : GameEvent
{
    public SheepAnimationState State;
}

public sealed class ChangeOldManAnimationStateEvent : GameEvent
{
    public OldManAnimationState State;
}
