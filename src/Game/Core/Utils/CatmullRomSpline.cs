namespace TavinWendle;

/// <summary>A soft curve through the places of other objects.</summary>
public class CatmullRomSpline : Component
{
    [Doc("The objects through whose places it runs, in this order.")]
    public List<SceneObject> ControlPoints { get; set; } = [];

    /// <summary>Their places in the world; a round path begins where its follower stands, so the first one is left out.</summary>
    public Vector3[] GetControlPoints(bool isCircular) => [.. ControlPoints.Skip(isCircular ? 1 : 0).Select(point => point.Position)];
}
