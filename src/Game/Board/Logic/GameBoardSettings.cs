namespace TavinWendle;

/// <summary>The size of the board in cells and in the world.</summary>
public class GameBoardSettings : Component
{
    public int FieldWidth { get; set; } = 6;
    public int FieldHeight { get; set; } = 6;

    [Doc("Moves the board to the right, in world units.")]
    public float OffsetWidth { get; set; }

    [Doc("Moves the board up, in world units.")]
    public float OffsetHeight { get; set; }

    [Doc("Width and height of one cell in world units.")]
    public Vector2 SizeOfOneCell { get; set; }
}
