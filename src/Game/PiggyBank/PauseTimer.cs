namespace TavinWendle;

/// <summary>A countdown that stands still while the game is away. Its pause is kept in the progress, so it outlives the program.</summary>
public sealed class PauseTimer(TimeSpan delay, string timerKey, string timerPauseKey, string timerFinishKey, BaseTimerFormatter formatter)
    : BaseTimer(delay, timerKey, timerFinishKey, formatter)
{
    /// <summary>Where the beginning of a pause is kept.</summary>
    public string TimerPauseKey { get; set; } = timerPauseKey;

    public override DateTime PauseStart
    {
        get => IsPaused ? Progress.GetValue<DateTime>(TimerPauseKey) : throw new InvalidOperationException("PauseTimer: pause time not found!");
        set => Progress.SetValue(TimerPauseKey, value);
    }

    public override bool IsPaused
    {
        get => Progress.IsValueExists(TimerPauseKey);
        set
        {
            if (!value)
            {
                Forget(TimerPauseKey);
            }
        }
    }

    private static Config.Container Progress => Config.UserManager.Instance;

    /// <summary>That it was over stays known until the next one begins.</summary>
    public override void ForceStop()
    {
        Forget(TimerKey);
        Forget(TimerPauseKey);
    }

    public override void Reset()
    {
        Forget(TimerPauseKey);
        base.Reset();
    }

    private static void Forget(string key)
    {
        if (Progress.IsValueExists(key))
        {
            Progress.Remove(key);
        }
    }
}
