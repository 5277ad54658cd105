namespace TavinWendle.Engine;

/// <summary>
/// A change over time, or just a wait. It belongs to nobody: it goes on, and its calls still come,
/// when objects are switched off, destroyed or left behind with their scene.
/// </summary>
public abstract class Tween : Wait
{
    /// <summary>Frame times do not add up exactly: what is due this soon is due now.</summary>
    internal const double Tolerance = 1e-5;

    /// <summary>For <see cref="Loops"/>: until it is killed.</summary>
    public const int Endless = -1;

    private Action? m_onStart;
    private Action? m_onEnd;
    private Ease m_ease = Engine.Ease.OutQuad;
    private Func<float, float>? m_curve;

    /// <summary>Found by this key, and by its target.</summary>
    internal object? Key { get; private set; }
    internal virtual object? Target => null;

    /// <summary>Dies with this component, without a call.</summary>
    internal Component? Owner { get; init; }

    /// <summary>Seconds of one round.</summary>
    internal double Length { get; private protected set; }
    internal int Rounds { get; private set; } = 1;
    internal bool ReturnsEachRound { get; private set; }
    internal bool IsRealTime { get; private set; }
    internal bool IsStep { get; private set; }
    internal bool IsEnded { get; private set; }

    /// <summary>Somebody hears of it. The end call of an endless tween never comes.</summary>
    internal bool HasCalls => m_onStart is not null || (m_onEnd is not null && Rounds != Endless);

    /// <summary>Seconds of all rounds.</summary>
    internal double TotalLength => Length == 0 ? 0 : Rounds == Endless ? double.PositiveInfinity : Length * Rounds;

    private protected double Elapsed { get; set; }
    private protected bool IsBegun { get; private set; }

    internal override bool IsOver => IsEnded;

    public Tween Id(object? id)
    {
        Key = id;
        return this;
    }

    public Tween Ease(Ease ease)
    {
        m_ease = ease;
        m_curve = null;
        HasEase = true;
        return this;
    }

    /// <summary>The share of the way after a share of the time.</summary>
    public Tween Ease(Func<float, float> curve)
    {
        m_curve = curve;
        HasEase = true;
        return this;
    }

    /// <summary>So many rounds in all; back and forth, every second round runs backwards and without calls.</summary>
    public Tween Loops(int rounds, bool backAndForth = false)
    {
        Rounds = rounds < 0 ? Endless : Math.Max(1, rounds);
        ReturnsEachRound = backAndForth;
        return this;
    }

    /// <summary>Counts real time instead of game time.</summary>
    public Tween RealTime()
    {
        IsRealTime = true;
        return this;
    }

    public Tween OnStart(Action call)
    {
        m_onStart += call;
        return this;
    }

    /// <summary>Called once, when the tween is over and already forgotten. A killed one does not call.</summary>
    public Tween OnEnd(Action call)
    {
        m_onEnd += call;
        return this;
    }

    /// <summary>Stops where it stands, without a call.</summary>
    public virtual void Kill() => IsEnded = true;

    private protected bool HasEase { get; private set; }

    private protected float Eased(double share) =>
        m_curve is not null ? m_curve((float)share) : m_ease.At((float)share);

    /// <summary>Goes on by so many seconds, as a tween of its own.</summary>
    internal void Advance(double seconds)
    {
        if (Owner is { IsGone: true } || (Rounds != 1 && IsForgotten))
        {
            IsEnded = true;
            return;
        }
        Elapsed += seconds;
        GoTo(Elapsed);
    }

    /// <summary>Shows how things stand so many seconds after the beginning, and ends if that was all.</summary>
    internal void GoTo(double time)
    {
        Begin();
        if (IsEnded)
        {
            return;
        }
        bool isLast = Play(Math.Min(time, TotalLength));
        if (isLast && !IsEnded)
        {
            End();
        }
    }

    /// <summary>Back to an earlier moment, while a parent runs backwards. Nothing is called.</summary>
    internal void GoBackTo(double time) => Play(time);

    /// <summary>Ready to begin again, in the next round of a parent.</summary>
    internal virtual void Restart()
    {
        IsBegun = false;
        IsEnded = false;
        Elapsed = 0;
    }

    /// <summary>Jumps to its end. Calls that are not yet due are left out unless asked for; its own end call runs.</summary>
    internal void Complete(bool runCalls)
    {
        if (IsEnded)
        {
            return;
        }
        if (!IsBegun)
        {
            IsBegun = true;
            if (runCalls)
            {
                Call(m_onStart, "tween start");
            }
            ReadStart();
        }
        JumpToEnd(runCalls);
        if (!IsEnded)
        {
            if (IsStep && !runCalls)
            {
                IsEnded = true;
            }
            else
            {
                End();
            }
        }
    }

    /// <summary>Falls silent if it changes this target; the sequence around it goes on.</summary>
    internal virtual void Silence(object key) { }

    internal void BecomeStep() => IsStep = true;

    internal bool Matches(object key) => SameKey(Key, key) || (Target is not null && SameKey(Target, key));

    /// <summary>Nobody can notice it any more.</summary>
    private protected virtual bool IsForgotten => !HasCalls && Target is not null && Living.IsGone(Target);

    private protected virtual void ReadStart() { }

    /// <summary>Shows the moment; answers whether it was the last one.</summary>
    private protected abstract bool Play(double time);

    private protected abstract void JumpToEnd(bool runCalls);

    private protected void Begin()
    {
        if (!IsBegun)
        {
            IsBegun = true;
            Call(m_onStart, "tween start");
            ReadStart();
        }
    }

    private protected void Call(Action? call, string operation)
    {
        if (call is not null)
        {
            Guard.Run(call, null, operation);
        }
    }

    private void End()
    {
        IsEnded = true;
        Call(m_onEnd, "tween end");
    }

    // Texts and numbers are the same by value, everything else by identity.
    private static bool SameKey(object? a, object b) => a is string or ValueType ? a.Equals(b) : ReferenceEquals(a, b);
}
