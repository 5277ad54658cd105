namespace TavinWendle;

public enum BaseTimerMode
{
    Utc = 0,
    Local = 1,
}

/// <summary>
/// A countdown that goes on while the game is closed. It has no tick of its own: whoever asks for the time left moves it
/// on, and the question that finds it over says so once.
/// </summary>
public class BaseTimer
{
    private readonly BaseTimerFormatter m_currentFormater;
    private readonly BaseTimerMode m_mode;
    private DateTime m_then;

    public BaseTimer(TimeSpan delay, string timerKey, string timerFinishKey, BaseTimerFormatter? formatter = null, BaseTimerMode mode = BaseTimerMode.Utc)
    {
        LeakWatcher.Watch(this);
        Delay = delay;
        TimerKey = timerKey;
        TimerFinishKey = timerFinishKey;
        m_currentFormater = formatter ?? new BaseTimerFormatter();
        m_mode = mode;
        Start();
    }

    public TimeSpan Delay { get; }

    /// <summary>Where the beginning is kept in the progress.</summary>
    public string TimerKey { get; set; }

    /// <summary>Where it is kept that the countdown is over.</summary>
    public string TimerFinishKey { get; set; }

    /// <summary>The time left as a text.</summary>
    public string Time => m_currentFormater.Get(FindTimeLeft());

    public virtual DateTime PauseStart { get; set; }

    public virtual bool IsPaused { get; set; }

    private static Config.Container Progress => Config.UserManager.Instance;

    private DateTime Now => Read(m_mode);

    public bool IsActive() =>
        !Progress.IsValueExists(TimerFinishKey) && Progress.IsValueExists(TimerKey) && FindTimeLeft() > TimeSpan.Zero;

    public double GetTotalMilliseconds() => FindTimeLeft().TotalMilliseconds;

    public double GetTotalSeconds() => FindTimeLeft().TotalSeconds;

    public double GetTotalMinutes() => FindTimeLeft().TotalMinutes;

    public void Pause()
    {
        if (!IsPaused)
        {
            PauseStart = Now;
            IsPaused = true;
        }
    }

    /// <summary>The beginning moves on by the length of the pause.</summary>
    public void Resume()
    {
        if (IsPaused)
        {
            TimeSpan pause = Now - PauseStart;
            IsPaused = false;
            m_then = m_then.AddMilliseconds(Math.Round(pause.TotalMilliseconds));
            Progress.SetValue(TimerKey, m_then);
        }
    }

    public virtual void Reset()
    {
        Forget();
        Start();
    }

    public virtual void ForceStop() => Forget();

    private static DateTime Read(BaseTimerMode clock) => clock switch
    {
        BaseTimerMode.Utc => TimeController.Instance.UtcNow,
        BaseTimerMode.Local => TimeController.Instance.LocalNow,
        _ => throw new ArgumentOutOfRangeException(nameof(clock), clock, null),
    };

    private void Start()
    {
        if (!Progress.IsValueExists(TimerKey))
        {
            Progress.SetValue(TimerKey, Now);
        }
        m_then = Progress.GetValue<DateTime>(TimerKey);
    }

    private void Forget()
    {
        foreach (string key in new[] { TimerFinishKey, TimerKey })
        {
            if (Progress.IsValueExists(key))
            {
                Progress.Remove(key);
            }
        }
    }

    private TimeSpan FindTimeLeft()
    {
        if (Progress.IsValueExists(TimerFinishKey))
        {
            return TimeSpan.Zero;
        }
        DateTime now = Now;
        TimeSpan left = Delay - (now - m_then) + (IsPaused ? now - PauseStart : TimeSpan.Zero);
        if (left <= TimeSpan.Zero)
        {
            Progress.SetValue(TimerFinishKey, true);
            EventDispatcher.Instance.Raise(new BaseTimerFinishEvent { Timer = new BaseTimer(TimeSpan.Zero, TimerKey, TimerFinishKey) });
        }
        return left;
    }
}

/// <summary>A countdown is over.</summary>
public sealed class BaseTimerFinishEvent : GameEvent
{
    public required BaseTimer Timer;
}
