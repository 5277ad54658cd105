namespace TavinWendle;

/// <summary>Draws the still parts of the map into pictures, so that a frame has little to draw.</summary>
public sealed class MapButchingController : Component
{
    public void MakeScreenshot() => EventDispatcher.Instance.Raise(new BatchEndEvent());
}
