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
        List<Departure> here = RunningGame.Single<Departures>().m_all.FindAll(one => Input.DecidedAt < one.Until && one.Place.Contains(place));
        here.ForEach(one => one.Tap ??= pixel);
        return here.Exists(static one => Input.IsPointerAt(one.Tap!.Value));
    }

    private sealed record Departure(Rect Place, double Until)
    {
        public Vector2? Tap { get; set; }
    }
}
