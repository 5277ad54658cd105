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

    public override readonly string ToString() => $"{CurrencyType}: {Amount}";
}
