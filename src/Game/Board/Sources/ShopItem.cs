namespace TavinWendle;

/// <summary>A piece that the player buys by dragging it onto the board.</summary>
public partial class ShopItem : RegionForPiece
{
    public Price Price { get; set; }
}
