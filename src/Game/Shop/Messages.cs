namespace TavinWendle;

/// <summary>Coins are missing: an open shop turns to its shelf of coins.</summary>
public sealed class ShopNeedCoins : GameEvent;

/// <summary>A purchase has ended, whatever way: the rows can be pressed again.</summary>
public sealed class ShopButtonUnlock : GameEvent;
