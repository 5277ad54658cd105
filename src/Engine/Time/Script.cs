namespace TavinWendle.Engine;

/// <summary>
/// A scene that reads from top to bottom. It runs by the clock of the tweens, and each pause begins when the one before
/// it was due: ten short ones last as long as one long one, at any speed of the game. Killed, or completed, it leaves
/// its <c>using</c> blocks at once.
/// </summary>
public sealed class Script : Tween
{
    private readonly IEnumerator<Wait> m_steps;
    private IDisposable? m_life;
    private Wait? m_waitsFor;
    private double m_due;
    private int m_waitsSince;
    private bool m_isStepping;
    private bool m_isFinished;
    private bool m_hasLeft;

    private Script(Component owner, IEnumerable<Wait> scene)
    {
        Owner = owner;
        Length = double.PositiveInfinity;
        m_steps = scene.GetEnumerator();
    }

    internal static Script Begin(Component owner, IEnumerable<Wait> scene, object? id)
    {
        Script script = new(owner, scene);
        script.Id(id);
        RunningGame.Current.Tweens.Add(script);
        script.m_life = owner.UntilGone(script.Leave);
        if (!script.IsEnded)
        {
            script.GoOn();
        }
        return script;
    }

    public override void Kill()
    {
        base.Kill();
        Leave();
    }

    private protected override bool Play(double time)
    {
        while (!IsEnded && !m_isFinished && IsDue(time))
        {
            GoOn();
        }
        return m_isFinished;
    }

    private protected override void JumpToEnd(bool runCalls) => Kill();

    private bool IsDue(double time)
    {
        if (m_waitsFor is Pause)
        {
            return time >= m_due - Tolerance;
        }
        if (m_waitsSince >= Clock.Frame || !(m_waitsFor?.IsOver ?? true))
        {
            return false;
        }
        m_due = time;
        return true;
    }

    private void GoOn()
    {
        m_isStepping = true;
        try
        {
            m_isFinished = !m_steps.MoveNext();
            m_waitsFor = m_isFinished ? null : m_steps.Current;
        }
        catch (Exception error)
        {
            Log.Failure(error, Owner, "scene");
            base.Kill();
        }
        m_isStepping = false;
        m_waitsSince = Clock.Frame;
        if (m_waitsFor is Pause pause)
        {
            m_due += pause.Length;
        }
        if (m_isFinished || IsEnded)
        {
            Leave();
        }
    }

    // A scene that is ended by its own step leaves its blocks after that step.
    private void Leave()
    {
        if (!m_isFinished)
        {
            base.Kill();
        }
        if (!m_isStepping && !m_hasLeft)
        {
            m_hasLeft = true;
            Guard.Run(m_steps.Dispose, Owner, "scene");
            m_life?.Dispose();
        }
    }
}
