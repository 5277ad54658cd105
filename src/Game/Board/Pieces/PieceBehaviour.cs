namespace TavinWendle;

/// <summary>What a piece does by itself.</summary>
public enum PieceBehaviour
{
    Unknown = 0,
    Special = 1,
    Static = 2,
    Walking = 3,
    Teleporting = 4,
    Growing = 5,
    Rebuildable = 6,
}

/// <summary>The cells on which a piece may be dropped.</summary>
public enum PieceDropTarget
{
    NotSet = 0,
    FreeCell = 1,
    OccupiedCell = 2,
    FreeOrOccupiedCell = 3,
    Any = 4,
}
