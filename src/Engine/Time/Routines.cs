namespace TavinWendle.Engine;

/// <summary>Something that a routine can wait for. No wait ends in the frame in which it began, apart from the end of that frame.</summary>
public abstract class Wait
{
    /// <summary>Until the next frame.</summary>
    public static Wait Frame { get; } = new Condition(static () => true);

    /// <summary>Until the layout of this frame is done, before it is drawn.</summary>
    public static Wait EndOfFrame { get; } = new Condition(static () => true);

    internal abstract bool IsOver { get; }

    /// <summary>So many seconds of game time.</summary>
    public static Wait Seconds(float seconds) => new Pause(seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    internal sealed class Pause(float seconds) : Wait
    {
        private readonly double m_end = Clock.Time + seconds;

        public float Length => seconds;

        internal override bool IsOver => Clock.Time >= m_end - Tween.Tolerance;
    }

    private sealed class Condition(Func<bool> isOver) : Wait
    {
        internal override bool IsOver => isOver();
    }
}

/// <summary>A row of steps with waits between them. It ends early when its component is switched off or destroyed.</summary>
public sealed class Routine : Wait
{
    private readonly IEnumerator<Wait> m_steps;

    internal Routine(Component owner, IEnumerable<Wait> steps)
    {
        Owner = owner;
        m_steps = steps.GetEnumerator();
    }

    internal Component Owner { get; }
    internal int WaitsSince { get; private set; }
    internal Wait? WaitsFor { get; private set; }

    public bool IsRunning { get; private set; } = true;

    internal override bool IsOver => !IsRunning;

    public void Stop()
    {
        if (IsRunning)
        {
            IsRunning = false;
            Guard.Run(m_steps.Dispose, Owner, "routine");
        }
    }

    internal void GoOn()
    {
        try
        {
            if (!m_steps.MoveNext())
            {
                IsRunning = false;
                return;
            }
            WaitsFor = m_steps.Current;
            WaitsSince = Clock.Frame;
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Failure(error, Owner, "routine");
        }
    }
}

internal sealed class Routines
{
    private readonly List<Routine> m_running = [];

    public Routine Start(Component owner, IEnumerable<Wait> steps)
    {
        Routine routine = new(owner, steps);
        m_running.Add(routine);
        routine.GoOn();
        return routine;
    }

    public void Stop(Component owner)
    {
        for (int i = m_running.Count - 1; i >= 0; i--)
        {
            if (i < m_running.Count && m_running[i].Owner == owner)
            {
                m_running[i].Stop();
            }
        }
    }

    public void Advance()
    {
        int count = m_running.Count;
        for (int i = 0; i < count; i++)
        {
            Routine routine = m_running[i];
            if (routine.IsRunning && routine.WaitsFor != Wait.EndOfFrame && routine.WaitsSince < Clock.Frame && IsOver(routine))
            {
                routine.GoOn();
            }
        }
        m_running.RemoveAll(static routine => !routine.IsRunning);
    }

    /// <summary>Runs those that wait for the end of the frame; answers whether there were any.</summary>
    public bool FinishFrame()
    {
        bool any = false;
        int count = m_running.Count;
        for (int i = 0; i < count; i++)
        {
            if (m_running[i].IsRunning && m_running[i].WaitsFor == Wait.EndOfFrame)
            {
                any = true;
                m_running[i].GoOn();
            }
        }
        return any;
    }

    private static bool IsOver(Routine routine)
    {
        try
        {
            return routine.WaitsFor?.IsOver ?? true;
        }
        catch (Exception error)
        {
            Log.Failure(error, routine.Owner, "wait");
            return true;
        }
    }
}
