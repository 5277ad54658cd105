namespace TavinWendle;

// A full bowl at the start, and one portion a day: it is served at midnight where the player lives.
public static partial class SpecialEventsUtils
{
    private static int MostEnergy => GameData.Instanse.InfiniteGameEnergyMaxCount;

    public static void StartEnergyRefillTimerAsync(string specialEventUid, Action<bool> callback)
    {
        if (Timers.IsTimerActive(specialEventUid))
        {
            callback(true);
            return;
        }
        TimeController.Instance.GetServerUtcNow((isOk, now) =>
        {
            if (!isOk)
            {
                callback(false);
                return;
            }
            if (Timers.IsTimerActive(specialEventUid))
            {
                // Somebody else was waiting for the same answer.
                callback(true);
                return;
            }
            DateTime local = TimeZoneInfo.ConvertTimeFromUtc(now, Clock.Zone);
            double untilMidnight = (local.Date.AddDays(1) - local).TotalSeconds;

            // Whoever had a portion while the clock was ahead has had it, even if the event was over meanwhile.
            double untilHungry = (Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_SERVED_UNTIL(specialEventUid), DateTime.MinValue) - now).TotalSeconds;
            ServerTimer.Create(Math.Max(untilMidnight, untilHungry), specialEventUid, null).Start(isRunning => callback(isRunning), noValidation: false);
        });
    }

    public static void StopEnergyRefillTimer(string specialEventUid) => Timers.Kill(specialEventUid);

    /// <summary>Notes that a portion is served. A timer that got lost is replaced.</summary>
    public static void CheckEnergyRefillTimer(string specialEventUid)
    {
        if (Timers.GetActiveTimer<ServerTimer>(specialEventUid) is { } timer)
        {
            if (timer.IsTriggered)
            {
                Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_PENDING_DAILY_ENERGY(specialEventUid), true);
            }
        }
        else if (IsSpecialEventStarted(specialEventUid))
        {
            StartEnergyRefillTimerAsync(specialEventUid, isOk => Log.Warning(
                $"Event '{specialEventUid}' is active but timer for daily energy not found. Try to start timer. Result: {isOk}"));
        }
    }

    /// <summary>Today's portion waits for the player.</summary>
    public static bool IsNotClaimedDailyEnergyAvailable()
    {
        if (GetDataForActiveEvent() is not { Uid: var uid })
        {
            return false;
        }
        CheckEnergyRefillTimer(uid);
        return Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_PENDING_DAILY_ENERGY(uid));
    }

    /// <summary>The portion fits into the bowl.</summary>
    public static bool IsDailyEnergyCanClaim() =>
        CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy) <= MostEnergy - GameData.Instanse.InfiniteGameEnergyDailyBonus;

    /// <summary>Takes today's portion off the table; whoever asked hands it out.</summary>
    public static void ResetDailyEnergyTimer(Action<bool> onDone)
    {
        if (GetDataForActiveEvent() is not { Uid: var uid })
        {
            onDone(false);
            return;
        }
        StopEnergyRefillTimer(uid);
        StartEnergyRefillTimerAsync(uid, isOk =>
        {
            if (isOk && Timers.GetActiveTimer<ServerTimer>(uid) is { } timer)
            {
                Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_SERVED_UNTIL(uid), timer.EndUtcTimeServer);
            }
            else
            {
                Log.Warning("the clock for the daily energy can't be started");
            }
        });
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_PENDING_DAILY_ENERGY(uid));
        onDone(true);
    }

    /// <summary>The same for whoever can't know that the portion is still there.</summary>
    public static bool ValidateDailyReward()
    {
        bool isGranted = false;
        if (IsNotClaimedDailyEnergyAvailable())
        {
            ResetDailyEnergyTimer(isOk => isGranted = isOk);
        }
        return isGranted;
    }

    public static void RefillInfiniteGameEnergy()
    {
        int missing = Math.Clamp(MostEnergy - CurrencyHelper.GetResourceAmount(CurrencyType.InfiniteGameEnergy), 0, MostEnergy);
        if (missing > 0)
        {
            CurrencyHelper.AddResource(CurrencyType.InfiniteGameEnergy, missing, "special_event_refill_on_start", isUpdateEvent: true);
        }
    }

    /// <summary>The land whose levels pay energy.</summary>
    public static Scenes GetMapWithEnergy()
    {
        SpecialEventsLevelsSelector.IsEnergyInCurrentWorld(out int world);
        return MapUtils.GetMapInfo(world)?.Scene ?? Scenes.Unknown;
    }
}
