namespace TavinWendle;

/// <summary>A counter counts from one amount to another.</summary>
public sealed class UpdateTextResourceWidthAnimationEvent : GameEvent
{
    public CurrencyType type;
    public int oldValue;
    public int newValue;

    /// <summary>Seconds that the counting takes; 0 jumps.</summary>
    public float startDelay;
}

/// <summary>Somebody wants the top panel of the map gone, or no longer.</summary>
public sealed class MapTopPanelToggleEvent : GameEvent
{
    public bool isShow;
    public required object Who;
    public bool Animated = true;
}
