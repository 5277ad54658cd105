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

    /// <summary>A sentence, or what one pays or promises.</summary>
    public const double OfSentence = 1;

    /// <summary>So long, a hasty hand goes on tapping at one place.</summary>
    public const double OfHaste = 1.5;

    /// <summary>A slow machine hands out quick taps late, one a frame.</summary>
    private const int FewestFrames = 5;

    private (double Time, int Frame) m_began = (double.NegativeInfinity, -FewestFrames);

    public void Begin() => m_began = (Clock.RealTime, Clock.Frame);

    public bool Lasts(double seconds) => Clock.RealTime - m_began.Time >= seconds && Clock.Frame - m_began.Frame >= FewestFrames;
}
