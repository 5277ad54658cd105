namespace TavinWendle;

/// <summary>Where the helicopter waits with the piece that it took.</summary>
public partial class Helipad : RegionForPiece
{
}
