namespace TavinWendle;

/// <summary>
/// Where a label about a merge lies: as close to the new piece as it can without covering that piece, a cell on which it
/// may come down, or coins that wait to be taken.
/// </summary>
internal static class PopupPlace
{
    private const float Step = 0.25f;
    private const float Farthest = 2.5f;
    private const float EdgeOfScreen = 5;

    /// <summary>So many cells of way are better than one covered cell.</summary>
    private const float CostOfCover = 20;

    /// <summary>A label may touch the edge of a marked cell; its middle stays free.</summary>
    private const float HalfOfMark = 0.36f;

    /// <summary>In the world.</summary>
    public static Vector2 Find(EarnPopupDef def, Vector2 size)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        Vector2 cell = board.Settings.SizeOfOneCell;
        Vector2 merged = board.GameBoardRenderer!.GetCellWorldPositionInUnits(def.MatchCell);
        Vector2 half = size / cell / 2;
        List<Vector2> taken =
        [
            .. def.MarkedCells.Select(mark => new Vector2(mark.x - def.MatchCell.x, mark.y - def.MatchCell.y)),
            .. Scene.FindAll<Bonus>().Select(bonus => (new Vector2(bonus.Host.Position.X, bonus.Host.Position.Y) - merged) / cell),
        ];

        Vector2 best = default;
        float least = float.MaxValue;
        for (float y = Farthest; y >= -Farthest; y -= Step)
        {
            if (def.MatchCell.y + y < -HalfOfMark || def.MatchCell.y + y > board.Settings.FieldHeight - 1 + HalfOfMark)
            {
                continue;
            }
            for (float x = -Farthest; x <= Farthest; x += Step)
            {
                float inScreen = MoveIntoWidth(merged.X + (x * cell.X), size.X);
                Vector2 way = new((inScreen - merged.X) / cell.X, y);
                float cost = way.Length() + (CostOfCover * (Cover(way, half, Vector2.Zero, 0.5f) + taken.Sum(one => Cover(way, half, one, HalfOfMark))));
                if (cost < least)
                {
                    (least, best) = (cost, way);
                }
            }
        }
        return merged + (best * cell);
    }

    /// <summary>Right below a cell of the lower half, and above one of the upper half: there it covers the fewest others. Where the window ends, on the other side.</summary>
    public static Vector2 FindBeside(GameBoardRenderer view, CellPoint point, Vector2 size)
    {
        GameBoardSettings board = view.CurrentGameBoardSettings;
        Vector2 cell = view.GetCellWorldPositionInUnits(point);
        float way = (board.SizeOfOneCell.Y + size.Y) / 2 * (point.y < board.FieldHeight / 2 ? -1 : 1);
        float y = cell.Y + way;
        float inScreen = MoveIntoHeight(y, size.Y);
        return new Vector2(MoveIntoWidth(cell.X, size.X), inScreen == y ? y : MoveIntoHeight(cell.Y - way, size.Y));
    }

    private static float MoveIntoWidth(float x, float width) => MoveInto(Camera.Main.ViewSize.X, Camera.Main.Host.Position.X, x, width);

    private static float MoveIntoHeight(float y, float height) => MoveInto(Camera.Main.ViewSize.Y, Camera.Main.Host.Position.Y, y, height);

    private static float MoveInto(float screen, float middle, float place, float length)
    {
        float room = Math.Max(0, ((screen - length) / 2) - EdgeOfScreen);
        return Math.Clamp(place, middle - room, middle + room);
    }

    /// <summary>The share of a square that the label covers, in cells.</summary>
    private static float Cover(Vector2 label, Vector2 halfOfLabel, Vector2 square, float halfOfSquare)
    {
        Vector2 common = halfOfLabel + new Vector2(halfOfSquare) - Vector2.Abs(label - square);
        return Math.Max(0, common.X) * Math.Max(0, common.Y);
    }
}
