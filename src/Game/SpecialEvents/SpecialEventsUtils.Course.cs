namespace TavinWendle;

/// <summary>Told whether the backend's time is known, and which events were asked to begin and which have ended.</summary>
public delegate void SpecialEventsUpdatedCallback(bool isOk, List<string> started, List<string> finished);

// Events begin and end by the backend's clock, whatever the clock of the machine says.
public static partial class SpecialEventsUtils
{
    /// <summary>Both dates lie outside. Whoever has met all goals is through, whatever the date.</summary>
    public static bool IsSpecialEventActive(SpecialEventData? specialEvent, DateTime serverUtcDateTime) =>
        specialEvent is not null && serverUtcDateTime > specialEvent.FromDate && serverUtcDateTime < specialEvent.ToDate
            && GetCurrentLevel(specialEvent.Uid) < GetMaxLevel(specialEvent.Uid);

    public static void UpdateStateForSpecialEventsAsync(SpecialEventsUpdatedCallback? callback)
    {
        if (GameData.Instanse.SpecialEvents.Count == 0)
        {
            callback?.Invoke(true, [], []);
            return;
        }
        TimeController.Instance.GetServerUtcNow((isOk, now) =>
        {
            List<string> started = [];
            List<string> finished = [];
            foreach (SpecialEventData data in isOk ? GameData.Instanse.SpecialEvents : [])
            {
                bool isStarted = IsSpecialEventStarted(data);
                if (isStarted == IsSpecialEventActive(data, now))
                {
                    if (isStarted && IsSpecialEventFinished(data))
                    {
                        TakeUpAgain(data);
                    }
                    continue;
                }
                if (isStarted)
                {
                    FinishSpecialEvent(data);
                    finished.Add(data.Uid);
                    if (now <= data.FromDate && GetCurrentLevel(data.Uid) < GetMaxLevel(data.Uid))
                    {
                        // Nobody is told the end of what is still to come.
                        ClaimResultReward(data.Uid);
                    }
                }
                else if (FindFaultOfLevels(data) is { } fault)
                {
                    Log.Warning($"{fault}, so it is left out");
                }
                else
                {
                    StartSpecialEvent(data);
                    started.Add(data.Uid);
                }
            }
            callback?.Invoke(isOk, started, finished);
        });
    }

    /// <summary>The event begins as soon as its clock for the daily energy runs.</summary>
    public static void StartSpecialEvent(SpecialEventData? specialEvent)
    {
        if (specialEvent is not { Uid: var uid })
        {
            return;
        }
        StartEnergyRefillTimerAsync(uid, isOk =>
        {
            if (!isOk || IsSpecialEventStarted(uid))
            {
                return;
            }
            Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_START_STATE(uid), 1);
            RefillInfiniteGameEnergy();
            EventDispatcher.Instance.Raise(new OnSpecialEventStartedEvent { EventUid = uid });
        });
    }

    public static void FinishSpecialEvent(SpecialEventData? specialEvent)
    {
        if (specialEvent is not { Uid: var uid })
        {
            return;
        }
        StopEnergyRefillTimer(uid);
        Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_FINISH_STATE(uid), 1);
        EventDispatcher.Instance.Raise(new OnSpecialEventFinishedEvent { EventUid = uid });
    }

    /// <summary>Counts down to the end of the event. The backend's clock decides, as long as it is known.</summary>
    public static BaseTimer CreateTimer(SpecialEventData specialEvent, BaseTimerFormatter? formatter)
    {
        DateTime now = TimeController.Instance.TryGetServerTimeWithoutServer(out DateTime serverNow) ? serverNow : TimeController.Instance.UtcNow;
        BaseTimer timer = new(specialEvent.ToDate - now,
            UMFields.GAMEBOARD_SPECIAL_EVENT_CURRENT_TIMESTAMP.Path, UMFields.GAMEBOARD_SPECIAL_EVENT_FINISH.Path, formatter);
        timer.Reset();
        return timer;
    }

    /// <summary>The clock was wrong when the event ended. Nothing was paid for that: whoever has met all goals is never here.</summary>
    private static void TakeUpAgain(SpecialEventData specialEvent)
    {
        string uid = specialEvent.Uid;
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_FINISH_STATE(uid));
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_RESULT_REWARD_STATE(uid));
        if (!IsSpecialEventSecondRun(specialEvent) && !Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_REFILLED(uid)))
        {
            // It began too early, and the soup of that day may be eaten. Levels pay more only to those who have played, so the bowl is filled once more.
            Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_REFILLED(uid), true);
            RefillInfiniteGameEnergy();
        }
        LevelsController.Instance.InitRewardsDictionary(isInitSpecialEventRewards: true);
    }

    /// <summary>What keeps the boards of an event from being played; nothing if they can be. They are read one by one, so it is asked only when it is about to begin.</summary>
    private static string? FindFaultOfLevels(SpecialEventData data)
    {
        const int Goals = 3;
        foreach (string level in data.StagesData.Select(static stage => LevelUtils.GetLevelFileName(stage.LevelName, 1)))
        {
            try
            {
                List<Mission> goals = LevelConfig.Load(level).SpecialEventDef?.CurrentMissions ?? [];
                if (goals.Count(static goal => Enum.IsDefined(goal.MissionType)) != Goals)
                {
                    return $"the event \"{data.Uid}\" needs {Goals} goals in \"{level}\"";
                }
            }
            catch (Exception error)
            {
                return $"the event \"{data.Uid}\" needs \"{level}\", which can't be played: {error.Message}";
            }
        }
        return null;
    }
}
