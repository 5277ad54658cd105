namespace TavinWendle;

/// <summary>Turns towards the piggy bank on the map.</summary>
public sealed class PiggyCompas : Component
{
    private const float Speed = 20;

    private Vector2 currentDirection = new(0, 1);

    protected override void OnFrame()
    {
        if (MapController.Instance?.MapPiggy is not { } piggy)
        {
            return;
        }
        Vector3 way = piggy.Host.Position - Host.Position;
        if (way.LengthSquared() < 1)
        {
            return;
        }
        Vector2 wanted = Vector2.Normalize(new Vector2(way.X, way.Y));
        currentDirection = Vector2.Lerp(currentDirection, wanted, MathF.Min(1, Clock.Step * Speed));
        Host.Rotation = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(currentDirection.Y, currentDirection.X)) - 90);
    }
}
