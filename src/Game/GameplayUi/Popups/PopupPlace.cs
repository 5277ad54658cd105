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

    /// <summary>
    /// Right below a cell of the lower half, and above one of the upper half: there it covers the fewest others. Where the window ends or cells glow, on
    /// the other side, or moved along the cell. If all of that lies over glowing cells, above the field.
    /// </summary>
    public static Vector2 FindBeside(GameBoardRenderer view, CellPoint point, Vector2 size)
    {
        GameBoardSettings board = view.CurrentGameBoardSettings;
        Vector2 cell = view.GetCellWorldPositionInUnits(point);
        Vector2 way = (board.SizeOfOneCell + size) / 2 * new Vector2(1, point.y < board.FieldHeight / 2 ? -1 : 1);
        float along = Math.Max(0, way.X - board.SizeOfOneCell.X);
        float above = view.GetCellWorldPositionInUnits(new CellPoint(point.x, board.FieldHeight - 1)).Y + Math.Abs(way.Y);
        Vector2[] beside = [.. FindPlaces(cell, along, way.Y, size).Where(place => Math.Abs(place.Y - cell.Y) >= Math.Abs(way.Y))];
        return FindClearest([.. beside, MoveIntoWindow(cell with { Y = above }, size)], size, view, view.TutorialCellsController?.Lit ?? []);
    }

    /// <summary>
    /// Above or below the finger, or moved along it, where it covers the fewest of the cells that are open. If somebody speaks there, above or below him
    /// and his words.
    /// </summary>
    public static Vector2 FindAtFinger(GameBoardRenderer view, Vector2 size)
    {
        GameBoard board = view.CurrentGameBoard;
        Vector2 finger = Camera.Main.ToWorld(Input.Pointer).AsVector2();
        CellPoint[] open = Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], cell => !board.IsCellLocked(cell));
        Rect[] speech = TutorialMessage.FindOpen()?.Speech ?? [];
        Vector2[] places =
        [
            .. FindPlaces(finger, size.X / 2, AboveFinger + (size.Y / 2), size),
            .. speech.SelectMany(box => new[] { box.Y - (size.Y / 2), box.Top + (size.Y / 2) }).Select(y => MoveIntoWindow(finger with { Y = y }, size)),
        ];
        Vector2[] free = Array.FindAll(places, place => !Array.Exists(speech, Rect.Around(place, size).Grow(-1).Overlaps));
        return FindClearest(free.Length > 0 ? free : places, size, view, open);
    }

    /// <summary>On both sides of a place, the better one first: in its middle, then moved along it.</summary>
    private static Vector2[] FindPlaces(Vector2 from, float along, float up, Vector2 size) =>
        [.. new[] { 0, -along, along }.SelectMany(x => new[] { up, -up }.Select(y => MoveIntoWindow(from + new Vector2(x, y), size)))];

    private static Vector2 FindClearest(Vector2[] places, Vector2 size, GameBoardRenderer view, IEnumerable<CellPoint> cells)
    {
        Vector2 half = (size + view.CurrentGameBoardSettings.SizeOfOneCell) / 2;
        Vector2[] kept = [.. cells.Select(view.GetCellWorldPositionInUnits)];
        return places.MinBy(place => kept.Count(one => Math.Abs(one.X - place.X) < half.X && Math.Abs(one.Y - place.Y) < half.Y));
    }

    /// <summary>A label there hides no more than the upper edge of the thing.</summary>
    public static Vector2 FindAbove(SceneObject thing, Vector2 size) =>
        new(MoveIntoWidth(thing.Position.X, size.X), thing.Position.Y + (thing.Rect!.FullSize.Y / 2) + (size.Y / 4));

    public static float MoveIntoWidth(float x, float width) => MoveInto(Camera.Main.ViewSize.X, Camera.Main.Host.Position.X, x, width);

    private static Vector2 MoveIntoWindow(Vector2 place, Vector2 size) => new(MoveIntoWidth(place.X, size.X), MoveIntoHeight(place.Y, size.Y));

    private static float MoveIntoHeight(float y, float height) => MoveInto(Camera.Main.ViewSize.Y, Camera.Main.Host.Position.Y, y, height);

    private static float MoveInto(float screen, float middle, float place, float length)
    {
        float room = Math.Max(0, ((screen - length) / 2) - EdgeOfScreen);
        return Math.Clamp(place, middle - room, middle + room);
    }
}
