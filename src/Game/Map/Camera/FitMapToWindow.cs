namespace TavinWendle;

/// <summary>Keeps the view inside the map when the window changes its shape, and an open bubble inside the view: nobody can drag the map to it.</summary>
public sealed class FitMapToWindow : Component
{
    private Vector2 m_screen;
    private bool m_hasChanged;

    /// <summary>The view may have been led to this place while the window had another shape.</summary>
    public void Follow(DialogRebuild bubble)
    {
        if (m_hasChanged)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = bubble.Host });
        }
    }

    protected override void OnCreated() => m_screen = Screen.Size;

    protected override void OnFrame()
    {
        if (m_screen != Screen.Size)
        {
            m_screen = Screen.Size;
            m_hasChanged = true;
            GetComponent<TouchCameraControl>()!.FitToScreen();
            if (Scene.Find<DialogRebuild>() is { } bubble)
            {
                Follow(bubble);
            }
        }
    }
}
