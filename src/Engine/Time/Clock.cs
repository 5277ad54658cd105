namespace TavinWendle.Engine;

/// <summary>All clocks of the game: game time, real time and the clock of the device.</summary>
public static class Clock
{
    private static ClockState State => RunningGame.Current.Time;

    /// <summary>Seconds of game time since the start.</summary>
    public static double Time => State.GameTime;

    /// <summary>Seconds of game time in this frame.</summary>
    public static float Step => State.Step;

    /// <summary>Seconds since the program began, whatever the game does.</summary>
    public static double RealTime => State.RealTime;

    /// <summary>Seconds since the last frame, whatever the game does. Nobody knows when within them the hand has moved.</summary>
    internal static double RealStep => State.RealStep;

    public static int Frame => State.Frame;

    /// <summary>How fast game time runs. Never below 0, and it outlives scenes.</summary>
    public static float Scale
    {
        get => State.Scale;
        set => State.Scale = Math.Max(0, value);
    }

    public static DateTime UtcNow => State.UtcNow;

    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(State.UtcNow, State.Zone);

    public static TimeZoneInfo Zone => State.Zone;

    /// <summary>Sets the clock of the device, which from now on moves with the frames.</summary>
    public static void Set(DateTime utc, TimeZoneInfo? zone = null) => State.Set(utc, zone);
}

internal sealed class ClockState
{
    /// <summary>No frame counts for more, so that no fade vanishes in a slow load.</summary>
    public const double LongestFrame = 0.1;

    private DateTime? m_setUtc;

    public double GameTime { get; private set; }
    public double RealTime { get; private set; }
    public double RealStep { get; private set; }
    public float Step { get; private set; }
    public float Scale { get; set; } = 1;
    public int Frame { get; private set; }
    public TimeZoneInfo Zone { get; private set; } = TimeZoneInfo.Local;
    public DateTime UtcNow => m_setUtc ?? DateTime.UtcNow;

    /// <summary>Virtual time: a frame may be as long as it likes.</summary>
    public bool IsVirtual { get; set; }

    public void Set(DateTime utc, TimeZoneInfo? zone)
    {
        m_setUtc = DateTime.SpecifyKind(utc, DateTimeKind.Utc);
        Zone = zone ?? Zone;
    }

    /// <summary>Whatever asks for the time meanwhile hears that one.</summary>
    public void DoAsAt(DateTime utc, Action work)
    {
        DateTime? before = m_setUtc;
        m_setUtc = utc;
        try
        {
            work();
        }
        finally
        {
            m_setUtc = before;
        }
    }

    /// <summary>The player may have travelled meanwhile.</summary>
    public void LookAtZone()
    {
        if (m_setUtc is null)
        {
            TimeZoneInfo.ClearCachedData();
            Zone = TimeZoneInfo.Local;
        }
    }

    public void Advance(double realSeconds, bool isVirtual)
    {
        Frame++;
        RealTime += RealStep = realSeconds;
        m_setUtc += TimeSpan.FromSeconds(realSeconds);
        double counted = isVirtual ? realSeconds : Math.Min(realSeconds, LongestFrame);
        double step = counted * Scale;
        GameTime += step;
        Step = (float)step;
    }
}
