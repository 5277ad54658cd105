namespace TavinWendle;

/// <summary>A reward that drops out of the board.</summary>
public record struct BonusDef
{
    public CurrencyType CurrencyType { get; set; }
    public int Amount { get; set; }

    /// <summary>Collecting it only shows a change on the counters; nothing is booked.</summary>
    public bool Virtual { get; set; }

    /// <summary>Its flight shows no popup.</summary>
    public bool Cargo { get; set; }

    /// <summary>The player has got it.</summary>
    public readonly void Pay()
    {
        if (Virtual)
        {
            EventDispatcher.Instance.Raise(new UpdateResourceValueVirtualEvent { Currency = CurrencyType, Delta = Amount });
        }
        else
        {
            CurrencyHelper.AddResource(CurrencyType, Amount, "match_bonus", true);
        }
    }

    public override readonly string ToString() => $"{CurrencyType}: {Amount}";
}
