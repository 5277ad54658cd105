namespace TavinWendle;

/// <summary>Something is being rebuilt: the button that leads to the monument goes.</summary>
public sealed class SpecialBuildingUIEnableEvent : GameEvent
{
    public bool isEnable;
    public bool isMonument;
}

/// <summary>A house may have enough stones now, or lack some.</summary>
public sealed class HouseNeedsChangedEvent : GameEvent;
