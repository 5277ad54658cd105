namespace TavinWendle;

/// <summary>The player has tapped something that lay on the board.</summary>
public sealed class ResourceCollectedByClickEvent : GameEvent
{
    public Vector2 Position;
}

/// <summary>Something has arrived at its counter, which pulses.</summary>
public sealed class BagBulbEvent : GameEvent
{
    public CurrencyType type;
}
