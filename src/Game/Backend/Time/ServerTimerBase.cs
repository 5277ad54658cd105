/*
 * Holds the state of a timer, its record in the progress and the loop that keeps calling Update. A
 * derived timer names its Store, decides in Update when it has ended, and saves its own kind of
 * record through Write. Schedule and SubscribeToServerTimeEvent are the two ways to Update;
 * Unschedule and UnsubscribeFromServerTimeEvent undo them when the timer ends, is confirmed or is
 * killed. The ends are absolute UTC times, so a countdown goes on while the game is closed.
 */
using Config;

namespace TavinWendle;

/// <summary>What both kinds of timers share: their ends, their place in the progress, and their regular look at the clocks.</summary>
public abstract class ServerTimerBase : ITimer
{
    protected ServerTimerBase() => LeakWatcher.Watch(this);

    public double DelayInSeconds { get; protected set; }
    public DateTime EndUtcTimeLocal { get; protected set; }

    /// <summary>The smallest date until the backend's time is known.</summary>
    public DateTime EndUtcTimeServer { get; protected set; }

    public string Name { get; protected set; } = "";
    public string? Payload { get; protected set; }

    /// <summary>Never compared with the backend's time.</summary>
    public bool NoVaildation { get; protected set; }

    public bool IsTriggered { get; protected set; }
    public bool IsValidated { get; protected set; }

    /// <summary>
    /// Worked out backwards: an end of 12:01:40 and a delay of 100 give a start of 12:00:00.
    /// </summary>
    public DateTime StartUtcTimeLocal => EndUtcTimeLocal.AddRoundedSeconds(-DelayInSeconds);
    public DateTime StartUtcTimeServer => EndUtcTimeServer.AddRoundedSeconds(-DelayInSeconds);

    /// <summary>
    /// Seconds between two looks. Schedule reads it when it builds the loop.
    /// </summary>
    protected virtual float RefreshInterval => 0.5f;

    /// <summary>The part of the progress where timers of this kind are kept.</summary>
    protected abstract string Store { get; }

    public void Kill(bool removeFromConfig)
    {
        Unschedule();
        UnsubscribeFromServerTimeEvent();
        // With removeFromConfig false the record stays, so Load can bring the timer back, but the
        // name remains taken.
        Timers.Remove(this);
        if (removeFromConfig)
        {
            UserManager.Instance.Remove(KeyOf(Store, Name));
        }
    }

    /// <summary>By the device's clock; negative after the end.</summary>
    public long GetRemainingSeconds() => (long)(EndUtcTimeLocal - TimeController.Instance.UtcNow).TotalSeconds;

    /// <summary>Makes the timer so much longer.</summary>
    public void AdjustEndTimeBySeconds(int seconds)
    {
        EndUtcTimeLocal = EndUtcTimeLocal.AddRoundedSeconds(seconds);
        EndUtcTimeServer = EndUtcTimeServer.AddRoundedSeconds(seconds);
        // The delay grows with both ends, so the start times stay where they were. IsTriggered is
        // not touched: a timer that has ended does not run again through this.
        DelayInSeconds += seconds;
        Save();
    }

    /// <summary>Looks at the clocks.</summary>
    public abstract void Update();

    public abstract void Save();

    /// <summary>
    /// The default is an empty text, which RequireFree and ReadRecord both take as no timer kept.
    /// </summary>
    protected static Key<string> KeyOf(string store, string name) => new($"{store}/{name}", "");

    protected static void RequireFree(string kind, string store, string name)
    {
        // The record of an ended timer counts too, so its name is free only after Kill with
        // removeFromConfig.
        if (UserManager.Instance.GetValue(KeyOf(store, name)).Length > 0)
        {
            throw new InvalidOperationException($"{kind}: CreateNew: Timer with name '{name}' already created!");
        }
    }

    protected virtual void OnServerTimeRecievedEvent(ServerTimeRecievedEvent e) => Update();

    protected void SubscribeToServerTimeEvent() => EventDispatcher.Instance.AddListener<ServerTimeRecievedEvent>(OnServerTimeRecievedEvent);

    protected void UnsubscribeFromServerTimeEvent() => EventDispatcher.Instance.RemoveListener<ServerTimeRecievedEvent>(OnServerTimeRecievedEvent);

    protected void Schedule()
    {
        // Ends an earlier loop first, so that calling Schedule twice does not make Update run
        // twice as often.
        Unschedule();
        Tweens.Sequence(this).Delay(RefreshInterval).Then(Update).Loops(int.MaxValue);
    }

    protected void Unschedule() => Tweens.Kill(this);

    /// <summary>
    /// Must match Read field by field: a value missing from either one is lost when the timer is
    /// loaded. What only one kind of timer has, such as SyncedWithServer, is handled by that class.
    /// </summary>
    protected void Write(ServerTimerDef record)
    {
        record.EndUtcTimeLocal = EndUtcTimeLocal;
        record.EndUtcTimeServer = EndUtcTimeServer;
        record.Name = Name;
        record.Payload = Payload;
        record.IsTriggered = IsTriggered;
        record.IsValidated = IsValidated;
        record.DelayInSeconds = DelayInSeconds;
        record.NoVaildation = NoVaildation;
    }

    protected void Read(ServerTimerDef record)
    {
        EndUtcTimeLocal = record.EndUtcTimeLocal;
        EndUtcTimeServer = record.EndUtcTimeServer;
        Name = record.Name;
        Payload = record.Payload;
        IsTriggered = record.IsTriggered;
        IsValidated = record.IsValidated;
        DelayInSeconds = record.DelayInSeconds;
        NoVaildation = record.NoVaildation;
    }

    protected static T? ReadRecord<T>(string store, string name) where T : class
    {
        string text = UserManager.Instance.GetValue(KeyOf(store, name));
        // The text uses single quotes because Save writes it that way, so both sides must change
        // together.
        return text.Length == 0 ? null : Json.ReadWithSingleQuotes<T>(text);
    }
}
