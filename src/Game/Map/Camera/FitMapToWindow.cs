namespace TavinWendle;

/// <summary>Keeps the view inside the map when the window changes its shape, also while a bubble holds the camera still.</summary>
public sealed class FitMapToWindow : Component
{
    private Vector2 m_screen;

    protected override void OnCreated() => m_screen = Screen.Size;

    protected override void OnFrame()
    {
        if (m_screen != Screen.Size)
        {
            m_screen = Screen.Size;
            GetComponent<TouchCameraControl>()!.FitToScreen();
            if (Scene.Find<DialogRebuild>() is { } bubble)
            {
                // While it is open nobody can drag the map to it.
                EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = bubble.Host });
            }
        }
    }
}
