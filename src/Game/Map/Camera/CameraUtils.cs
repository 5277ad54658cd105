namespace TavinWendle;

/// <summary>What the main camera sees, in units of the world.</summary>
public static class CameraUtils
{
    public static Vector2 CameraSizeInPoints => SizeInPoints(Camera.Main);

    public static float CameraWidthInPoints => CameraSizeInPoints.X;

    public static float CameraHeightInPoints => CameraSizeInPoints.Y;

    public static float CameraOrthographicSize => Camera.Main.Size;

    public static Rect CameraViewRect
    {
        get
        {
            Vector3 center = Camera.Main.Host.Position;
            return Rect.Around(new Vector2(center.X, center.Y), CameraSizeInPoints);
        }
    }

    /// <summary>Where something that stays in its place of the window will lie once this is in view.</summary>
    public static Rect Follow(Rect box, Rect view)
    {
        Rect now = CameraViewRect;
        float zoom = view.Height / now.Height;
        return Rect.Between(view.Center + (new Vector2(box.X, box.Y) - now.Center) * zoom, view.Center + (new Vector2(box.Right, box.Top) - now.Center) * zoom);
    }

    public static Vector2 SizeInPoints(Camera camera) => camera.ViewSize;

    public static bool IsAnyPixelOfRectInCameraViewport(Rect rect) => CameraViewRect.Overlaps(rect) || IsRectInsideCameraViewport(rect);

    public static bool IsRectInsideCameraViewport(Rect rect)
    {
        Rect view = CameraViewRect;
        return IsInside(rect.X, view.X, view.Right) && IsInside(rect.Right, view.X, view.Right)
            && IsInside(rect.Y, view.Y, view.Top) && IsInside(rect.Top, view.Y, view.Top);

        static bool IsInside(float at, float from, float to) => at >= from && at < to;
    }
}
