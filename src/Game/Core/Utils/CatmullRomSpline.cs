namespace TavinWendle;

/// <summary>A soft curve through the places of other objects.</summary>
public class CatmullRomSpline : Component
{
    [Doc("The objects through whose places it runs, in this order.")]
    public List<SceneObject> ControlPoints { get; set; } = [];

    /// <summary>The points' places in the world; a round path begins where its follower stands, so the first one is left out.</summary>
    public Vector3[] GetControlPoints(bool isCircular) => [.. ControlPoints.Skip(isCircular ? 1 : 0).Select(point => point.Position)];

    [Doc("Closed from the last point to the first.")]
    public bool IsLooping { get; set; }

    /// <summary>The point of the way from p1 to p2.</summary>
    public static Vector3 ReturnCatmullRom(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3) => SmoothPath.Curve(p0, p1, p2, p3, t);

    /// <summary>A neighbour of a point, by its number, for the ends of the curve too.</summary>
    public int ClampListPos(int pos)
    {
        int count = ControlPoints.Count;
        return !IsLooping ? Math.Clamp(pos, 0, count - 1) : pos < 0 ? count - 1 : pos > count ? 1 : pos == count ? 0 : pos;
    }

    /// <summary>Moves its own object along the curve, ten times.</summary>
    public void Run()
    {
        const float Seconds = 3;
        const int Rounds = 10;
        Host.Follow(GetControlPoints(isCircular: false), Seconds, closed: true, lookAhead: 0.01f, keepZ: true).Ease(Ease.InOutCubic).Loops(Rounds);
    }
}
