namespace TavinWendle;

/// <summary>Where a board leaves free a place between two of its arms, or in a corner, that is large enough for something of the land.</summary>
internal static class Notches
{
    private const int LeastCells = 2;

    /// <summary>The lower left and the upper right cell of each, the largest first.</summary>
    /// <param name="closed">Gaps with cells all around them, which have a ground of their own.</param>
    public static List<(CellPoint From, CellPoint To)> Of(PieceType[,] matrix, IReadOnlyCollection<CellPoint> closed)
    {
        List<(CellPoint From, CellPoint To)> found = [];
        foreach (CellPoint from in BoardCells.Of(matrix))
        {
            foreach (CellPoint to in BoardCells.Of(matrix))
            {
                if (to.x - from.x >= LeastCells - 1 && to.y - from.y >= LeastCells - 1
                    && IsEvery(from, to, cell => IsGap(matrix, cell) && !closed.Contains(cell)) && LiesAtCells(matrix, from, to))
                {
                    found.Add((from, to));
                }
            }
        }
        List<(CellPoint From, CellPoint To)> apart = [];
        foreach ((CellPoint From, CellPoint To) place in found.OrderByDescending(static one => (one.To.x - one.From.x + 1) * (one.To.y - one.From.y + 1)))
        {
            if (apart.TrueForAll(other => place.To.x < other.From.x || other.To.x < place.From.x || place.To.y < other.From.y || other.To.y < place.From.y))
            {
                apart.Add(place);
            }
        }
        return apart;
    }

    private static bool LiesAtCells(PieceType[,] matrix, CellPoint from, CellPoint to)
    {
        bool isLeftHeld = AreCells(from.x - 1, from.y, from.x - 1, to.y);
        bool isRightHeld = AreCells(to.x + 1, from.y, to.x + 1, to.y);
        bool isHeldBelow = AreCells(from.x, from.y - 1, to.x, from.y - 1);
        bool isHeldAbove = AreCells(from.x, to.y + 1, to.x, to.y + 1);
        return (isLeftHeld && isRightHeld) || (isHeldBelow && isHeldAbove) || ((isLeftHeld || isRightHeld) && (isHeldBelow || isHeldAbove));

        bool AreCells(int left, int bottom, int right, int top) =>
            left >= 0 && bottom >= 0 && right < matrix.GetLength(0) && top < matrix.GetLength(1)
            && IsEvery(new CellPoint(left, bottom), new CellPoint(right, top), cell => !IsGap(matrix, cell));
    }

    private static bool IsEvery(CellPoint from, CellPoint to, Func<CellPoint, bool> wanted)
    {
        for (int x = from.x; x <= to.x; x++)
        {
            for (int y = from.y; y <= to.y; y++)
            {
                if (!wanted(new CellPoint(x, y)))
                {
                    return false;
                }
            }
        }
        return true;
    }

    private static bool IsGap(PieceType[,] matrix, CellPoint cell) => matrix[cell.x, cell.y] == PieceType.Wall;
}
