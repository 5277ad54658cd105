namespace TavinWendle;

/// <summary>A reward that drops out of the board.</summary>
public record struct BonusDef
{
    public CurrencyType CurrencyType { get; set; }
    public int Amount { get; set; }

    /// <summary>Collecting it only shows a change on the counters; nothing is booked.</summary>
    public bool Virtual { get; set; }

    /// <summary>The flight of the prize shows no popup.</summary>
    public bool Cargo { get; set; }

    /// <summary>The player has got it, and sees it.</summary>
    public readonly void Pay()
    {
        Book();
        Show();
    }

    /// <summary>The prize belongs to the player from now on, whatever happens before he sees it arrive.</summary>
    public readonly void Book()
    {
        if (!Virtual)
        {
            CurrencyHelper.AddResource(CurrencyType, Amount, "match_bonus", isUpdateEvent: false);
        }
    }

    /// <summary>The counters take it in, but not what is still on its way.</summary>
    public readonly void Show() => EventDispatcher.Instance.Raise(Virtual
        ? new UpdateResourceValueVirtualEvent { Currency = CurrencyType, Delta = Amount }
        : new UpdateResourceValueEvent { Currency = CurrencyType, Total = CurrencyHelper.GetResourceAmount(CurrencyType) - StillToCome.Flying(CurrencyType), Delta = Amount });

    public override readonly string ToString() => $"{CurrencyType}: {Amount}";
}
