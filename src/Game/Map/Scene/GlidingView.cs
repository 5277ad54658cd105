namespace TavinWendle;

/// <summary>While the map glides by itself, a hand comes down where something has just stood. Remembers the view of a moment ago.</summary>
internal sealed class GlidingView
{
    private readonly Queue<(double Time, Vector2 Center, float Size)> m_views = [];

    private static Vector2 Center => Camera.Main.Host.Position.AsVector2();

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        m_views.Enqueue((Clock.RealTime, Center, Camera.Main.Size));
        while (Clock.RealTime - m_views.Peek().Time > Sight.OfLight)
        {
            m_views.Dequeue();
        }
    }

    /// <summary>What the player saw at the pixel where this place is now, if somebody leads the view.</summary>
    public Vector2? FindSeen(Vector2 place)
    {
        if (MapController.Instance is not { TouchCameraControl.IsLed: true } || m_views.Count == 0)
        {
            return null;
        }
        (_, Vector2 center, float size) = m_views.Peek();
        return center + ((place - Center) * (size / Camera.Main.Size));
    }
}
