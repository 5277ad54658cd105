namespace TavinWendle;

/// <summary>
/// What lay over the field until a moment ago, and where. The player's tap there may still be meant for it. With the next one, at another place, he goes on.
/// </summary>
internal sealed class Departures
{
    private readonly List<Departure> m_all = [];

    /// <summary>It leaves now.</summary>
    /// <param name="tap">There the player has sent it away.</param>
    public static void Add(Rect place, double secondsToNotice, Vector2? tap = null)
    {
        List<Departure> all = RunningGame.Single<Departures>().m_all;
        all.RemoveAll(static one => one.Until < Clock.RealTime);
        all.Add(new Departure(place, Clock.RealTime + secondsToNotice) { Tap = tap });
    }

    /// <summary>Whether the present tap is meant for what has left there.</summary>
    public static bool WereAt(Vector2 pixel)
    {
        Vector2 place = Camera.Main.ToWorld(pixel).AsVector2();
        return RunningGame.Single<Departures>().m_all.Find(one => Input.DecidedAt < one.Until && one.Place.Contains(place)) is { } departure
            && Input.IsPointerAt(departure.Tap ??= pixel);
    }

    private sealed record Departure(Rect Place, double Until)
    {
        public Vector2? Tap { get; set; }
    }
}
