namespace TavinWendle;

/// <summary>Whoever taps through a speech or a window taps once too often. The tap right after it at the same place is no move.</summary>
internal sealed class TapThroughWindow
{
    /// <summary>For half of them the speaker is still on his way out.</summary>
    private const float Seconds = 0.75f;

    /// <summary>So far a hand moves between two taps, as a share of the window's shorter side.</summary>
    private const float Nearby = 0.04f;

    private (Vector2 Place, double Time)? m_last;

    /// <summary>The present touch was still meant for the window.</summary>
    public bool IsTooMany { get; private set; }

    public void Watch()
    {
        if (Input.Touches is not [{ Phase: TouchPhase.Began }, ..])
        {
            return;
        }
        bool isForWindow = !UserInput.IsTapForBoard;
        IsTooMany = !isForWindow && m_last is { } last && Clock.RealTime - last.Time <= Seconds
            && Vector2.Distance(last.Place, Input.Pointer) <= Nearby * Math.Min(Screen.Size.X, Screen.Size.Y);
        m_last = isForWindow ? (Input.Pointer, Clock.RealTime) : null;
    }
}
