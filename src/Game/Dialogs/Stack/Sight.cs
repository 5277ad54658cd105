namespace TavinWendle;

/// <summary>Since when a thing lies where it lies. Who taps it before he can have seen it means what lay there until then.</summary>
internal sealed class Sight
{
    /// <summary>Nobody answers a light faster.</summary>
    public const double OfLight = 0.25;

    /// <summary>A word on a button.</summary>
    public const double OfWord = 0.4;

    /// <summary>Something new in the view.</summary>
    public const double OfThing = 0.5;

    /// <summary>Whoever clicks again within this time had decided on both clicks before he could see what became of the first.</summary>
    public const double OfPlan = 0.8;

    /// <summary>A sentence, or what one pays or promises.</summary>
    public const double OfSentence = 1;

    /// <summary>So long, a hasty hand goes on tapping at one place.</summary>
    public const double OfHaste = 1.5;

    private double m_began = double.NegativeInfinity;

    /// <summary>Of a thing that isn't there yet.</summary>
    public static Sight ToCome => new() { m_began = double.PositiveInfinity };

    public void Begin() => m_began = Clock.RealTime;

    public bool Lasts(double seconds) => Clock.RealTime - m_began >= seconds;

    /// <summary>The player could see it for so long before he pressed, however long he has held the button since.</summary>
    public bool WasSeen(double seconds) => Input.DecidedAt - m_began >= seconds;
}
