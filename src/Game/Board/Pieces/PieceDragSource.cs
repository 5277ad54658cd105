namespace TavinWendle;

/// <summary>The kinds of places from which a piece comes onto the board.</summary>
public enum PieceDragSource
{
    Unknown = 0,
    Storage = 1,
    Respawn = 2,
    Shop = 3,
    Helipad = 4,

    /// <summary>The next-piece slot while it holds a floating piece.</summary>
    RespawnLevitation = 5,

    /// <summary>A full chest on the board that the player taps.</summary>
    OpenChest = 6,
    Inventory = 7,
}

/// <summary>One place from which a piece comes: its kind, and a tag that tells several of one kind apart.</summary>
public record struct PieceDragSourceDef(PieceDragSource Id, int Tag);

public enum PieceDeselectReason
{
    Unknown = 0,
    Custom = 1,
    MovePiece = 2,
    AnotherRegionSelected = 3,
    Clean = 4,
    DeselectAll = 5,
}
