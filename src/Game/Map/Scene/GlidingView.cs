namespace TavinWendle;

/// <summary>While the map glides by itself, a hand comes down where something has just stood. Remembers the view of a moment ago.</summary>
internal sealed class GlidingView
{
    private readonly Queue<(double Time, Vector2 Center, float Size)> m_views = [];
    private double m_lastClick;

    // Since the click before, if both were one plan.
    private double m_pause;

    private static Vector2 Center => Camera.Main.Host.Position.AsVector2();

    private bool IsLed => MapController.Instance is { TouchCameraControl.IsLed: true } && m_views.Count > 0;

    /// <summary>Once a frame.</summary>
    public void Watch()
    {
        m_views.Enqueue((Clock.RealTime, Center, Camera.Main.Size));
        while (Clock.RealTime - m_views.Peek().Time > 2 * Sight.OfPlan)
        {
            m_views.Dequeue();
        }
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            m_pause = Input.DecidedAt - m_lastClick is var pause and < Sight.OfPlan ? pause : 0;
            m_lastClick = Input.DecidedAt;
        }
    }

    /// <summary>What the player saw at the pixel where this place is now, if somebody leads the view.</summary>
    public Vector2? FindSeen(Vector2 place) => IsLed ? PlaceIn(m_views.LastOrDefault(static view => Input.DecidedAt - view.Time >= Sight.OfLight, m_views.Peek()), place) : null;

    /// <summary>Whether the view has just led this thing away from there. The slower the hand, the longer ago that was.</summary>
    public bool HasLeft(Rect thing, Vector2 place) => IsLed
        && m_views.Any(view => Input.DecidedAt - view.Time <= Sight.OfPlan + m_pause && thing.Contains(PlaceIn(view, place)));

    private static Vector2 PlaceIn((double, Vector2 Center, float Size) view, Vector2 place) => view.Center + ((place - Center) * (view.Size / Camera.Main.Size));
}
