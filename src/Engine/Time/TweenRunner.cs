namespace TavinWendle.Engine;

/// <summary>All tweens of one running game, in the order in which they were made.</summary>
internal sealed class TweenRunner
{
    private readonly List<Tween> m_running = new(400);

    public int Count => m_running.Count;

    public T Add<T>(T tween) where T : Tween
    {
        m_running.Add(tween);
        return tween;
    }

    /// <summary>The tween is now a step of a sequence.</summary>
    public void HandOver(Tween step)
    {
        step.BecomeStep();
        int at = m_running.LastIndexOf(step);
        if (at >= 0)
        {
            m_running.RemoveAt(at);
        }
    }

    // What is made during the round begins in the next one.
    public void Advance(float seconds, float realSeconds)
    {
        foreach (Tween tween in Snapshot())
        {
            if (!tween.IsEnded && !tween.IsStep)
            {
                tween.Advance(tween.IsRealTime ? realSeconds : seconds);
            }
        }
        m_running.RemoveAll(static tween => tween.IsEnded);
    }

    public void ShowInstant()
    {
        for (int i = 0; i < m_running.Count; i++)
        {
            (m_running[i] as ShownTween)?.ShowInstant();
        }
    }

    public bool IsRunning(object key)
    {
        foreach (Tween tween in m_running)
        {
            if (!tween.IsEnded && tween.Matches(key))
            {
                return true;
            }
        }
        return false;
    }

    // A killed scene may make new tweens on its way out. They live.
    public int Kill(object key)
    {
        int count = 0;
        for (int i = 0, last = m_running.Count; i < last; i++)
        {
            Tween tween = m_running[i];
            if (tween.IsEnded)
            {
                continue;
            }
            if (tween.Matches(key))
            {
                tween.Kill();
                count++;
            }
            else
            {
                tween.Silence(key);
            }
        }
        return count;
    }

    public void KillAll()
    {
        for (int i = 0; i < m_running.Count; i++)
        {
            m_running[i].Kill();
        }
    }

    public int Complete(object key, bool runCalls)
    {
        int count = 0;
        foreach (Tween tween in m_running.FindAll(tween => !tween.IsEnded && tween.Matches(key)))
        {
            if (!tween.IsEnded)
            {
                tween.Complete(runCalls);
                count++;
            }
        }
        return count;
    }

    private readonly List<Tween> m_round = new(400);

    // Calls may kill, complete and make tweens, so the round walks a list of its own. Rounds never nest.
    private List<Tween> Snapshot()
    {
        m_round.Clear();
        m_round.AddRange(m_running);
        return m_round;
    }
}
