using Config;

namespace TavinWendle;

/// <summary>All running timers by name.</summary>
public static class Timers
{
    public const int SECONDS_IN_HOUR = 3600;
    public const int SECONDS_IN_DAY = SECONDS_IN_HOUR * 24;

    private static List<ITimer> Active => RunningGame.Single<Registry>().Active;

    public static void Add(ITimer timer)
    {
        if (!Active.Contains(timer))
        {
            Active.Add(timer);
        }
    }

    public static void Remove(ITimer timer) => Active.Remove(timer);

    public static bool IsTimerActive(string name) => Find(name) is not null;

    /// <summary>Nothing also if the timer is of another kind.</summary>
    public static T? GetActiveTimer<T>(string name) where T : class, ITimer => Find(name) as T;

    /// <summary>The timer must be of this kind.</summary>
    public static T? GetTimerByName<T>(string name) where T : class, ITimer => (T?)Find(name);

    /// <summary>Ends a running timer and forgets it for good.</summary>
    public static bool Kill(string name)
    {
        ITimer? timer = Find(name);
        timer?.Kill(removeFromConfig: true);
        return timer is not null;
    }

    /// <summary>Replaces all running timers by those that the progress keeps.</summary>
    public static void ReloadAllTimers()
    {
        foreach (ITimer timer in Active.ToArray())
        {
            timer.Kill(removeFromConfig: false);
        }
        Reload(UMFields.SERVER_TIMERS, ServerTimer.Load);
        Reload(UMFields.SEGMENT_TIMERS, SegmentTimer.Load);
    }

    private static void Reload(Key<Container> store, Func<string, ITimer?> load)
    {
        if (!UserManager.Instance.IsValueExists(store))
        {
            return;
        }
        Container records = UserManager.Instance.GetValue(store);
        foreach (string name in records.KeysAsList)
        {
            try
            {
                ITimer? timer = load(name);
                if (timer?.Name != name)
                {
                    timer?.Kill(removeFromConfig: false);
                    throw new InvalidDataException("it is empty or has another name");
                }
            }
            catch (Exception error)
            {
                // Left in place, it would keep a new timer of this name from ever being made.
                Log.Warning($"the timer \"{name}\" can't be read and is dropped: {records.ParamsDictionary[name].Serialize(name)} ({error.Message})");
                records.Remove(name);
            }
        }
    }

    private static ITimer? Find(string name) => Active.Find(timer => timer.Name == name);

    private sealed class Registry
    {
        public List<ITimer> Active { get; } = [];
    }
}
