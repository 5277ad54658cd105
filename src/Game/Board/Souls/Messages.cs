namespace TavinWendle;

/// <summary>Switches everything below the board on or off.</summary>
public sealed class ToggleBottomPanelEvent : GameEvent
{
    public bool Enabled;
    public bool IsAnimate = true;
}
