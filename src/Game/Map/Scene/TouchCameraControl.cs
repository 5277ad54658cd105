namespace TavinWendle;

/// <summary>Moves and zooms the map under the player's fingers.</summary>
public class TouchCameraControl : Component
{
    public bool IsCameraChangedInTheLastFrame { get; private set; }

    /// <summary>The map can be moved although input is locked.</summary>
    public bool ForceEnableTouch { get; set; }
}
