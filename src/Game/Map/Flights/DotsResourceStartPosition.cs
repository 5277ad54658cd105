namespace TavinWendle;

/// <summary>Three points in a fan: each icon on its way to an object of the map passes one of them.</summary>
public sealed class DotsResourceStartPosition : Component
{
    [Required, Doc("The points.")]
    public List<SceneObject> PositionObject { get; set; } = [];

    public SceneObject? GetPointByIndex(int index) => index >= 0 && index < PositionObject.Count ? PositionObject[index] : null;
}
