namespace TavinWendle;

/// <summary>Moves and zooms the map under the player's fingers.</summary>
public class TouchCameraControl : Component
{
    public bool IsCameraChangedInTheLastFrame { get; private set; }
}
