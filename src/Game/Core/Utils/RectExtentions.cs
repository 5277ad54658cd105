namespace TavinWendle;

public static class RectExtentions
{
    /// <summary>The upper and right edges don't belong to a rectangle, so none contains itself.</summary>
    public static bool Contains(this Rect self, Rect rect) =>
        rect.X >= self.X && rect.Y >= self.Y && rect.X < self.Right && rect.Y < self.Top && rect.Right >= self.X && rect.Top >= self.Y
        && rect.Right < self.Right && rect.Top < self.Top;
}

public static class AnimationCurveUtils
{
    /// <summary>When the last key comes; 0 without keys.</summary>
    public static float GetDuration(this Track curve) => curve.Keys.Count == 0 ? 0 : curve.Keys[^1].Time;
}
