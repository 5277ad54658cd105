namespace TavinWendle;

/// <summary>Keeps the lower left corner of the view at the origin of the world, whatever shape the picture has.</summary>
public sealed class BoardCamera : Component
{
    private const float LowestWideShape = 1.25f;

    // Six columns in their frame, with a finger's breadth beside it; six rows, and all that stands above and below them.
    private static readonly Vector2 s_design = new(684, 1136);

    // The next piece and the boosters stand beside the board, so that only the beam and the hints share its height.
    private static readonly Vector2 s_wideDesign = new(1060, 800);

    private Vector2 m_screen;

    /// <summary>There is more room beside the board than below it.</summary>
    public static bool IsWide => Screen.Size.X >= Screen.Size.Y * LowestWideShape;

    public static float SizeOfView => IsWide ? Camera.FitSize(s_wideDesign.X, s_wideDesign.Y) : Camera.FitSize(s_design.X, s_design.Y);

    protected override void OnCreated() => Fit();

    protected override void OnFrame()
    {
        if (m_screen != Screen.Size)
        {
            Fit();
        }
    }

    private void Fit()
    {
        m_screen = Screen.Size;
        Camera camera = GetComponent<Camera>()!;
        camera.Size = SizeOfView;
        Host.Position = new Vector3(camera.ViewSize / 2, Host.Position.Z);
    }
}
