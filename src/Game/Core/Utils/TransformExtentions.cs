namespace TavinWendle;

public static class TransformExtentions
{
    /// <summary>The object itself or the first one below it with exactly this name, switched off or not.</summary>
    public static SceneObject? FindByNameInChildren(this SceneObject thing, string withName) =>
        thing.Name == withName ? thing : thing.Children.Select(child => child.FindByNameInChildren(withName)).FirstOrDefault(static found => found is not null);

    /// <summary>All of them are drawn by the cameras of that layer.</summary>
    public static void SetLayerRecursively(this SceneObject? thing, int layerNumber)
    {
        if (thing is not null)
        {
            thing.CameraLayer = layerNumber;
            thing.Children.ToList().ForEach(child => child.SetLayerRecursively(layerNumber));
        }
    }

    public static string GetFullPath(this SceneObject thing) => thing.Path;
}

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
