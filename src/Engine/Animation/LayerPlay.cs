namespace TavinWendle.Engine;

/// <summary>Where one layer of an animator stands.</summary>
internal sealed class LayerPlay(AnimatorLayer layer)
{
    /// <summary>A ring of states that all let pass at once must not hang the game.</summary>
    private const int MostChanges = 8;
    private const double Tolerance = 1e-6;

    private double m_time;
    private bool m_isFresh;
    private bool m_hasEnded;
    private double m_fadeTime;
    private float m_fadeSeconds;
    private TrackValue[]? m_fadingPose;
    private bool m_isShown;

    public AnimatorState? State { get; private set; }

    /// <summary>The layer has begun to show a clip that goes round and round in one place.</summary>
    public bool IsSettled => m_isShown && m_fadingPose is null && State is { Loops: true, Clip: null or { StaysInPlace: true } };

    public void Reset()
    {
        State = null;
        m_fadingPose = null;
    }

    public AnimatorState? Find(string name) => layer.Find(name);

    public void Begin(Animator animator)
    {
        if (State is null)
        {
            Enter(animator, layer.States[0], 0);
        }
    }

    /// <summary>A state that begins before any time has passed shows its first moment in this frame.</summary>
    public void Enter(Animator animator, AnimatorState state, double at, float fadeSeconds = 0, bool isFresh = true)
    {
        if (State is not null && !m_hasEnded)
        {
            animator.Calls.Add(State.Leave);
        }
        State = state;
        m_time = at * state.Length;
        m_hasEnded = false;
        m_isFresh = isFresh;
        m_isShown = false;
        m_fadeTime = 0;
        m_fadeSeconds = fadeSeconds;
        m_fadingPose = fadeSeconds > 0 ? (TrackValue[]?)animator.Pose?.Clone() : null;
        animator.Calls.Add(state.Enter);
    }

    /// <summary>A frame holds back a state that has just begun; restoring a look does not.</summary>
    public void Advance(Animator animator, double seconds, bool isFrame)
    {
        Begin(animator);
        bool hasMoved = false;
        for (int changes = 0; ;)
        {
            if (changes < MostChanges && FindWay(animator) is { } way)
            {
                Enter(animator, way.To, 0, way.FadeSeconds, isFresh: !hasMoved);
                changes++;
                continue;
            }
            if (seconds <= 0 || (m_isFresh && isFrame))
            {
                break;
            }
            double step = changes < MostChanges ? Math.Min(seconds, SecondsToExit(animator)) : seconds;
            Move(animator, step, isFrame);
            seconds -= step;
            hasMoved = true;
        }
        // Restored just after it began, it still waits for the next frame.
        m_isFresh &= !isFrame;
    }

    /// <summary>On the lowest layer, what the new clip does not name fades back to what the template says.</summary>
    public void Show(Animator animator, Puppet puppet, bool isLowest)
    {
        m_isShown = true;
        m_fadingPose = m_fadeTime < m_fadeSeconds ? m_fadingPose : null;
        float share = m_fadeSeconds > 0 ? (float)(m_fadeTime / m_fadeSeconds) : 1;
        if (State?.Clip is { } clip)
        {
            puppet.Take(clip, TimeIn(animator, clip), isLowest ? null : m_fadingPose, share);
        }
        if (isLowest && m_fadingPose is not null)
        {
            puppet.FadeFrom(m_fadingPose, share);
        }
    }

    private float TimeIn(Animator animator, AnimationClip clip)
    {
        if (State!.Place >= 0)
        {
            return Math.Clamp(animator.ValueOf(State.Place), 0, 1) * clip.Length;
        }
        return (float)(State.Loops && clip.Length > 0 ? m_time % clip.Length : m_time);
    }

    private void Move(Animator animator, double step, bool callsEvents)
    {
        AnimatorState state = State!;
        m_fadeTime += step;
        if (state.Place >= 0)
        {
            return;
        }
        double from = m_time;
        m_time += step * state.Speed;
        if (!state.Loops && m_time >= state.Length)
        {
            m_time = state.Length;
        }
        if (callsEvents && state.Clip is not null)
        {
            animator.Calls.AddEvents(state.Clip, from, m_time);
        }
        if (!state.Loops && m_time >= state.Length && state.Ways.Length == 0 && !m_hasEnded)
        {
            m_hasEnded = true;
            animator.Calls.Add(state.Leave);
        }
    }

    private AnimatorWay? FindWay(Animator animator)
    {
        foreach (AnimatorWay way in layer.AnyWays)
        {
            // Without a trigger, a way from any state would lead here again and again.
            if ((way.Trigger >= 0 || way.To != State) && IsOpen(animator, way))
            {
                animator.UseTrigger(way.Trigger);
                return way;
            }
        }
        foreach (AnimatorWay way in State!.Ways)
        {
            if (IsOpen(animator, way))
            {
                animator.UseTrigger(way.Trigger);
                return way;
            }
        }
        return null;
    }

    private bool IsOpen(Animator animator, AnimatorWay way) => m_time >= ExitTime(way) - Tolerance && animator.Allows(way);

    private double ExitTime(AnimatorWay way) => way.ExitTime < 0 ? 0 : way.ExitTime * State!.Length;

    private double SecondsToExit(Animator animator)
    {
        double nearest = double.PositiveInfinity;
        if (State!.Speed <= 0 || State.Place >= 0)
        {
            return nearest;
        }
        foreach (AnimatorWay way in State.Ways)
        {
            double wait = (ExitTime(way) - m_time) / State.Speed;
            if (wait > Tolerance && animator.Allows(way))
            {
                nearest = Math.Min(nearest, wait);
            }
        }
        return nearest;
    }
}
