namespace TavinWendle;

/// <summary>Where a belt runs. A corner names the way in, then the way out. Up is towards higher rows.</summary>
public enum CarouselDirection
{
    Right = 0,
    Left = 1,
    Down = 2,
    Up = 4,
    UpRight = 5,
    RightDown = 6,
    DownLeft = 7,
    LeftUp = 8,
    LeftDown = 9,
    DownRight = 10,
    RightUp = 11,
    UpLeft = 12,
}

/// <summary>The board edge that a belt crosses at a cell.</summary>
public enum CarouselDirectionBorder
{
    None = 0,
    Left = 1,
    Right = 2,
    Down = 3,
    Up = 4,
}
