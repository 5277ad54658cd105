namespace TavinWendle;

/// <summary>
/// Whoever taps through a speech, a window or a merge taps once too often, or a few times. The taps right after it at the same place are no moves, and
/// no answers to the light of the piece that floats by now. Neither is any other tap before the player can have seen that light.
/// </summary>
internal sealed class TapThroughWindow
{
    /// <summary>So long after the window has gone, or after the last such tap, one can still be meant for it.</summary>
    private const float SecondsToNotice = 0.5f;

    /// <summary>From the tap that closed the window to the one too many, and from its end to the last of several.</summary>
    private const float LongestPause = 1.5f;

    /// <summary>Nobody answers a light faster.</summary>
    private const float SecondsToSeeLight = 0.25f;

    /// <summary>So far a hand moves between two taps, as a share of the window's shorter side.</summary>
    private const float Nearby = 0.04f;

    private (Vector2 Place, double Time)? m_last;
    private double m_timeOfWindow;
    private double m_lightIsSeenAt = double.NegativeInfinity;

    /// <summary>The present touch was still meant for the window, or for what was to be seen before the piece floated.</summary>
    public bool IsTooMany { get; private set; }

    private static bool IsSomethingRising => GameManager.Instance.GameBoard is { IsLevitationOnLastStep: true, Respawn.FloatsOver: null };

    public void Watch()
    {
        bool isRising = IsSomethingRising;
        bool isForWindow = !UserInput.IsTapForBoard || isRising;
        if (isRising)
        {
            m_lightIsSeenAt = Clock.RealTime + SecondsToSeeLight;
        }
        if (isForWindow || DialogsController.Instance.IsBrightening)
        {
            m_timeOfWindow = Clock.RealTime;
        }
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            IsTooMany = Clock.RealTime < m_lightIsSeenAt || (!isForWindow && IsAnotherForWindow());
            m_last = isForWindow || IsTooMany ? (Input.Pointer, Clock.RealTime) : null;
        }
    }

    private bool IsAnotherForWindow() => m_last is { } last
        && Clock.RealTime - Math.Max(m_timeOfWindow, last.Time) <= SecondsToNotice
        && Clock.RealTime - Math.Min(m_timeOfWindow, last.Time) <= LongestPause
        && Vector2.Distance(last.Place, Input.Pointer) <= Nearby * Math.Min(Screen.Size.X, Screen.Size.Y);
}
