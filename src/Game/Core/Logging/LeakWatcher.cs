using System.Runtime.CompilerServices;
using System.Text;

namespace TavinWendle;

/// <summary>How many objects of one class were made, and how many of them are gone.</summary>
public sealed class LeakWatcherEntry
{
    public int Ctors { get; set; }
    public int Dtors { get; set; }
}

/// <summary>Counts objects that report their making and their end, to find those that are never let go.</summary>
public sealed class LeakWatcher
{
    private const int CountsWidth = 15;
    private const int LineWidth = 60;
    private const string Line = "----------------------------------------\n";

    private readonly Dictionary<Type, LeakWatcherEntry> m_data = [];
    private readonly ConditionalWeakTable<object, Ending> m_endings = [];
    private readonly Lock m_guard = new();

    public static LeakWatcher Instance => RunningGame.Single<LeakWatcher>();

    /// <summary>Objects that live long call this while they are made. Their end is noticed by itself.</summary>
    public static T Watch<T>(T obj) where T : class
    {
        LeakWatcher watcher = Instance;
        watcher.Ctor(obj);
        watcher.m_endings.Add(obj, new Ending(watcher, obj));
        return obj;
    }

    public void Ctor(object obj) => Count(obj, static entry => entry.Ctors++);

    /// <summary>Finalisers call it from a thread of their own.</summary>
    public void Dtor(object obj) => Count(obj, static entry => entry.Dtors++);

    /// <summary>The table. Without those that are all gone, if these are skipped.</summary>
    public string DataAsString(bool skipZeroDelta)
    {
        lock (m_guard)
        {
            int globalCtors = m_data.Values.Sum(static entry => entry.Ctors);
            int globalDtors = m_data.Values.Sum(static entry => entry.Dtors);
            IEnumerable<string> lines = m_data.Where(entry => !skipZeroDelta || entry.Value.Ctors > entry.Value.Dtors).Select(Describe);
            return new StringBuilder(Line).Append("      GAME OBJECTS MEMORY STATS         \n").Append(Line)
                .AppendJoin("", lines.Order(StringComparer.Ordinal)).Append(Line)
                .Append($"CTORS: {globalCtors}, DTORS: {globalDtors}, DELTA: {globalCtors - globalDtors}\n").ToString();
        }
    }

    private static string Describe(KeyValuePair<Type, LeakWatcherEntry> entry)
    {
        int delta = entry.Value.Ctors - entry.Value.Dtors;
        string text = $"{delta} ({entry.Value.Ctors}/{entry.Value.Dtors})".PadRight(CountsWidth) + entry.Key.Name;
        return delta > 0 ? text.PadRight(LineWidth) + " [ WARNING ]\n" : text + "\n";
    }

    private void Count(object obj, Action<LeakWatcherEntry> count)
    {
        lock (m_guard)
        {
            if (!m_data.TryGetValue(obj.GetType(), out LeakWatcherEntry? entry))
            {
                m_data[obj.GetType()] = entry = new LeakWatcherEntry();
            }
            count(entry);
        }
    }

    /// <summary>Goes when nobody holds the object any more. It knows the watcher, because the thread that calls it belongs to no game.</summary>
    private sealed class Ending(LeakWatcher watcher, object obj)
    {
        ~Ending() => watcher.Dtor(obj);
    }
}

/// <summary>Prints the table when a developer lets go of the D key; with Shift only what is still there.</summary>
public sealed class LeakWatcherPrinter : Component
{
    private bool m_wasDown;

    protected override void OnFrame()
    {
        bool isDown = Input.IsDown('d');
        if (m_wasDown && !isDown)
        {
            Log.Info(LeakWatcher.Instance.DataAsString(Input.IsDown(KeyCode.LeftShift)));
        }
        m_wasDown = isDown;
    }
}
