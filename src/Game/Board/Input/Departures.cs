namespace TavinWendle;

/// <summary>What lay over the field until a moment ago, and where. The player's tap there may still be meant for it.</summary>
internal sealed class Departures
{
    private readonly List<(Rect Place, double Until)> m_all = [];

    /// <summary>It leaves now.</summary>
    public static void Add(Rect place, double secondsToNotice)
    {
        List<(Rect Place, double Until)> all = RunningGame.Single<Departures>().m_all;
        all.RemoveAll(static one => one.Until < Clock.RealTime);
        all.Add((place, Clock.RealTime + secondsToNotice));
    }

    public static bool WereAt(Vector2 pixel)
    {
        Vector2 place = Camera.Main.ToWorld(pixel).AsVector2();
        return RunningGame.Single<Departures>().m_all.Exists(one => Input.DecidedAt < one.Until && one.Place.Contains(place));
    }
}
