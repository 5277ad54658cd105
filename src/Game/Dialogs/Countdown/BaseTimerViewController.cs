namespace TavinWendle;

/// <summary>Shows how long a countdown still runs. Its frame hides with the end.</summary>
public class BaseTimerViewController : Component
{
    private float m_currentUpdateTime;
    private BaseTimer? m_timer;

    [Required, Doc("Shows the time.")] public Text TimerLabel { get; set; } = null!;
    [Doc("Seen only while the countdown runs.")] public SceneObject? TimerView { get; set; }
    [Doc("The frame stays whatever the countdown does.")] public bool IsViewIgnore { get; set; }
    [Doc("Seconds between two looks at the clock.")] public float DelayUpdateTime { get; set; } = 0.8f;

    /// <summary>The time alone, without a sentence around it.</summary>
    public bool IsOnlyTextFormater { get; set; }

    /// <summary>Called whenever another text shows.</summary>
    public Action? OnSecondTick { get; set; }

    public virtual void Init(BaseTimer? timer)
    {
        m_timer = timer;
        if (timer is not null)
        {
            TimerLabel.Value = FindText(timer);
        }
    }

    /// <summary>Shows the frame exactly while the countdown runs.</summary>
    public virtual void Check()
    {
        if (m_timer is { } timer && TimerView is { } view)
        {
            view.Active = timer.IsActive();
        }
    }

    protected override void OnEnabled()
    {
        this.HearWhileOn<BaseTimerUpdateEvent>(OnBaseTimerUpdateEventHandler);
        this.HearWhileOn<BaseTimerPauseEvent>(OnBaseTimerPauseEventHandler);
    }

    protected override void OnFrame()
    {
        if (m_timer is null)
        {
            TimerView?.Active = false;
            return;
        }
        if (TimerView is { Active: false })
        {
            return;
        }
        m_currentUpdateTime += Clock.Step;
        if (m_currentUpdateTime < DelayUpdateTime)
        {
            return;
        }
        m_currentUpdateTime = 0;
        if (!IsViewIgnore)
        {
            Check();
        }
        string text = FindText(m_timer);
        if (text != TimerLabel.Value)
        {
            TimerLabel.Value = text;
            OnSecondTick?.Invoke();
        }
    }

    protected virtual void OnBaseTimerUpdateEventHandler(BaseTimerUpdateEvent e)
    {
        if (m_timer is { } timer && IsSame(timer, e.Timer))
        {
            Init(new BaseTimer(e.Timer.Delay, timer.TimerKey, timer.TimerFinishKey));
        }
    }

    protected virtual void OnBaseTimerPauseEventHandler(BaseTimerPauseEvent e)
    {
        if (m_timer is null)
        {
            Log.Error($"BaseTimerViewController: OnBaseTimerPauseEventHandler: Error: timer == null for GO: {Host.Parent?.Name}/{Host.Name}");
        }
        else if (IsSame(m_timer, e.Timer))
        {
            if (e.IsPaused)
            {
                m_timer.Pause();
            }
            else
            {
                m_timer.Resume();
            }
        }
    }

    private static bool IsSame(BaseTimer one, BaseTimer other) => one.TimerKey == other.TimerKey && one.TimerFinishKey == other.TimerFinishKey;

    private string FindText(BaseTimer timer) => IsOnlyTextFormater ? timer.Time
        : Translate("dialog.shop.timer.timeLeft.text").Replace("{0}", timer.Time.Trim(), StringComparison.Ordinal);
}
