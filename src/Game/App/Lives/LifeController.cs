using Config;

namespace TavinWendle;

/// <summary>Infinite lives began or ended.</summary>
public sealed class InfiniteLivesToggledEvent : GameEvent
{
    public bool IsEnabled;
}

/// <summary>
/// The player's lives. A level takes one, and it comes back when the level is won; the others come back with time.
/// Every reading brings the count up to date first.
/// </summary>
public sealed partial class LifeController : IRemembersProgress
{
    private const int NoLifeToWaitFor = -1;

    // Beyond these a saved value is damaged.
    private const int MostLives = 9999;
    private const int LongestAbsence = 1_000_000_000;

    private int m_currentLivesCount;
    private int m_timeToRestoreNextLife;
    private LockedLifeDef m_lockDef;
    private bool m_isInitialized;

    public LifeController()
    {
        EventDispatcher.Instance.AddListener<UpdateResourceValueEvent>(OnUpdateResourceValueEvent);
        EventDispatcher.Instance.AddListener<TimerUpdatedEvent>(OnTimerUpdatedEvent);
    }

    public static LifeController Instance => RunningGame.Single<LifeController>();

    public int CurrentLivesCount
    {
        get
        {
            Update();
            return m_currentLivesCount;
        }
    }

    /// <summary>Seconds, or -1 while there are enough lives.</summary>
    public int TimeToRestoreNextLife
    {
        get
        {
            Update();
            return m_timeToRestoreNextLife;
        }
    }

    public int MaxLivesCount => GameData.Instanse.LifesMaxCount;

    public int LivesRestoreTime => GameData.Instanse.LifesRestoreTime;

    private static Container Progress => UserManager.Instance;

    /// <summary>The next use reads everything anew from the progress.</summary>
    public static void Destroy()
    {
        if (RunningGame.HasSingle<LifeController>())
        {
            EventDispatcher.Instance.RemoveListener<UpdateResourceValueEvent>(Instance.OnUpdateResourceValueEvent);
            EventDispatcher.Instance.RemoveListener<TimerUpdatedEvent>(Instance.OnTimerUpdatedEvent);
            RunningGame.ForgetSingle<LifeController>();
        }
    }

    void IRemembersProgress.Forget() => Destroy();

    public void InitIfNeeded()
    {
        if (!m_isInitialized)
        {
            Init();
        }
    }

    /// <summary>A level starts.</summary>
    public void LockLife()
    {
        // An older record must not give a life back for a start that took none.
        m_lockDef = default;
        Update();
        if (IsInfiniteLivesActive || LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite))
        {
            return;
        }
        if (m_currentLivesCount == MaxLivesCount)
        {
            RestartClock();
        }
        m_lockDef = new LockedLifeDef(true, m_currentLivesCount);
        Store(m_currentLivesCount - 1);
    }

    /// <summary>The life of the started level comes back.</summary>
    public void UnlockLife()
    {
        InitIfNeeded();
        if (IsInfiniteLivesActive || !m_lockDef.IsLockedLifeExists)
        {
            return;
        }
        Update();
        if (m_currentLivesCount < MaxLivesCount)
        {
            m_currentLivesCount++;
        }
        else if (m_currentLivesCount < m_lockDef.CountBeforeLock)
        {
            m_currentLivesCount = m_lockDef.CountBeforeLock;
        }
        Store(m_currentLivesCount);
        m_lockDef = default;
    }

    /// <summary>The life of the started level is spent.</summary>
    public void ConsumeLockedLife()
    {
        InitIfNeeded();
        if (!IsInfiniteLivesActive)
        {
            m_lockDef = default;
        }
    }

    public void AddLife(bool allowExceedLimit)
    {
        if (!m_isInitialized)
        {
            // The first life of a new player comes on top of those that everybody starts with.
            Update();
        }
        if (!allowExceedLimit && !DialogShop.IsStarterPack && m_currentLivesCount >= MaxLivesCount)
        {
            return;
        }
        Store(m_currentLivesCount + 1);
        Update();
    }

    public void ScheduleNotifications()
    {
        const int DebugDelay = 7;
        Update();
        if (LocalNotificationsController.IsDebugMode)
        {
            LocalNotificationsController.ScheduleLifes(DebugDelay);
        }
        else if (m_currentLivesCount < MaxLivesCount)
        {
            LocalNotificationsController.ScheduleLifes((MaxLivesCount - m_currentLivesCount) * LivesRestoreTime);
        }
    }

    private void Init()
    {
        m_isInitialized = true;
        m_infiniteLivesTimer = Timers.GetActiveTimer<SegmentTimer>(INFINITE_LIVES_TIMER);
        if (m_infiniteLivesTimer is { IsTriggered: true })
        {
            StopInifiniteLives();
        }
        if (Progress.IsValueExists(UMFields.LIVES_KEY))
        {
            return;
        }
        Progress.SetValue(UMFields.LIFES_CURRENT_KEY, GameData.Instanse.LifesStartCount);
        RestartClock();
        if (GameData.Instanse.LifesStartInfiniteTime != 0)
        {
            StartInifiniteLives(GameData.Instanse.LifesStartInfiniteTime);
        }
    }

    // Lives come one second after a whole period, and what has passed of the next period is not carried over.
    private void Update()
    {
        InitIfNeeded();
        int stored = Math.Clamp(Progress.GetValue(UMFields.LIFES_CURRENT_KEY, 0), 0, MostLives);
        m_currentLivesCount = stored;
        DateTime now = TimeController.Instance.UtcNow;
        int elapsed = (int)Math.Clamp((now - Progress.GetValue(UMFields.LIFES_TIMESTAMP, now)).TotalSeconds, -LongestAbsence, LongestAbsence);
        int restored = elapsed / LivesRestoreTime;
        if (restored != 0 && Math.Abs(elapsed) % LivesRestoreTime >= 1)
        {
            m_currentLivesCount = Math.Max(stored, Math.Min(MaxLivesCount, stored + restored));
            // Whoever hears of the new life may count anew at once: the clock must have begun again by then.
            Progress.SetValue(UMFields.LIFES_TIMESTAMP, now);
            if (m_currentLivesCount != stored)
            {
                Store(m_currentLivesCount);
                Announce();
            }
        }
        m_timeToRestoreNextLife = m_currentLivesCount < MaxLivesCount ? LivesRestoreTime - elapsed % LivesRestoreTime : NoLifeToWaitFor;
    }

    private void Announce()
    {
        if (m_currentLivesCount < MaxLivesCount)
        {
            EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = CurrencyType.Life, Total = m_currentLivesCount });
        }
        else
        {
            EventDispatcher.Instance.Raise(new UpdateResourceValueCompleteEvent { Currency = CurrencyType.Life });
        }
    }

    private void Store(int count)
    {
        m_currentLivesCount = count;
        Progress.SetValue(UMFields.LIFES_CURRENT_KEY, count);
    }

    private static void RestartClock() => Progress.SetValue(UMFields.LIFES_TIMESTAMP, TimeController.Instance.UtcNow);

    private readonly record struct LockedLifeDef(bool IsLockedLifeExists, int CountBeforeLock);
}
