namespace TavinWendle;

/// <summary>Hides a part of the map's upper panel and shows it again.</summary>
public sealed class Sandbox : Component
{
    private bool m_isHidden;

    public void OnClick()
    {
        m_isHidden = !m_isHidden;
        Scene.Find<MapTopPanelController>()?.TogglePartialHide(m_isHidden, this);
    }
}
