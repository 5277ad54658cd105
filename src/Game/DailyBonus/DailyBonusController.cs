using Config;

namespace TavinWendle;

/// <summary>What the player did with a day. The progress holds the numbers.</summary>
public enum DailyBonusState
{
    None = 0,

    /// <summary>A gift was due.</summary>
    Visited = 1,

    /// <summary>The bonus was shown and put away without being taken. If the game ends before, it is still due.</summary>
    Showed = 2,
    Claimed = 3,
}

/// <summary>
/// Has a gift for every day on which the player comes back. Seven days make a row, after one on which it begins; a missed day
/// begins it anew. Days are those of the player's own clock.
/// </summary>
public sealed class DailyBonusController : Component
{
    public const int SEQUENS_LENGTH = 8;

    private const string DEFAULT_SEQUENCE = "00000000";
    private const string Event = "Infinite";

    private string m_sequence = "";

    public DateTime SequenceStartTime
    {
        get => Progress.GetValue(UMFields.DAILY_BONUS_SEQUENCE_START_TIME, LocalToday);
        set => Progress.SetValue(UMFields.DAILY_BONUS_SEQUENCE_START_TIME, value);
    }

    private static Container Progress => UserManager.Instance;

    private static DateTime LocalToday => TimeController.Instance.LocalNow.Date;

    public void LoadSequence() => m_sequence = m_sequence.Length > 0 ? m_sequence : Progress.GetValue(UMFields.DAILY_BONUS_SEQUENCE, DEFAULT_SEQUENCE);

    public DailyBonusState GetStateOfDay(int day)
    {
        LoadSequence();
        return (DailyBonusState)(m_sequence[day] - '0');
    }

    public void SetStateOfDay(int day, DailyBonusState state)
    {
        LoadSequence();
        m_sequence = $"{m_sequence[..day]}{(int)state}{m_sequence[(day + 1)..]}";
        Progress.SetValue(UMFields.DAILY_BONUS_SEQUENCE, m_sequence);
    }

    /// <summary>Days since the row began.</summary>
    public int GetCurrentDay() => (LocalToday - SequenceStartTime).Days;

    public bool IsDialogShowedToday() => GetStateOfDay(GetCurrentDay()) is DailyBonusState.Showed or DailyBonusState.Claimed;

    /// <summary>New players have enough to look at.</summary>
    public static bool IsTutorialsEnded() => ScenesManager.Instance.GetCurrentMapScene() != Scenes.MapEngland
        || LevelsController.Instance.CurrentWorldName == Event
        || LevelUtils.CompareLevelsPositions(LevelsController.Instance.GetLastUnlockedLevelId(), OpeningLevels.DailyGifts, LevelComparsionResult.After);

    /// <summary>A new row begins today. Its first gift comes tomorrow.</summary>
    public void ResetSequenceToStart()
    {
        SequenceStartTime = LocalToday;
        m_sequence = DEFAULT_SEQUENCE;
        SetStateOfDay(0, DailyBonusState.Claimed);
    }

    /// <summary>Its last gift has been taken after all, so it must not come back with it.</summary>
    public void ForgetRowBefore()
    {
        Progress.Remove(UMFields.DAILY_BONUS_SEQUENCE_BEFORE_START_TIME);
        Progress.Remove(UMFields.DAILY_BONUS_SEQUENCE_BEFORE);
    }

    /// <summary>Whoever travels keeps the day that it was.</summary>
    public void UpdateTimeZones()
    {
        int offset = (int)Clock.Zone.GetUtcOffset(TimeController.Instance.UtcNow).TotalSeconds;
        bool isKnown = Progress.IsValueExists(UMFields.DAILY_BONUS_TIMEZONE_OFFSET);
        int before = isKnown ? Progress.GetValue(UMFields.DAILY_BONUS_TIMEZONE_OFFSET) : offset;
        Progress.SetValue(UMFields.DAILY_BONUS_TIMEZONE_OFFSET, offset);
        DateTime now = TimeController.Instance.LocalNow;
        int days = (now.Date - now.AddSeconds(before - offset).Date).Days;
        if (days != 0 && Progress.IsValueExists(UMFields.DAILY_BONUS_SEQUENCE_START_TIME) && !IsSummerTime(before) && !(days < 0 && IsFirstVisitToday()))
        {
            SequenceStartTime = SequenceStartTime.AddDays(days);
        }
    }

    /// <summary>Looks whether a gift is due.</summary>
    public void ProcessLogic()
    {
        if (!IsTutorialsEnded())
        {
            return;
        }
        UpdateTimeZones();
        if (!Progress.IsValueExists(UMFields.DAILY_BONUS_SEQUENCE_START_TIME) || !IsSound())
        {
            ResetSequenceToStart();
        }
        if (IsRowOver())
        {
            BeginNextRow();
        }
        int day = GetCurrentDay();
        if (Progress.GetValue(UMFields.DAILY_BONUS_SKIPPED_BY_NO_CONNECTION) && IsDialogShowedToday() && NetworkUtils.Instance.CheckInternetConnection())
        {
            SetStateOfDay(day, DailyBonusState.Visited);
        }
        if (IsDialogShowedToday())
        {
            return;
        }
        if (day == 0)
        {
            SetStateOfDay(0, DailyBonusState.Claimed);
        }
        else
        {
            Offer(day);
        }
    }

    protected override void OnStarted() => ProcessLogic();

    protected override void OnPaused(bool paused)
    {
        if (!paused)
        {
            ProcessLogic();
        }
    }

    /// <summary>He is where he was when the row began: summer time has begun or ended since, and his days are the same.</summary>
    private bool IsSummerTime(int before) => (int)Clock.Zone.GetUtcOffset(SequenceStartTime).TotalSeconds == before;

    /// <summary>Where he comes from it is tomorrow already. To reckon on from there would leave today out.</summary>
    private bool IsFirstVisitToday()
    {
        LoadSequence();
        return m_sequence.ElementAtOrDefault(GetCurrentDay()) == '0';
    }

    /// <summary>All its days have passed, one was missed, or it lies in the future.</summary>
    private bool IsRowOver() => GetCurrentDay() is var day
        && (day is < 0 or >= SEQUENS_LENGTH || (day > 0 && !IsDialogShowedToday() && GetStateOfDay(day - 1) == DailyBonusState.None));

    /// <summary>If the clock was only wrong for a visit, it is the one before.</summary>
    private void BeginNextRow()
    {
        (DateTime start, string row) = (SequenceStartTime, m_sequence);
        (SequenceStartTime, m_sequence) = (Progress.GetValue(UMFields.DAILY_BONUS_SEQUENCE_BEFORE_START_TIME, start), Progress.GetValue(UMFields.DAILY_BONUS_SEQUENCE_BEFORE, row));
        if (!IsSound() || IsRowOver())
        {
            ResetSequenceToStart();
        }
        Progress.SetValue(UMFields.DAILY_BONUS_SEQUENCE, m_sequence);
        Progress.SetValue(UMFields.DAILY_BONUS_SEQUENCE_BEFORE_START_TIME, start);
        Progress.SetValue(UMFields.DAILY_BONUS_SEQUENCE_BEFORE, row);
    }

    private bool IsSound()
    {
        LoadSequence();
        bool isSound = m_sequence.Length == SEQUENS_LENGTH && m_sequence.All(char.IsAsciiDigit);
        if (!isSound)
        {
            Log.Warning($"the row of daily gifts \"{m_sequence}\" can't be read, so a new one begins");
        }
        return isSound;
    }

    private void Offer(int day)
    {
        SetStateOfDay(day, DailyBonusState.Visited);
        if (DialogsController.Instance.GetLastDialog() is DialogDailyBonus old && old.CurrentDay != day)
        {
            old.OnCloseDialog();
        }
        MapController.DialogsQueue?.AddNewOrReplaceExisting(new SafeDialogsQueueItem
        {
            Uid = nameof(DialogDailyBonus),
            SceneType = SafeDialogsQueueSceneType.Maps,
            Action = () =>
            {
                // The clock may show another day by now.
                if (GetStateOfDay(day) == DailyBonusState.Visited)
                {
                    Progress.SetValue(UMFields.DAILY_BONUS_SKIPPED_BY_NO_CONNECTION, false);
                    DialogDailyBonus.CreateAndShow(day, this);
                }
            },
        });
    }
}
