namespace TavinWendle;

/// <summary>The piece that the player has selected, and where it waits.</summary>
public sealed class SelectedPieceDef
{
    public Piece? Piece { get; set; }
    public PieceDragSource Source { get; set; }
    public int Tag { get; set; }
}
