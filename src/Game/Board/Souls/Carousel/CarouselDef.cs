/*
 * Works out the geometry of belts: which way a grid word points, which cell comes next, which
 * picture a cell shows and which board edge it crosses. GetNextPoint goes forward from a known
 * direction, while GetDirection and GetDirectionBorder judge a cell by its neighbours before and
 * after it on the belt. Both reduce the three cells to clamped steps through Steps, so their
 * patterns need not know the board size.
 */
namespace TavinWendle;

/// <summary>One belt cell of a level's carousel grid.</summary>
public class CarouselDef
{
    /// <summary>
    /// The size at which a difference no longer means a neighbouring cell but a wrap to the
    /// opposite edge.
    /// </summary>
    private const int Jump = 2;

    public CarouselDirection Direction { get; set; }

    /// <summary>
    /// The match is exact, case included. Any other word, and null, gives Right.
    /// </summary>
    public static CarouselDirection FromAbbr(string? abbr) => abbr switch
    {
        "l" or "LL" => CarouselDirection.Left,
        "d" or "DD" => CarouselDirection.Down,
        "u" or "UU" => CarouselDirection.Up,
        _ => CarouselDirection.Right,
    };

    /// <summary>The cell to which the belt moves on. At a board edge it comes back at the opposite one.</summary>
    public static CellPoint GetNextPoint(CellPoint fromPoint, CarouselDirection direction, int w, int h) => direction switch
    {
        CarouselDirection.Right => new CellPoint(fromPoint.x + 1 == w ? 0 : fromPoint.x + 1, fromPoint.y),
        CarouselDirection.Left => new CellPoint(fromPoint.x == 0 ? w - 1 : fromPoint.x - 1, fromPoint.y),
        CarouselDirection.Down => new CellPoint(fromPoint.x, fromPoint.y == 0 ? h - 1 : fromPoint.y - 1),
        CarouselDirection.Up => new CellPoint(fromPoint.x, fromPoint.y + 1 == h ? 0 : fromPoint.y + 1),
        _ => new CellPoint(-1, -1),
    };

    /// <summary>The belt picture of a cell, by where the belt comes from and goes to.</summary>
    public static CarouselDirection GetDirection(CellPoint fromPoint, CellPoint toPoint, CellPoint currentPoint) =>
        Steps(fromPoint, toPoint, currentPoint) switch
        {
            (0, 1, 0, 1) or (0, -2, 0, 1) or (0, 1, 0, -2) => CarouselDirection.Up,
            (0, 2, 0, -1) or (0, -1, 0, -1) or (0, -1, 0, 2) => CarouselDirection.Down,
            (1, 0, 1, 0) or (-2, 0, 1, 0) or (1, 0, -2, 0) => CarouselDirection.Right,
            (-1, 0, -1, 0) or (2, 0, -1, 0) or (-1, 0, 2, 0) => CarouselDirection.Left,
            (1, 0, 0, -1) or (-2, 0, 0, -1) or (1, 0, 0, 2) => CarouselDirection.DownRight,
            (0, 1, 1, 0) or (0, 1, -2, 0) or (0, -2, 1, 0) => CarouselDirection.RightUp,
            (-1, 0, 0, 1) or (2, 0, 0, 1) or (-1, 0, 0, -2) => CarouselDirection.UpLeft,
            (0, -1, -1, 0) or (0, -1, 2, 0) or (0, 2, -1, 0) => CarouselDirection.LeftDown,
            (0, -1, 1, 0) or (0, -1, -2, 0) or (0, 2, 1, 0) => CarouselDirection.RightDown,
            (-1, 0, 0, -1) or (2, 0, 0, -1) or (-1, 0, 0, 2) => CarouselDirection.DownLeft,
            (0, 1, -1, 0) or (0, 1, 2, 0) or (0, -2, -1, 0) => CarouselDirection.LeftUp,
            (1, 0, 0, 1) or (-2, 0, 0, 1) or (1, 0, 0, -2) => CarouselDirection.UpRight,
            _ => CarouselDirection.Up,
        };

    /// <summary>
    /// Tries the order of the cells along a row, then along a column, and falls back on the steps,
    /// which settle the corners.
    /// </summary>
    public static CarouselDirectionBorder GetDirectionBorder(CellPoint fromPoint, CellPoint toPoint, CellPoint currentPoint)
    {
        // On a belt of two or three cells a jump is no longer than a step; there the order of the cells tells.
        if (fromPoint.y == toPoint.y
            && BorderOnShortBelt(fromPoint.x, toPoint.x, currentPoint.x, CarouselDirectionBorder.Left, CarouselDirectionBorder.Right) is { } inRow)
        {
            return inRow;
        }

        if (fromPoint.y != toPoint.y && fromPoint.x == toPoint.x
            && BorderOnShortBelt(fromPoint.y, toPoint.y, currentPoint.y, CarouselDirectionBorder.Down, CarouselDirectionBorder.Up) is { } inColumn)
        {
            return inColumn;
        }

        // A corner example on a board five wide: from (4,0) to (0,0) and up to (0,1) gives (0, 1,
        // -2, 0), hence Left. Where a corner cell wraps both ways, the arms for Left and Right
        // come first and win.
        return Steps(fromPoint, toPoint, currentPoint) switch
        {
            (Jump, _, _, _) or (_, _, -Jump, _) => CarouselDirectionBorder.Left,
            (-Jump, _, _, _) or (_, _, Jump, _) => CarouselDirectionBorder.Right,
            (_, Jump, _, _) or (_, _, _, -Jump) => CarouselDirectionBorder.Down,
            (_, -Jump, _, _) or (_, _, _, Jump) => CarouselDirectionBorder.Up,
            _ => CarouselDirectionBorder.None,
        };
    }

    /// <summary>
    /// Null means that the cell lies between its neighbours, or that both neighbours coincide. With
    /// from 2, to 1 and current 0, the cell is below both and gets the low edge.
    /// </summary>
    private static CarouselDirectionBorder? BorderOnShortBelt(int from, int to, int current, CarouselDirectionBorder low, CarouselDirectionBorder high)
    {
        if (from == to)
        {
            return null;
        }

        return current < Math.Min(from, to) ? low : current > Math.Max(from, to) ? high : null;
    }

    /// <summary>
    /// Both halves point along the way of travel, the step out before the step in, so a straight
    /// run to the right is (1, 0, 1, 0).
    /// </summary>
    private static (int ToX, int ToY, int FromX, int FromY) Steps(CellPoint fromPoint, CellPoint toPoint, CellPoint currentPoint) =>
        (Step(toPoint.x - currentPoint.x), Step(toPoint.y - currentPoint.y), Step(currentPoint.x - fromPoint.x), Step(currentPoint.y - fromPoint.y));

    /// <summary>
    /// A wrap from column 6 to column 0 is a difference of -6 and becomes -2; a plain step stays 1
    /// or -1.
    /// </summary>
    private static int Step(int difference) => Math.Clamp(difference, -Jump, Jump);
}
