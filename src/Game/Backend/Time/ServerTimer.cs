/*
 * A countdown that starts from the backend's time and has two stages: ended (IsTriggered) and
 * confirmed (IsValidated). Start asks for the server's time and, in the callback, sets both ends,
 * saves and schedules. Update ends the timer by whichever clock allows it; Trigger and
 * MarkValidated record the two stages, and each raises TimerUpdatedEvent, so listeners must check
 * IsValidated. A timer with NoVaildation set is ended by the device's clock alone and is not
 * confirmed.
 */
using Config;

namespace TavinWendle;

public delegate void TimerRunCallback(bool isOk);

public delegate void ServerTimerValidateCallback(bool isValid, bool isConnectionProblem);

/// <summary>Starts by the backend's time. The device's clock ends it, the backend's confirms the end.</summary>
public sealed class ServerTimer : ServerTimerBase
{
    protected override string Store => UMFields.SERVER_TIMERS.Path;

    /// <summary>A new timer, not yet running. Its name must be free.</summary>
    public static ServerTimer Create(double delaySeconds, string name, string? payload)
    {
        RequireFree(nameof(ServerTimer), UMFields.SERVER_TIMERS.Path, name);
        return new ServerTimer { DelayInSeconds = delaySeconds, Name = name, Payload = payload };
    }

    /// <summary>The timer of this name, running again if it has not ended; nothing if none is kept.</summary>
    public static ServerTimer? Load(string name)
    {
        if (Timers.GetActiveTimer<ServerTimer>(name) is { } running)
        {
            return running;
        }
        if (ReadRecord<ServerTimerDef>(UMFields.SERVER_TIMERS.Path, name) is not { } record)
        {
            return null;
        }
        ServerTimer timer = new();
        timer.Read(record);
        if (!timer.IsTriggered)
        {
            timer.Schedule();
        }
        // A timer that has ended but is not confirmed runs no schedule, so the next server time is
        // what brings it back to Update.
        if (timer is { IsValidated: false, NoVaildation: false })
        {
            timer.SubscribeToServerTimeEvent();
        }
        Timers.Add(timer);
        return timer;
    }

    /// <summary>Without validation the timer starts even if the backend can't be reached.</summary>
    public void Start(TimerRunCallback? callback, bool noValidation)
    {
        if (Timers.GetActiveTimer<ServerTimer>(Name) is not null)
        {
            Log.Error($"ServerTimer: Start: {Name}: Already started!");
            callback?.Invoke(false);
            return;
        }
        // The ends are set, saved and scheduled only when the answer arrives, so wait for the
        // callback before reading them.
        TimeController.Instance.GetServerUtcNow((isOk, serverNow) =>
        {
            if (!isOk && !noValidation)
            {
                Log.Error($"ServerTimer: Can't start: {Name}: TimeController.Instance.GetServerUtcNow FAILED");
                callback?.Invoke(false);
                return;
            }
            NoVaildation = noValidation;
            EndUtcTimeServer = serverNow.AddRoundedSeconds(DelayInSeconds);
            EndUtcTimeLocal = TimeController.Instance.UtcNow.AddRoundedSeconds(DelayInSeconds);
            Save();
            Schedule();
            if (!IsValidated && !NoVaildation)
            {
                SubscribeToServerTimeEvent();
            }
            Timers.Add(this);
            callback?.Invoke(true);
        });
    }

    /// <summary>Asks whether the backend confirms the end.</summary>
    public void Validate(ServerTimerValidateCallback callback)
    {
        // No question is sent when the answer is known: a confirmed timer gives true; one that
        // still runs or needs no validation gives false, without a connection problem.
        if (NoVaildation || IsValidated || !IsTriggered)
        {
            callback(IsValidated && !NoVaildation, false);
            return;
        }
        TimeController.Instance.GetServerUtcNow((isOk, serverNow) =>
        {
            // The |= keeps a confirmation that came by another way while this request was under
            // way.
            IsValidated |= isOk && serverNow >= EndUtcTimeServer;
            callback(IsValidated, !isOk);
        });
    }

    /// <summary>A short countdown to look at while developing.</summary>
    public static void RunTimer()
    {
        const string Name = "TEST_TIMER_2";
        if (Timers.IsTimerActive(Name))
        {
            Log.Info("Already started!");
            return;
        }
        // This runs a SegmentTimer of 100 seconds, not a ServerTimer. Create throws if the
        // progress still holds a record of this name.
        SegmentTimer.Create(100, Name, null).Start();
    }

    public override void Update()
    {
        if (IsTriggered && IsValidated)
        {
            return;
        }
        // A known server time past the end both ends and confirms the timer, so Trigger need not
        // ask again. Listeners then get two events if the timer had not ended before.
        if (!NoVaildation && TimeController.Instance.TryGetServerTimeWithoutServer(out DateTime serverNow) && serverNow >= EndUtcTimeServer)
        {
            Trigger(mayValidate: false);
            MarkValidated();
        }
        else if (TimeController.Instance.UtcNow >= EndUtcTimeLocal)
        {
            // Also reached by a timer that has ended but is unconfirmed, when a server time is
            // told; Trigger then only asks for validation again.
            Trigger(mayValidate: true);
        }
    }

    public override void Save()
    {
        ServerTimerDef record = new();
        Write(record);
        UserManager.Instance.SetValue(KeyOf(Store, Name), Json.WriteWithSingleQuotes(record));
    }

    private void Trigger(bool mayValidate)
    {
        // The regular look stops at the end even without confirmation; from then on the server
        // time event drives Update.
        Unschedule();
        // The end is saved and raised once, however often Trigger is called.
        if (!IsTriggered)
        {
            IsTriggered = true;
            Save();
            EventDispatcher.Instance.Raise(new TimerUpdatedEvent(this));
        }
        if (!IsValidated && mayValidate)
        {
            Validate((isValid, _) =>
            {
                if (isValid)
                {
                    MarkValidated();
                }
            });
        }
    }

    private void MarkValidated()
    {
        IsValidated = true;
        UnsubscribeFromServerTimeEvent();
        Save();
        EventDispatcher.Instance.Raise(new TimerUpdatedEvent(this));
    }
}
