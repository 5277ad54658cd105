namespace TavinWendle;

/// <summary>Where a label about a cell lies.</summary>
internal static class PopupPlace
{
    private const float EdgeOfScreen = 5;

    /// <summary>In cells, from the middle of the merge: at the foot of the new piece, or above its head.</summary>
    private const float AtFoot = -0.55f;
    private const float OverHead = 0.7f;

    /// <summary>Above or below the one cell beside it on which the piece may come down.</summary>
    private const float BeyondMark = 1.7f;
    private const float AboveFinger = 34;

    /// <summary>A label may touch the edge of a marked cell or of a coin; the middle stays free.</summary>
    private const float HalfOfMark = 0.35f;

    /// <summary>
    /// What a merge has earned stands at its own cell: below the new piece, or above it where that leaves more room for coins
    /// that wait to be taken. If the piece floats, it keeps off the cells among which the player has to choose.
    /// </summary>
    public static Vector2 Find(EarnPopupDef def, Vector2 size)
    {
        GameBoard board = GameManager.Instance.GameBoard;
        Vector2 cell = board.Settings.SizeOfOneCell;
        Vector2 merged = board.GameBoardRenderer!.GetCellWorldPositionInUnits(def.MatchCell);
        float x = MoveIntoWidth(merged.X, size.X);
        Vector2[] taken =
        [
            .. def.MarkedCells.Select(mark => (Vector2)board.GameBoardRenderer.GetCellWorldPositionInUnits(mark)),
            .. Scene.FindAll<Bonus>().Select(static bonus => bonus.Host.Position.AsVector2()),
        ];
        Vector2 half = (size / 2) + (cell * HalfOfMark);
        float[] ways = def.MarkedCells.Count > 0 ? [AtFoot, OverHead, BeyondMark, -BeyondMark] : [AtFoot, OverHead];
        return ways.Select(way => new Vector2(x, MoveIntoHeight(merged.Y + (way * cell.Y), size.Y)))
            .MinBy(place => taken.Count(one => Math.Abs(one.X - place.X) < half.X && Math.Abs(one.Y - place.Y) < half.Y));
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

    /// <summary>Above or below the finger, where it covers fewer of the cells that are open.</summary>
    public static Vector2 FindAtFinger(GameBoardRenderer view, Vector2 size)
    {
        GameBoard board = view.CurrentGameBoard;
        Vector2 finger = Camera.Main.ToWorld(Input.Pointer).AsVector2();
        Vector2 half = (size + board.Settings.SizeOfOneCell) / 2;
        Vector2[] open = [.. Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], cell => !board.IsCellLocked(cell)).Select(view.GetCellWorldPositionInUnits)];
        float way = AboveFinger + (size.Y / 2);
        return new[] { way, -way }.Select(up => new Vector2(MoveIntoWidth(finger.X, size.X), MoveIntoHeight(finger.Y + up, size.Y)))
            .MinBy(place => open.Count(one => Math.Abs(one.X - place.X) < half.X && Math.Abs(one.Y - place.Y) < half.Y));
    }

    /// <summary>It hides no more than the upper edge of the thing.</summary>
    public static Vector2 FindAbove(SceneObject thing, Vector2 size) =>
        new(MoveIntoWidth(thing.Position.X, size.X), thing.Position.Y + (thing.Rect!.FullSize.Y / 2) + (size.Y / 4));

    public static float MoveIntoWidth(float x, float width) => MoveInto(Camera.Main.ViewSize.X, Camera.Main.Host.Position.X, x, width);

    private static float MoveIntoHeight(float y, float height) => MoveInto(Camera.Main.ViewSize.Y, Camera.Main.Host.Position.Y, y, height);

    private static float MoveInto(float screen, float middle, float place, float length)
    {
        float room = Math.Max(0, ((screen - length) / 2) - EdgeOfScreen);
        return Math.Clamp(place, middle - room, middle + room);
    }
}
