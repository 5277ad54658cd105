namespace TavinWendle;

/// <summary>What has become of an early tap in this frame.</summary>
internal enum TapAnswer
{
    /// <summary>The tap has been carried out, or means nothing any more.</summary>
    Taken,

    /// <summary>Something is still being shown. Meanwhile the tap doesn't grow old.</summary>
    Wait,

    /// <summary>Nothing at its place can take the tap yet.</summary>
    NotYet,
}

/// <summary>
/// The player is ahead of the game: he has tapped what can't answer yet. His last such tap waits here, and tries its place in each frame,
/// until something there has taken it or the tap has grown old.
/// </summary>
internal abstract class EarlyTap
{
    private const double LongestWait = 0.6;

    /// <summary>By then, whatever a speech leads to has begun.</summary>
    protected const double SecondsToGoOn = 0.35;

    /// <summary>A piece that flies has landed by then.</summary>
    private const double SecondsOfFlight = 0.4;

    private readonly double m_madeAt = Clock.RealTime;
    private readonly double m_decidedAt = Input.DecidedAt;
    private double m_waitsSince = Clock.Time;

    public static EarlyTap? Waiting => Camera.Main.Host.GetComponent<Keeper>()?.Tap;

    /// <summary>It waits only since a moment ago, most likely for a piece that flies. If the next tap waits as well, both can be done.</summary>
    public bool IsNew => SecondsAgo < SecondsOfFlight;

    /// <summary>He has tapped this as well, and it waits from then on when this one has been taken.</summary>
    protected EarlyTap? Next { get; set; }

    /// <summary>For so long the player has waited, whatever was shown meanwhile.</summary>
    protected double SecondsAgo => Clock.RealTime - m_madeAt;

    /// <summary>Seconds for which the tap could have been taken.</summary>
    protected double Age => Clock.Time - m_waitsSince;

    /// <summary>The hand has gone on, too far for a tap.</summary>
    protected bool IsDrag => Input.Touches is [{ IsDrag: true }, ..] && Input.DecidedAt == m_decidedAt;

    /// <summary>This tap waits from now on, in place of the one before.</summary>
    public virtual void Keep()
    {
        m_waitsSince = Clock.Time;
        (Camera.Main.Host.GetComponent<Keeper>() ?? Camera.Main.Host.Add<Keeper>()).Tap = this;
        Input.KeepClick();
    }

    /// <summary>It no longer means what it meant. Nor does the second half of a double click. True if there was one.</summary>
    public static bool Forget<T>() where T : EarlyTap
    {
        bool isAny = Waiting is T;
        if (isAny)
        {
            Camera.Main.Host.GetComponent<Keeper>()!.Tap = null;
        }
        return isAny;
    }

    protected abstract TapAnswer Answer();

    /// <summary>Goes with its scene.</summary>
    private sealed class Keeper : Component
    {
        public EarlyTap? Tap { get; set; }

        protected override void OnFrame()
        {
            if (Tap is not { } tap)
            {
                return;
            }
            // What the tap sets off may ask whether any waits, or keep the next one.
            Tap = null;
            TapAnswer answer = tap.Answer();
            if (answer == TapAnswer.Wait)
            {
                tap.m_waitsSince = Clock.Time;
            }
            if (answer == TapAnswer.Taken)
            {
                tap.Next?.Keep();
            }
            else if (tap.Age <= LongestWait)
            {
                Tap ??= tap;
            }
        }
    }
}
