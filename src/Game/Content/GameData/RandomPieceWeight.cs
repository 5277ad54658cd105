namespace TavinWendle;

/// <summary>How often a piece is drawn, beside others. The heaviest comes first.</summary>
public sealed record RandomPieceWeight : IComparable<RandomPieceWeight>
{
    public PieceType PieceType { get; set; }
    public int Weight { get; set; }

    public int CompareTo(RandomPieceWeight? other) => (other?.Weight ?? 0) - Weight;
}
