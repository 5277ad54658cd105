namespace TavinWendle;

/// <summary>How close the map is shown.</summary>
public enum ZoomState
{
    None = 0,
    Min = 1,
    Def = 2,
    Max = 3,
}

/// <summary>Moves and zooms the map under the player's fingers.</summary>
public class TouchCameraControl : Component
{
    public bool IsTouchEnable { get; set; } = true;

    public bool ForceEnableTouch { get; set; }

    public bool IsCameraChangedInTheLastFrame { get; private set; }

    public void ScrollToPositionInWorld(
        Vector3 target, bool animated, float animationTime, Ease? ease, ZoomState zoom, bool doNotForceZoom) =>
        Host.Position = target with { Z = Host.Position.Z };

    public void MoveTo(
        Vector3 target, bool animated, float animationTime, Ease? ease, Action? onComplete, bool withZoom, float maxZoom)
    {
        Host.Position = target with { Z = Host.Position.Z };
        onComplete?.Invoke();
    }
}
