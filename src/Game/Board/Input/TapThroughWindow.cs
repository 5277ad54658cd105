namespace TavinWendle;

/// <summary>
/// Whoever taps through a speech, a window or a merge taps once too often. The tap right after it at the same place is no move, and no answer to
/// the light of the piece that floats by now.
/// </summary>
internal sealed class TapThroughWindow
{
    /// <summary>So long after the window has gone a tap can still be meant for it.</summary>
    private const float SecondsToNotice = 0.5f;

    /// <summary>From the tap that closed the window to the one too many.</summary>
    private const float LongestPause = 1.5f;

    /// <summary>So far a hand moves between two taps, as a share of the window's shorter side.</summary>
    private const float Nearby = 0.04f;

    private (Vector2 Place, double Time)? m_last;
    private double m_timeOfWindow;

    /// <summary>The present touch was still meant for the window.</summary>
    public bool IsTooMany { get; private set; }

    private static bool IsSomethingRising => GameManager.Instance.GameBoard is { IsLevitationOnLastStep: true, Respawn.FloatsOver: null };

    public void Watch()
    {
        bool isForWindow = !UserInput.IsTapForBoard || IsSomethingRising;
        if (isForWindow || DialogsController.Instance.IsBrightening)
        {
            m_timeOfWindow = Clock.RealTime;
        }
        if (Input.Touches is [{ Phase: TouchPhase.Began }, ..])
        {
            IsTooMany = !isForWindow && Clock.RealTime - m_timeOfWindow <= SecondsToNotice
                && m_last is { } last && Clock.RealTime - last.Time <= LongestPause
                && Vector2.Distance(last.Place, Input.Pointer) <= Nearby * Math.Min(Screen.Size.X, Screen.Size.Y);
            m_last = isForWindow ? (Input.Pointer, Clock.RealTime) : null;
        }
    }
}
