namespace TavinWendle;

/// <summary>Lies softly over an edge of a list, and fades as the end of the list comes into view.</summary>
[Needs(typeof(Image))]
public sealed class MoreBehindEdge : Component
{
    private const float FadesWithin = 60;

    [Required, Doc("The list.")] public ScrollView List { get; set; } = null!;
    [Doc("The edge: left, right, up or down.")] public Direction Edge { get; set; } = Direction.Down;

    private float Hidden
    {
        get
        {
            Vector2 room = Vector2.Max(Vector2.Zero, List.Content.FullSize - List.Host.Rect!.FullSize);
            Vector2 at = List.Position;
            return Edge switch
            {
                Direction.Left => at.X * room.X,
                Direction.Right => (1 - at.X) * room.X,
                Direction.Up => (1 - at.Y) * room.Y,
                _ => at.Y * room.Y,
            };
        }
    }

    protected override void OnLateFrame() => GetComponent<Image>()!.Alpha = Math.Clamp(Hidden / FadesWithin, 0, 1);
}
