namespace TavinWendle;

// For a while no life is taken at all.
public sealed partial class LifeController
{
    private const string INFINITE_LIVES_TIMER = "InfiniteLives";

    private SegmentTimer? m_infiniteLivesTimer;

    public bool IsInfiniteLivesActive
    {
        get
        {
            InitIfNeeded();
            return m_infiniteLivesTimer is not null;
        }
    }

    /// <summary>Seconds, or -1 while lives are counted.</summary>
    public long GetRemainingInfiniteLivesTime()
    {
        InitIfNeeded();
        return m_infiniteLivesTimer?.GetRemainingSeconds() ?? -1;
    }

    public void StartInifiniteLives(int seconds)
    {
        ConsumeLockedLife();
        if (CurrentLivesCount < MaxLivesCount)
        {
            Store(MaxLivesCount);
            Update();
        }
        long length = seconds;
        if (m_infiniteLivesTimer is { } running)
        {
            length += Math.Max(0, running.GetRemainingSeconds());
            Timers.Kill(INFINITE_LIVES_TIMER);
        }
        m_infiniteLivesTimer = SegmentTimer.Create(length, INFINITE_LIVES_TIMER, null);
        m_infiniteLivesTimer.Start();
        EventDispatcher.Instance.Raise(new InfiniteLivesToggledEvent { IsEnabled = true });
    }

    public void StopInifiniteLives()
    {
        Timers.Kill(INFINITE_LIVES_TIMER);
        m_infiniteLivesTimer = null;
        EventDispatcher.Instance.Raise(new InfiniteLivesToggledEvent { IsEnabled = false });
    }

    public void AdjustInfiniteLivesTimerBySeconds(int seconds) => m_infiniteLivesTimer?.AdjustEndTimeBySeconds(seconds);

    // Infinite lives are booked as a currency in seconds and used up at once.
    private void OnUpdateResourceValueEvent(UpdateResourceValueEvent update)
    {
        if (m_isInitialized && update.Currency == CurrencyType.InfiniteLives && update.Delta > 0)
        {
            StartInifiniteLives(update.Delta);
            CurrencyHelper.SubstractResource(CurrencyType.InfiniteLives, update.Delta, null);
        }
    }

    private void OnTimerUpdatedEvent(TimerUpdatedEvent updated)
    {
        if (m_isInitialized && updated.Timer is { Name: INFINITE_LIVES_TIMER, IsTriggered: true })
        {
            StopInifiniteLives();
        }
    }
}
