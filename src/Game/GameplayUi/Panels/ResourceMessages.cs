namespace TavinWendle;

/// <summary>A reward was booked, but its icons still fly: the counters show what was there before.</summary>
public sealed class UpdateAccordanceWithMapDefForUiEvent : GameEvent
{
    public CurrencyType ItemType;
    public int RewardValue;
}
