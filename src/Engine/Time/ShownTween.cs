namespace TavinWendle.Engine;

/// <summary>A single tween: something is shown at each moment between its beginning and its end.</summary>
internal abstract class ShownTween : Tween
{
    private readonly object? m_target;
    private bool m_isSilent;
    private int m_playedRounds;

    protected ShownTween(object? target, float seconds)
    {
        m_target = target;
        Length = Math.Max(0, seconds);
    }

    internal override object? Target => m_target;

    /// <summary>A tween without length shows its end before the frame in which it was made is drawn.</summary>
    internal void ShowInstant()
    {
        if (Length == 0 && !IsBegun && !IsEnded && m_target is not null)
        {
            Begin();
            if (!IsEnded)
            {
                Show(0, 1);
            }
        }
    }

    internal override void Silence(object key) => m_isSilent |= Matches(key);

    internal override void Restart()
    {
        base.Restart();
        m_playedRounds = 0;
    }

    private protected override void ReadStart()
    {
        if (CanShow)
        {
            Guard.Run(ReadValue, m_target, "tween start");
        }
    }

    private protected override bool Play(double time)
    {
        if (Length == 0)
        {
            Show(m_playedRounds, 1);
            m_playedRounds++;
            return Rounds != Endless && m_playedRounds >= Rounds;
        }
        bool isLast = time >= TotalLength - Tolerance;
        double rounds = time / Length;
        int round = isLast ? Rounds - 1 : (int)rounds;
        double share = isLast ? 1 : rounds - round;
        bool isReturning = ReturnsEachRound && round % 2 == 1;
        m_playedRounds = round;
        Show(isReturning || ReturnsEachRound ? 0 : round, Eased(isReturning ? 1 - share : share));
        return isLast;
    }

    // One jump, whatever the count: the end of the present round, or the start if it ends there.
    private protected override void JumpToEnd(bool runCalls)
    {
        bool endsAtStart = ReturnsEachRound && Rounds % 2 == 0;
        Show(ReturnsEachRound ? 0 : m_playedRounds, Eased(endsAtStart ? 0 : 1));
    }

    private protected abstract void ReadValue();

    private protected abstract void ShowValue(int roundsDone, float share);

    private bool CanShow => !m_isSilent && (m_target is null || !Living.IsGone(m_target));

    private void Show(int roundsDone, float share)
    {
        if (!CanShow)
        {
            return;
        }
        try
        {
            ShowValue(roundsDone, share);
        }
        catch (Exception error)
        {
            Log.Failure(error, m_target, "tween");
        }
    }
}

/// <summary>Just a wait; its end call is what it is for.</summary>
internal sealed class WaitTween(float seconds) : ShownTween(null, seconds)
{
    private protected override void ReadValue() { }

    private protected override void ShowValue(int roundsDone, float share) { }
}

/// <summary>From where the value stands at the first step to an end that is known.</summary>
internal sealed class ToTween<T>(
    object? target, float seconds, Func<T> read, T to, Func<T, T, float, T> mix, Action<T> set) : ShownTween(target, seconds)
{
    private T m_from = default!;

    private protected override void ReadValue() => m_from = read();

    private protected override void ShowValue(int roundsDone, float share) =>
        set(share == 0 ? m_from : share == 1 ? to : mix(m_from, to, share));
}

/// <summary>
/// Adds to whatever stands there, so that two of them blend. The path tells how much is added in all
/// after a share of the way; each further round adds its end again.
/// </summary>
internal sealed class ByTween<T>(
    object? target, float seconds, Func<int, float, T> path, Func<T> read, Action<T> write,
    Func<T, T, T> add, Func<T, T, T> subtract) : ShownTween(target, seconds)
{
    private T m_base = default!;
    private T m_written = default!;

    private protected override void ReadValue() => m_base = m_written = read();

    private protected override void ShowValue(int roundsDone, float share)
    {
        // Untouched by others, the value is counted from the start, so that it ends without a rounding error.
        T now = read();
        if (!EqualityComparer<T>.Default.Equals(now, m_written))
        {
            m_base = add(m_base, subtract(now, m_written));
        }
        write(add(m_base, path(roundsDone, share)));
        m_written = read();
    }
}
