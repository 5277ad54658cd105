namespace TavinWendle;

/// <summary>
/// A bright place on the dimmed board, as large as the cells that it shows. If those are nearly all, the whole field is bright, with its frame.
/// What the player could tap there in vain lies in half shade.
/// </summary>
public sealed class TutorialMask : Component
{
    /// <summary>Free room around the cells.</summary>
    private const float Air = 10;

    /// <summary>Thickness of the field's frame, counted in cells.</summary>
    private const float Frame = 0.23f;

    private const float NearlyAll = 0.8f;

    private const float LightOfLater = 0.45f;

    private const float SecondsToShade = 0.25f;

    private readonly List<(CellPoint Cell, SpriteRenderer Opening)> m_cells = [];

    /// <summary>A round opening of scale 1 would show cells up to this distance, counted in cells.</summary>
    private const float ReachOfOne = 0.295f;

    /// <summary>Where there are no cells, an opening has this side, and more with its scale.</summary>
    private const float LeastSide = 38;
    private const float SideOfOne = 74;
    private const float ScaleOfSource = 2;

    /// <summary>The piece there lies on a stump or in a basket, which reaches further down than it does up.</summary>
    private const float BelowPiece = 25;

    [Required, Doc("What is cut out of the dark.")] public SpriteRenderer Hole { get; set; } = null!;
    [Required, Doc("The dark.")] public Cutout Dark { get; set; } = null!;
    [Required, Doc("The line around it.")] public Image Rim { get; set; } = null!;
    [Doc("Free room between the opening and the outer edge of the line.")] public float RimWidth { get; set; } = 16;

    /// <summary>The line goes its own way for now: the speaker leans on it.</summary>
    public bool IsRimAlone { get; set; }

    /// <summary>What it shows takes nothing yet.</summary>
    public bool IsForLater { get; private set; }

    /// <summary>Nobody knows yet which cells will be open.</summary>
    private bool IsComing => Host.FindParent<TutorialMessage>() is { CurrentDialogState: < DialogState.Displayed };

    /// <summary>In units of the canvas, counted from its middle.</summary>
    public Rect Area { get; private set; }

    /// <summary>The upper edge of the whole field, where that is bright.</summary>
    public (float Left, float Right)? TopOfField { get; private set; }

    /// <summary>The scale of an opening that shows two sources, wherever they lie beside the field. Its place is between them.</summary>
    public static Vector3 ScaleAround(Vector2 one, Vector2 other) => new((Vector2.Abs(one - other) / SideOfOne) + new Vector2(ScaleOfSource), 1);

    /// <summary>Takes the cells that a round opening of this scale would show, or a square where there are none.</summary>
    public void Put(UiRect canvas, Vector2 place, Vector3 scale)
    {
        ((CellPoint Cell, Rect Box)[] cells, bool areAll) = FindCells(place, scale);
        Rect world = cells.Length == 0
            ? Rect.Around(place - new Vector2(0, BelowPiece), (new Vector2(scale.X, scale.Y) * SideOfOne) + new Vector2(LeastSide))
            : cells.Select(static one => one.Box).Aggregate(static (all, cell) => all.Union(cell));
        Area = OnCanvas(canvas, world);
        if (cells.Length == 0)
        {
            Area = FieldInWindow.FreeOf(canvas, Area);
        }
        Host.LocalPosition = new Vector3(Area.Center, 0);
        Hole.Size = Area.Size;
        Rim.Rect.FullSize = Area.Size + new Vector2(2 * RimWidth);
        Hole.Host.Active = Rim.Host.Active = !areAll;
        Hole.Alpha = cells.Length == 0 ? 1 : IsComing ? 0 : LightOfLater;
        ShowCells(Array.ConvertAll(cells, one => (one.Cell, OnCanvas(canvas, one.Box))), areAll);
    }

    public void PutInShade()
    {
        IsForLater = true;
        Rim.Color = Respawn.Shade with { A = Rim.Alpha };
    }

    /// <summary>The line lies around this area, whatever its opening does.</summary>
    public void PutRim(Rect area)
    {
        Rim.Host.LocalPosition = new Vector3(area.Center, 0);
        Rim.Rect.FullSize = area.Size + new Vector2(2 * RimWidth);
    }

    // The line lies over the speaker, who stands between it and the dark.
    protected override void OnLateFrame()
    {
        Shade();
        if (!IsRimAlone)
        {
            Rim.Host.LocalPosition = Host.LocalPosition;
            Rim.Host.Scale = Host.Scale;
        }
    }

    private static Rect OnCanvas(UiRect canvas, Rect world) =>
        Rect.Around(TutorialMessage.WorldToCanvasPosition(canvas, world.Center), world.Size * canvas.FullSize.Y / Camera.Main.ViewSize.Y);

    /// <summary>An opening for each cell: together they have the outline of the field, or of the place.</summary>
    private void ShowCells((CellPoint Cell, Rect Box)[] cells, bool areAll)
    {
        foreach ((_, SpriteRenderer old) in m_cells)
        {
            Dark.Holes.Remove(old);
            old.Host.Destroy();
        }
        m_cells.Clear();
        bool isBright = !IsForLater && !IsComing;
        foreach ((CellPoint cell, Rect box) in cells)
        {
            SceneObject opening = Hole.Host.Copy(Host);
            opening.Active = true;
            opening.LocalPosition = new Vector3(box.Center - Area.Center, 0);
            SpriteRenderer shape = opening.GetComponent<SpriteRenderer>()!;
            shape.Size = box.Size;
            shape.Alpha = isBright ? 1 : 0;
            m_cells.Add((cell, shape));
        }
        Dark.Holes.AddRange(m_cells.Select(static one => one.Opening));
        Rect[] top = areAll ? [.. cells.Select(static one => one.Box).Where(box => box.Top > Area.Top - 1)] : [];
        TopOfField = top.Length > 0 ? (top.Min(static cell => cell.X), top.Max(static cell => cell.Right)) : null;
    }

    /// <summary>Once the words stand, and some cells are open, the other empty ones stay back.</summary>
    private void Shade()
    {
        if (IsForLater || m_cells.Count == 0 || GameManager.Instance.GameBoard.OrNone() is not { } board)
        {
            return;
        }
        bool isComing = IsComing;
        if (!isComing)
        {
            Hole.Alpha = MathF.Min(LightOfLater, Hole.Alpha + (Clock.Step * LightOfLater / SecondsToShade));
        }
        bool isAnyOpen = board.GetLockedCellsCount() < board.LogicMatrix.Length;
        float least = Hole.Host.Active ? 0 : LightOfLater;
        foreach ((CellPoint cell, SpriteRenderer opening) in m_cells)
        {
            bool isInVain = (isComing || (isAnyOpen && board.IsCellLocked(cell))) && IsEmpty(board, cell);
            opening.Alpha = Math.Clamp(opening.Alpha + (Clock.Step / (isInVain ? -SecondsToShade : SecondsToShade)), least, 1);
        }
    }

    /// <summary>Pieces, obstacles and fog are why the place is shown, and so is a piece that floats.</summary>
    internal static bool IsEmpty(GameBoard board, CellPoint cell) => board.GetPieceAtCell(cell) is PieceType.Free or PieceType.Wall && board.GetSoulForCellPoint(cell) is null
        && board.GetCellModifiers(cell) == CellModifierType.Standard && board.LogicProcessor.FloatingPiece?.Home != cell;

    private static ((CellPoint Cell, Rect Box)[] Cells, bool AreAll) FindCells(Vector2 place, Vector3 scale)
    {
        if (GameManager.Instance.GameBoard.OrNone() is not { GameBoardRenderer: { } view } board)
        {
            return ([], false);
        }
        Vector2 size = board.Settings.SizeOfOneCell;
        Vector2 reach = new Vector2(scale.X, scale.Y) * ReachOfOne;
        List<Vector2> shown = [];
        List<CellPoint> field = [];
        HashSet<CellPoint> friends = [];
        foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
        {
            Vector2 at = view.GetCellWorldPositionInUnits(cell);
            if (((at - place) / size / reach).LengthSquared() <= 1)
            {
                shown.Add(at);
                friends.UnionWith(FindFriends(board, cell));
            }
            if (board.LogicMatrix[cell.x, cell.y] != PieceType.Wall)
            {
                field.Add(cell);
            }
        }
        if (shown.Count == 0)
        {
            return ([], false);
        }
        shown.AddRange(friends.Select(view.GetCellWorldPositionInUnits));
        Rect seen = Rect.Between(shown.Aggregate(Vector2.Min), shown.Aggregate(Vector2.Max)).Grow(1);
        bool areAll = field.Count(cell => seen.Contains(view.GetCellWorldPositionInUnits(cell))) > NearlyAll * field.Count;
        float around = areAll ? Frame * size.X : Air;
        CellPoint[] lit = areAll ? [.. field] : Array.FindAll([.. BoardCells.Of(board.LogicMatrix)], cell => seen.Contains(view.GetCellWorldPositionInUnits(cell)));
        return (Array.ConvertAll(lit, cell => (cell, Rect.Around(view.GetCellWorldPositionInUnits(cell), size).Grow(around))), areAll);
    }

    /// <summary>The pieces that merge on this cell with the next one, or with whatever comes where lightning has struck: they are why it is shown.</summary>
    private static IEnumerable<CellPoint> FindFriends(GameBoard board, CellPoint cell)
    {
        LogicProcessor logic = board.LogicProcessor;
        PieceType next = board.Respawn.OrNone()?.GetContainedPieceType() ?? PieceType.None;
        bool isAny = next is PieceType.Crystal or PieceType.Saw;
        bool isMeant = next == PieceType.Saw ? LightingLogicBehaviour.IsInTheWay(board, cell) : board.GetPieceAtCell(cell) == PieceType.Free;
        return !isMeant ? [] : logic.GetNeighborsTypes(cell, true, board.LogicMatrix)
            .Where(type => PieceKinds.NextOf(type) != PieceType.None && (isAny || type == next))
            .Select(type => logic.FindRegionFilled(cell, type, board.LogicMatrix, board.Souls, includeTargetPoint: false, considerFog: true))
            .Where(static friends => friends.Count >= LogicProcessor.PIECE_COUNT_FOR_MATCH - 1)
            .SelectMany(static friends => friends);
    }
}
