/*
 * Slides a panel between its place in the scene and a place far to the right, as
 * ToggleMapResourcesPanel events ask.
 */
namespace TavinWendle;

/// <summary>Shows or hides the panel of resources.</summary>
public sealed class ToggleMapResourcesPanel : GameEvent
{
    public bool IsVisible;
}

/// <summary>A panel that slides in from the right and out again. It begins where the scene puts it.</summary>
public sealed class MapPanelResourcesController : Component
{
    private const int ANIMATION_ID = 75238234;
    private const float NoPlace = 0.001f;

    private bool m_isVisible;
    private float m_finalPos;
    private float m_startPos;

    public void OnToggleMapResourcesPanel(ToggleMapResourcesPanel e)
    {
        // It counts as hidden at first, so a first request to hide does nothing and the panel
        // stays where the scene has it.
        if (e.IsVisible != m_isVisible)
        {
            m_isVisible = e.IsVisible;
            UpdateState();
        }
    }

    public void UpdateState()
    {
        const float WidthsAway = 2.7f;
        const float Seconds = 0.6f;
        // Near 0 means not measured yet. The scene's place must be read before the panel is moved
        // away.
        if (MathF.Abs(m_finalPos) < NoPlace)
        {
            m_finalPos = Host.Position.X;
            m_startPos = WidthsAway * Camera.Main.ViewSize.X;
            Host.Position = Host.Position with { X = m_startPos };
        }
        // A slide still under way would pull against the new one, which starts from wherever the
        // panel is now.
        Tweens.Kill(ANIMATION_ID);
        CascadeOpacity.SetForUi(Host, 1);
        Host.MoveTo(Host.Position with { X = m_isVisible ? m_finalPos : m_startPos }, Seconds)
            .Ease(m_isVisible ? Ease.OutExpo : Ease.InExpo).Id(ANIMATION_ID);
    }

    protected override void OnStarted() => this.Hear<ToggleMapResourcesPanel>(OnToggleMapResourcesPanel);
}
