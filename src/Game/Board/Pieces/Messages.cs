namespace TavinWendle;

/// <summary>Something was collected that is not booked yet.</summary>
public sealed class UpdateResourceValueVirtualEvent : GameEvent
{
    public CurrencyType Currency;
    public int Delta;
}
