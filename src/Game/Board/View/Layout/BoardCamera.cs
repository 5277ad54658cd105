namespace TavinWendle;

/// <summary>Keeps the lower left corner of the view at the origin of the world, whatever shape the picture has.</summary>
public sealed class BoardCamera : Component
{
    private const float LowestWideShape = 1.25f;

    // Six columns in their frame, with a finger's breadth beside it; six rows, and all that stands above and below them.
    private static readonly Vector2 s_design = new(684, 1136);

    // The next piece and the boosters stand beside the board, so that only the beam and the hints share its height.
    private static readonly Vector2 s_wideDesign = new(1060, 800);

    // A field with fewer cells has larger ones: as many of the usual size would take its place. Beside an upright one stands scenery.
    private const float CellsDown = 5.7f;
    private const float CellsAcrossUpright = 5.3f;

    // On each side of a wide view, from its middle: a field of six columns, and all that stands beside it.
    private const float HalfOfLargestField = 324;
    private const float EdgeOfSources = 532;

    // Still further outwards the land would lose its landmarks.
    private const float FurthestAside = 46;

    // Beside a narrow field it comes nearer, but never so near that the land ends at the edge of the window.
    private const float FurthestInwards = 90;
    private const float ShareInwards = 0.6f;

    private const float Frame = 24;
    private const float HalfACell = 50;
    private const float LargestGrowth = 1.5f;

    private Vector2 m_screen;
    private GameBoardSettings? m_board;

    /// <summary>There is more room beside the board than below it.</summary>
    public static bool IsWide => Screen.Size.X >= Screen.Size.Y * LowestWideShape;

    public static float SizeOfView => IsWide ? Camera.FitSize(s_wideDesign.X, s_wideDesign.Y) : Camera.FitSize(s_design.X, s_design.Y);

    /// <summary>So much larger than on a large field are cells and pieces in this view.</summary>
    public static float GrowthIn(Vector2 view) => 2 * SizeOfView / view.Y;

    /// <summary>So much further outwards than beside a field of the usual size stands what feeds the board of a wide view.</summary>
    public static float WayBeside(GameBoardSettings board, float growth)
    {
        float wider = (HalfWidthOf(board) * growth) - HalfOfLargestField;
        return wider > 0 ? wider : MathF.Max(-FurthestInwards, wider * ShareInwards);
    }

    /// <summary>Goes as near as this field allows, or back without one.</summary>
    public void Show(GameBoardSettings? board)
    {
        m_board = board;
        Fit();
    }

    protected override void OnCreated() => Fit();

    protected override void OnFrame()
    {
        if (m_screen != Screen.Size)
        {
            Fit();
        }
    }

    private static float HalfWidthOf(GameBoardSettings board) => (board.FieldWidth * HalfACell) + Frame;

    private static float FindGrowth(GameBoardSettings board) =>
        Math.Clamp(MathF.Min(CellsDown / board.FieldHeight, IsWide ? FindWideGrowth(board) : CellsAcrossUpright / board.FieldWidth), 1, LargestGrowth);

    /// <summary>The wider the window, the further outwards there is room for the next piece and the boosters.</summary>
    private static float FindWideGrowth(GameBoardSettings board)
    {
        float room = Math.Clamp((SizeOfView * Screen.Size.X / Screen.Size.Y) - EdgeOfSources, 0, FurthestAside);
        return (HalfOfLargestField + room) / HalfWidthOf(board);
    }

    private void Fit()
    {
        m_screen = Screen.Size;
        Camera camera = GetComponent<Camera>()!;
        camera.Size = SizeOfView / (m_board is null ? 1 : FindGrowth(m_board));
        Host.Position = new Vector3(camera.ViewSize / 2, Host.Position.Z);
    }
}
