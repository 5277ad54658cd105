namespace TavinWendle;

/// <summary>A balance has a new value to show.</summary>
public sealed class UpdateResourceValueEvent : GameEvent
{
    public CurrencyType Currency;
    public int Total;
    public int Delta;

    /// <summary>The total that a reward sets before its icons land.</summary>
    public bool IsFromRewardAnimation;
}

/// <summary>Counters of this currency may show the end of their counting.</summary>
public sealed class UpdateResourceValueCompleteEvent : GameEvent
{
    public CurrencyType Currency;
    public bool IsFromRewardAnimation;
}

/// <summary>A reward was booked, but its icons still fly: the counters show what was there before.</summary>
public sealed class UpdateAccordanceWithMapDefForUiEvent : GameEvent
{
    public CurrencyType ItemType;
    public int RewardValue;
}
