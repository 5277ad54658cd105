namespace TavinWendle;

/// <summary>A bright place on the dimmed board, as large as the cells that it shows.</summary>
public sealed class TutorialMask : Component
{
    /// <summary>Free room around the cells.</summary>
    private const float Air = 10;

    /// <summary>A round opening of scale 1 would show cells up to this distance, counted in cells.</summary>
    private const float ReachOfOne = 0.295f;

    /// <summary>Where there are no cells, an opening has this side, and more with its scale.</summary>
    private const float LeastSide = 58;
    private const float SideOfOne = 74;

    [Required, Doc("What is cut out of the dark.")] public SpriteRenderer Hole { get; set; } = null!;
    [Required, Doc("The line around it.")] public Image Rim { get; set; } = null!;
    [Doc("Free room between the opening and the outer edge of the line.")] public float RimWidth { get; set; } = 16;

    /// <summary>In units of the canvas, counted from its middle.</summary>
    public Rect Area { get; private set; }

    /// <summary>Takes the cells that a round opening of this scale would show, or a square where there are none.</summary>
    public void Put(UiRect canvas, Vector2 place, Vector3 scale)
    {
        Rect world = FindCells(place, scale) ?? Rect.Around(place, (new Vector2(scale.X, scale.Y) * SideOfOne) + new Vector2(LeastSide));
        float units = canvas.FullSize.Y / Camera.Main.ViewSize.Y;
        Area = Rect.Around(TutorialMessage.WorldToCanvasPosition(canvas, world.Center), world.Size * units);
        Host.LocalPosition = new Vector3(Area.Center, 0);
        Hole.Size = Area.Size;
        Rim.Rect.FullSize = Area.Size + new Vector2(2 * RimWidth);
    }

    // The line lies over the speaker, who stands between it and the dark.
    protected override void OnLateFrame()
    {
        Rim.Host.LocalPosition = Host.LocalPosition;
        Rim.Host.Scale = Host.Scale;
    }

    private static Rect? FindCells(Vector2 place, Vector3 scale)
    {
        if (GameManager.Instance.GameBoard.OrNone() is not { GameBoardRenderer: { } view } board)
        {
            return null;
        }
        Vector2 size = board.Settings.SizeOfOneCell;
        Vector2 reach = new Vector2(scale.X, scale.Y) * ReachOfOne;
        List<Vector2> shown = [];
        foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
        {
            Vector2 at = view.GetCellWorldPositionInUnits(cell);
            if (((at - place) / size / reach).LengthSquared() <= 1)
            {
                shown.Add(at);
            }
        }
        if (shown.Count == 0)
        {
            return null;
        }
        Vector2 low = shown.Aggregate(Vector2.Min) - (size / 2) - new Vector2(Air);
        Vector2 high = shown.Aggregate(Vector2.Max) + (size / 2) + new Vector2(Air);
        return new Rect(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
