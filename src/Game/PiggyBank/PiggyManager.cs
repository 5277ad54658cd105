using Config;

namespace TavinWendle;

/// <summary>Where the piggy bank's manager is registered.</summary>
public sealed class PiggyService : ZQService<PiggyService, PiggyManager>
{
    public static PiggyManager? Current => Instance.Manager;
}

/// <summary>
/// The piggy-bank challenge: a run of levels against a countdown. In time, the player's coins double; too late, a share of
/// them is paid.
/// </summary>
public sealed class PiggyManager
{
    /// <summary>Fewer coins are not worth a race.</summary>
    private const int LeastSavings = 40;

    private PiggyData? m_piggy;
    private PauseTimer? m_timer;
    private int m_piggyIndex;
    private PiggyStateType m_piggyState;

    public PiggyStateType PiggyState
    {
        get
        {
            if (m_piggyState == PiggyStateType.None)
            {
                m_piggyState = (PiggyStateType)Progress.GetValue(UMFields.PIGGY_STATE);
            }
            return m_piggyState == PiggyStateType.None ? m_piggyState = PiggyStateType.Ready : m_piggyState;
        }
        set
        {
            Log.Warning($"[PiggyState] from:{PiggyState} to:{value}");
            m_piggyState = value;
            Progress.SetValue(UMFields.PIGGY_STATE, (int)value);
        }
    }

    /// <summary>The player has won a level elsewhere meanwhile.</summary>
    public bool IsPiggySkipped
    {
        get => Progress.GetValue(UMFields.PIGGY_SKIPPED) == 1;
        set => Progress.SetValue(UMFields.PIGGY_SKIPPED, value ? 1 : 0);
    }

    public bool IsPiggyReady => false;

    public bool IsFirstPiggyReady => false;

    /// <summary>
    /// The player has reached the run of this map, and there is something to save, to go on with or to claim. While an
    /// event shows its levels, those of the map aren't known.
    /// </summary>
    public bool IsOffered => IsOnMap && (PiggyState != PiggyStateType.Ready
        || (LevelsController.Instance.Levels.GetValueOrDefault(m_piggy!.TimerLevel)?.IsUnlocked == true && !IsRoadClosed && !IsLastPiggyLevelCompleted() && GetSaveCoins() >= LeastSavings));

    /// <summary>The run lies on the map that is shown.</summary>
    public bool IsOnMap => m_piggy is { } piggy && MapUtils.GetMapInfo(ScenesManager.Instance.GetCurrentMapScene())?.Index == piggy.WorldIndex;

    /// <summary>A story comes before the run. No race leads past it.</summary>
    private bool IsRoadClosed => MapController.GetFirstBlockedLevelId() is { } blocked
        && LevelUtils.CompareLevelsPositions(m_piggy!.TimerLevel, blocked, LevelComparsionResult.AfterOrSame);

    private static Container Progress => UserManager.Instance;

    private static List<PiggyData> Rows => GameData.Instanse.PiggyBank;

    /// <summary>Goes on with the present run, or chooses one. Called with each map, and after each claim.</summary>
    public void Create()
    {
        if (Progress.IsValueExists(UMFields.PIGGY.Path))
        {
            m_piggyIndex = Progress.GetValue(UMFields.PIGGY);
        }
        else
        {
            m_piggyIndex = ChooseFirst();
            Progress.SetValue(UMFields.PIGGY, m_piggyIndex);
        }
        if (PiggyState == PiggyStateType.Completed)
        {
            PiggyState = PiggyStateType.Ready;
            m_piggyIndex++;
            Progress.SetValue(UMFields.PIGGY, m_piggyIndex);
        }
        // After the last run the index waits for one that is added later.
        m_piggy = Rows.ElementAtOrDefault(m_piggyIndex);
        while (PiggyState == PiggyStateType.Ready && IsLastPiggyLevelCompleted())
        {
            // The player has passed this run without ever starting it.
            Progress.SetValue(UMFields.PIGGY, ++m_piggyIndex);
            m_piggy = Rows.ElementAtOrDefault(m_piggyIndex);
        }
        if (m_piggy is not null && PiggyState == PiggyStateType.InProgress
            && (IsCompleted(m_piggy, m_piggy.TimerLevel) || Progress.IsValueExists(UMFields.PIGGY_TIMER.Path)))
        {
            // Whoever closed the game in a pause plays again now.
            StartTimer().Resume();
        }
        CheckStates();
        Log.Warning($"[PiggyState] create with state:{PiggyState}");
    }

    public void Reinit()
    {
        PiggyState = PiggyStateType.None;
        Forget(UMFields.PIGGY.Path);
        m_timer?.ForceStop();
        m_timer = null;
    }

    /// <summary>Begins the countdown, or goes on with one that has begun.</summary>
    public BaseTimer StartTimer()
    {
        if (PiggyState == PiggyStateType.Ready)
        {
            PiggyState = PiggyStateType.InProgress;
        }
        Forget(UMFields.PIGGY_TIMER_FINISH.Path);
        m_timer = new PauseTimer(
            TimeSpan.FromSeconds(m_piggy?.Timer ?? 0), UMFields.PIGGY_TIMER.Path, UMFields.PIGGY_TIMER_PAUSE.Path, UMFields.PIGGY_TIMER_FINISH.Path, new PiggyTimerFormatter());
        EventDispatcher.Instance.Raise(new StartPigiTimerEvent());
        return m_timer;
    }

    /// <summary>A run whose last level is won counts, even if nobody has looked since the time ran out.</summary>
    public void CheckStates()
    {
        if (PiggyState != PiggyStateType.InProgress)
        {
            return;
        }
        if (IsLastPiggyLevelCompleted())
        {
            PiggyState = PiggyStateType.Win;
        }
        else if (m_timer?.IsActive() == false)
        {
            PiggyState = PiggyStateType.Failed;
        }
    }

    /// <summary>Pays, once, and answers how much.</summary>
    public int Exchange(bool isLoss)
    {
        int coins = isLoss ? GetCoinsAfterLosing() : GetSaveCoins();
        CurrencyHelper.AddResource(CurrencyType.Coin, coins, $"piggy_exchange_{(isLoss ? "fail" : "win")}", true);
        PiggyState = PiggyStateType.Completed;
        return coins;
    }

    /// <summary>Moves on to the next run.</summary>
    public void CompleteCurrent()
    {
        Progress.SetValue(UMFields.PIGGY, m_piggyIndex);
        Forget(UMFields.PIGGY_SKIPPED.Path);
        m_timer?.ForceStop();
        m_timer = null;
        Create();
        EventDispatcher.Instance.Raise(new UpdatePiggyIndexEvent());
    }

    public PiggyTimerState TimerState() =>
        m_timer is null ? PiggyTimerState.Waiting : m_timer.IsActive() ? PiggyTimerState.Run : PiggyTimerState.Complete;

    /// <summary>The countdown, if one runs.</summary>
    public BaseTimer? GetTimer() => m_timer;

    public void TimerPause() => m_timer?.Pause();

    public void TimerResume() => m_timer?.Resume();

    public PiggyData? GetPiggy() => m_piggy;

    public int GetPiggyLevel() => m_piggy is { } piggy ? LevelUtils.GetLevelIndex(piggy.Level) : 0;

    public Vector3 GetPosition() => new(m_piggy?.Position ?? Vector2.Zero, 0);

    /// <summary>The numbers of the levels of the run: they follow each other on the main road.</summary>
    public List<int> PiggyLevels()
    {
        if (m_piggy is not { } piggy)
        {
            return [];
        }
        int first = LevelUtils.GetLevelIndex(piggy.TimerLevel);
        return [.. Enumerable.Range(first, Math.Max(1, LevelUtils.GetLevelIndex(piggy.Level) - first + 1))];
    }

    /// <summary>The level is one of the run.</summary>
    public bool LevelIsContains(string levelId) =>
        m_piggy is { } piggy && LevelUtils.GetWorldFromLevelId(levelId) == piggy.WorldIndex && PiggyLevels().Contains(LevelUtils.GetLevelIndex(levelId));

    public bool IsLastPiggyLevel() => LevelsController.Instance.GetLastUnlockedLevelId() == m_piggy?.Level;

    public bool IsLastPiggyLevelCompleted() => m_piggy is { } piggy && IsCompleted(piggy, piggy.Level);

    public int GetSaveCoins() => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    public int GetCoinsAfterLosing() => (int)(GetSaveCoins() * (m_piggy?.Remainder ?? 0));

    public DialogPiggyBankDef GetPiggyDef()
    {
        LevelData next = LevelsController.Instance.GetLastUnlockedLevel();
        return new DialogPiggyBankDef
        {
            Levels = PiggyLevels(),
            CurrentLevel = LevelUtils.GetLevelIndex(next.Id) - 1,
            Timer = m_timer,
            TimerState = TimerState(),
            Piggy = m_piggy,
            NextLevelId = next.Id,
            CoinsAmount = GetSaveCoins(),
            PiggyState = PiggyState,
        };
    }

    /// <summary>Opens the dialog whatever the state.</summary>
    public void ForceShowDialog()
    {
        CheckStates();
        if (m_piggy is not null)
        {
            DialogPiggyBank.CreateAndShow(GetPiggyDef());
        }
    }

    public void CompleteTutorial() => Progress.SetValue(UMFields.PIGGY_TUTORIAL, true);

    public bool IsFirstTutorialCompleted() => Progress.GetValue(UMFields.PIGGY_TUTORIAL);

    public void CreateDialog()
    {
    }

    public void CreateDialogIfRewardNotClaim()
    {
    }

    /// <summary>The run after the last one that the player has begun to pass in his newest land. Behind the last row there is none.</summary>
    private static int ChooseFirst()
    {
        int world = MapUtils.GetLastUnlockedMapInfo().Index;
        int passed = Rows.FindLastIndex(row => row.WorldIndex == world && IsCompleted(row, row.TimerLevel));
        int chosen = passed >= 0 ? passed + 1 : Rows.FindIndex(row => row.WorldIndex == world);
        return Math.Clamp(chosen, 0, Rows.Count - 1);
    }

    private static bool IsCompleted(PiggyData row, string level) => LevelUtils.IsLevelCompletedInAnyWorld(row.WorldIndex, level);

    private static void Forget(string key)
    {
        if (Progress.IsValueExists(key))
        {
            Progress.Remove(key);
        }
    }
}
