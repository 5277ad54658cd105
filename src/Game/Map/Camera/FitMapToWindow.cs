namespace TavinWendle;

/// <summary>
/// Keeps the view inside the map when the window changes its shape. An open bubble stays in the view, because nobody can drag the
/// map to it, and so does the hero if the player has seen him.
/// </summary>
public sealed class FitMapToWindow : Component
{
    private Vector2 m_screen;
    private bool m_hasChanged;
    private bool m_seesHero;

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
            TouchCameraControl control = GetComponent<TouchCameraControl>()!;
            control.FitToScreen();
            if (Scene.Find<DialogRebuild>() is { } bubble)
            {
                Follow(bubble);
            }
            else if (m_seesHero && !SeesHero() && !control.IsAutoFocus && InputController.Instance.InputEnabled)
            {
                control.ScrollToPositionInWorld(StoryVerbs.Hero.Host.Position, animated: false, 0, null, ZoomState.None, doNotForceZoom: true);
            }
        }
        m_seesHero = SeesHero();
    }

    private bool SeesHero() =>
        MapController.Instance is { PlayerAvatar: { } hero } && Rect.Around(new Vector2(Host.Position.X, Host.Position.Y), GetComponent<Camera>()!.ViewSize)
            .Contains(new Vector2(hero.Host.Position.X, hero.Host.Position.Y));
}
