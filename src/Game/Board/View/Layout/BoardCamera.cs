namespace TavinWendle;

/// <summary>Keeps the lower left corner of the view at the origin of the world, whatever shape the picture has.</summary>
public sealed class BoardCamera : Component
{
    // Six columns in their frame, with a finger's breadth beside it; six rows, and all that stands above and below them.
    private static readonly Vector2 s_design = new(684, 1136);

    private Vector2 m_screen;

    public static float SizeOfView => Camera.FitSize(s_design.X, s_design.Y);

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
