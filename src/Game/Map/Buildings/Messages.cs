namespace TavinWendle;

/// <summary>Something is being rebuilt: the button that leads to the monument goes.</summary>
public sealed class SpecialBuildingUIEnableEvent : GameEvent
{
    public bool isEnable;
    public bool isMonument;
}

/// <summary>The price of a house has appeared, or hangs elsewhere.</summary>
public sealed class PriceMovedEvent : GameEvent;

/// <summary>A house may have enough stones now, or lack some.</summary>
public sealed class HouseNeedsChangedEvent : GameEvent;
