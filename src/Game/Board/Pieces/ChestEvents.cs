namespace TavinWendle;

/// <summary>A chest, an ice block or a box begins to open: input waits until <see cref="OpenChestEndEvent"/>.</summary>
public sealed class OpenChestStartEvent : GameEvent;

public sealed class OpenChestEndEvent : GameEvent;

public sealed class PlacePieceToBagEvent : GameEvent
{
    public PieceType PieceType;
    public int Count = 1;
}
