namespace TavinWendle;

/// <summary>A face that is part of a larger picture. Like people's faces, it isn't covered by words if they can hang elsewhere.</summary>
public sealed class FaceInPicture : Component
{
    [Doc("Its width and height, around this place.")]
    public Vector2 Size { get; set; }

    public Rect Box => Rect.Around(Host.Position.AsVector2(), Size);
}
