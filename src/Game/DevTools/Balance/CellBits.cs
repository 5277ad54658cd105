using System.Numerics;

namespace TavinWendle;

/// <summary>Sets of cells in one number: a bit for each cell, seven to a row, so that no row touches the next.</summary>
internal static class CellBits
{
    private const int RowLength = 7;

    public static ulong Of(CellPoint cell) => 1UL << ((cell.y * RowLength) + cell.x);

    /// <summary>The first cell of the set.</summary>
    public static CellPoint CellOf(ulong cells) => new(BitOperations.TrailingZeroCount(cells) % RowLength, BitOperations.TrailingZeroCount(cells) / RowLength);

    /// <summary>The cells at the sides of these. Some may lie beside the board.</summary>
    public static ulong Around(ulong cells) => (cells << 1) | (cells >> 1) | (cells << RowLength) | (cells >> RowLength);

    public static int Count(ulong cells) => BitOperations.PopCount(cells);

    /// <summary>How often a cell of the one set touches a cell of the other.</summary>
    public static int CountTouching(ulong cells, ulong others) =>
        Count((cells << 1) & others) + Count((cells >> 1) & others) + Count((cells << RowLength) & others) + Count((cells >> RowLength) & others);

    /// <summary>All cells of the set that hang together with the first one.</summary>
    public static ulong Region(ulong first, ulong cells)
    {
        ulong region = first;
        for (ulong before = 0; region != before;)
        {
            before = region;
            region |= Around(region) & cells;
        }
        return region;
    }
}
