/*
 * A countdown that is saved in the progress and can end while the backend is out of reach. Create
 * or Load gives the timer; Start and Load put it into Timers, schedule Update and listen for the
 * server's time. The first server time that arrives fixes a second end through SyncWith. Update
 * compares both ends with their clocks, and Trigger ends the timer once, saves it and raises
 * TimerUpdatedEvent.
 */
using Config;

namespace TavinWendle;

/// <summary>Runs by the device's clock, and by the backend's too as soon as that is known. It ends when either passes its end.</summary>
public sealed class SegmentTimer : ServerTimerBase
{
    /// <summary>The end is known by the backend's clock.</summary>
    public bool SyncedWithServer { get; private set; }

    protected override float RefreshInterval => 0.25f;
    protected override string Store => UMFields.SEGMENT_TIMERS.Path;

    /// <summary>A new timer, not yet running. Its name must be free.</summary>
    public static SegmentTimer Create(double delaySeconds, string name, string? payload)
    {
        RequireFree(nameof(SegmentTimer), UMFields.SEGMENT_TIMERS.Path, name);
        return new SegmentTimer { DelayInSeconds = delaySeconds, Name = name, Payload = payload };
    }

    /// <summary>The timer of this name, running again if it has not ended; nothing if none is kept.</summary>
    public static SegmentTimer? Load(string name)
    {
        if (Timers.GetActiveTimer<SegmentTimer>(name) is { } running)
        {
            return running;
        }
        if (ReadRecord<SegmentTimerDef>(UMFields.SEGMENT_TIMERS.Path, name) is not { } record)
        {
            return null;
        }
        // Read in the base class does not know this flag, so it is taken from the record here.
        SegmentTimer timer = new() { SyncedWithServer = record.SyncedWithServer };
        timer.Read(record);
        // A timer whose end passed while the game was closed ends right here and raises its event
        // before it is added to Timers, so it needs no schedule.
        timer.Update();
        if (!timer.IsTriggered)
        {
            timer.Schedule();
            timer.SubscribeToServerTimeEvent();
            timer.SyncWithServer();
        }
        Timers.Add(timer);
        return timer;
    }

    public void Start()
    {
        if (Timers.GetActiveTimer<SegmentTimer>(Name) is not null)
        {
            Log.Error($"SegmentTimer: Start: {Name}: Already started!");
            return;
        }
        Timers.Add(this);
        // The local end must stand before SyncWithServer is called, because SyncWith counts the
        // remaining seconds from it.
        EndUtcTimeLocal = TimeController.Instance.UtcNow.AddRoundedSeconds(DelayInSeconds);
        Save();
        Schedule();
        SubscribeToServerTimeEvent();
        SyncWithServer();
    }

    public override void Update()
    {
        if (IsTriggered)
        {
            return;
        }
        if (EndUtcTimeLocal < TimeController.Instance.UtcNow)
        {
            Trigger();
        }
        try
        {
            // The server's end means nothing until SyncedWithServer is set. IsTriggered is tested
            // again because the device's clock may just have ended the timer.
            if (!IsTriggered && SyncedWithServer && TimeController.Instance.TryGetServerTimeWithoutServer(out DateTime serverNow) && EndUtcTimeServer < serverNow)
            {
                Trigger();
            }
        }
        catch (Exception error)
        {
            Log.Error($"SegmentTimer: CheckServer: Error: {error.Message}\n {error.StackTrace} ");
        }
    }

    public override void Save()
    {
        SegmentTimerDef record = new() { SyncedWithServer = SyncedWithServer };
        Write(record);
        UserManager.Instance.SetValue(KeyOf(Store, Name), Json.WriteWithSingleQuotes(record));
    }

    protected override void OnServerTimeRecievedEvent(ServerTimeRecievedEvent e)
    {
        // Looking at the clocks first lets a timer that is already over end instead of being
        // synced.
        Update();
        SyncWith(e.ServerUtcTime);
    }

    private void SyncWithServer()
    {
        if (!SyncedWithServer)
        {
            // If this fails nothing is lost: the listener syncs with the next server time that is
            // told.
            TimeController.Instance.GetServerUtcNow((isOk, now) =>
            {
                if (isOk)
                {
                    SyncWith(now);
                }
            });
        }
    }

    private void SyncWith(DateTime serverNow)
    {
        long left = GetRemainingSeconds();
        // Syncing happens once, so later server times can't move the end. Less than one whole
        // second left counts as 0 and is not synced.
        if (SyncedWithServer || IsTriggered || left <= 0)
        {
            return;
        }
        // With 60 seconds left on the device and a server time of 12:00:00, the server's end
        // becomes 12:01:00.
        EndUtcTimeServer = serverNow.AddRoundedSeconds(left);
        SyncedWithServer = true;
        Update();
        Save();
    }

    private void Trigger()
    {
        Unschedule();
        UnsubscribeFromServerTimeEvent();
        // Set before saving and raising, so that the record holds it and an Update called by a
        // listener returns at once.
        IsTriggered = true;
        Save();
        EventDispatcher.Instance.Raise(new TimerUpdatedEvent(this));
    }
}
