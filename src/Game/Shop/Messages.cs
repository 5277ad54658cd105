namespace TavinWendle;

/// <summary>Coins are missing: an open shop turns to its shelf of coins.</summary>
public sealed class ShopNeedCoins : GameEvent;

/// <summary>A purchase has ended, whatever way: the rows can be pressed again.</summary>
public sealed class ShopButtonUnlock : GameEvent;

/// <summary>A booster was added: its drawer shows itself for a while.</summary>
public sealed class AddBosterEvent : GameEvent
{
    public CurrencyType Currency;
}

/// <summary>The player has bought a way to go on.</summary>
public sealed class ReviveEvent : GameEvent;

public sealed class MovesPurchasedEvent : GameEvent
{
    public int Amount;
}
