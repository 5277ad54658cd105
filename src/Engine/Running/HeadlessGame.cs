namespace TavinWendle.Engine;

/// <summary>
/// A game without a window and without waiting: frames of 1/60 s of virtual time, and the clock of the device
/// moves along. A logged error fails the run, and so does a word or a sound that nobody has made. Each run is the same on every
/// machine: chance falls in one way, the system speaks English, and there is a network.
/// </summary>
public sealed class HeadlessGame : IDisposable
{
    public const double FrameLength = 1.0 / 60;

    private const int SeedsOfOneChance = 10_000;
    private const int LongestWork = 120_000;

    /// <summary>With another number in this variable chance falls otherwise in all of them whose test sets none itself.</summary>
    private static readonly int s_chance = int.TryParse(Environment.GetEnvironmentVariable("TAVIN_CHANCE"), out int number) ? number : 0;

    private readonly List<LogEntry> m_errors = [];

    /// <param name="seed">With another one chance falls otherwise in this one.</param>
    public HeadlessGame(int seed = 1)
    {
        Run = RunningGame.Begin();
        Run.Seed = seed + (s_chance * SeedsOfOneChance);
        Run.Time.IsVirtual = true;
        Device.Language = "en-US";
        Device.HasNetwork = true;
        Clock.Set(new DateTime(2024, 5, 14, 9, 0, 0, DateTimeKind.Utc), TimeZoneInfo.Utc);
        Log.Written += entry =>
        {
            if (entry.Level == LogLevel.Error || entry.IsMissing)
            {
                m_errors.Add(entry);
            }
        };
    }

    public RunningGame Run { get; }

    /// <summary>The errors that were logged since the last call; asked for, they no longer fail the run.</summary>
    public IReadOnlyList<LogEntry> TakeErrors()
    {
        LogEntry[] errors = [.. m_errors];
        m_errors.Clear();
        return errors;
    }

    /// <summary>
    /// The machine has too much to do: frames take up to a second and a half, scenes stand late, and so do answers. How much
    /// of that comes when is up to this.
    /// </summary>
    public Random? Strain { get => Run.Strain; set => Run.Strain = value; }

    public void Frame(double seconds = FrameLength)
    {
        Run.Frame(seconds == FrameLength ? NextLength() : seconds);
        FailOnErrors();
    }

    /// <summary>Runs whole frames until so many seconds of the game have passed.</summary>
    public void Seconds(double seconds)
    {
        for (double left = seconds; left > FrameLength / 2;)
        {
            double length = NextLength();
            Run.Frame(length);
            left -= Math.Min(length, ClockState.LongestFrame);
        }
        FailOnErrors();
    }

    /// <summary>Runs until the condition holds and answers how many seconds that took.</summary>
    public double Until(Func<bool> condition, double atMost = 60)
    {
        double start = Clock.RealTime;
        while (!condition())
        {
            if (Clock.RealTime - start > atMost)
            {
                throw new TimeoutException($"nothing came of it within {atMost} s");
            }
            Run.Frame(NextLength());
            FailOnErrors();
        }
        return Clock.RealTime - start;
    }

    /// <summary>
    /// Runs until other threads, or other programs, have done their part, however busy the machine is: only what hangs takes so long.
    /// The game's time is no faster than theirs.
    /// </summary>
    public void WaitFor(Func<bool> condition)
    {
        long end = Environment.TickCount64 + LongestWork;
        while (!condition())
        {
            if (Environment.TickCount64 > end)
            {
                throw new TimeoutException("nothing came of it");
            }
            Thread.Sleep(1);
            Frame(0.001);
        }
    }

    public void Dispose() => RunningGame.Begin();

    /// <summary>So long each frame is, for whoever looks only at what comes of them.</summary>
    public double Pace { get; init; } = FrameLength;

    /// <summary>Set while errors are part of what is tested.</summary>
    public bool ExpectsErrors { get; set; }

    private double NextLength() => Strain is not { } chance ? Pace : chance.NextDouble() switch
    {
        < 0.8 => FrameLength,
        < 0.95 => chance.NextDouble() * 0.2 + FrameLength,
        _ => chance.NextDouble() * 1.5 + FrameLength,
    };

    private void FailOnErrors()
    {
        if (m_errors.Count > 0 && !ExpectsErrors)
        {
            throw new InvalidOperationException(string.Join(Environment.NewLine, TakeErrors()));
        }
    }
}
