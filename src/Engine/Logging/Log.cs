namespace TavinWendle.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>One line of the log: what was said, how bad it is and where it comes from.</summary>
public sealed record LogEntry(LogLevel Level, string Text, string Origin)
{
    /// <summary>Code names something that the content doesn't have. Players go on without it; a test fails.</summary>
    public bool IsMissing { get; init; }

    /// <summary>What the level is called in files and on the screen.</summary>
    public string Type => Level == LogLevel.Info ? "Log" : $"{Level}";

    public override string ToString() => Origin.Length == 0 ? $"{Level}: {Text}" : $"{Level}: {Text} ({Origin})";
}

/// <summary>The engine's own log. Whoever wants to keep or show the entries listens to <see cref="Written"/>.</summary>
public static class Log
{
    public static event Action<LogEntry> Written
    {
        add => RunningGame.Current.LogBook.Listeners.Add(value);
        remove => RunningGame.Current.LogBook.Listeners.Remove(value);
    }

    public static void Info(string text, string origin = "") => Write(LogLevel.Info, text, origin);

    public static void Warning(string text, string origin = "") => Write(LogLevel.Warning, text, origin);

    public static void Error(string text, string origin = "") => Write(LogLevel.Error, text, origin);

    /// <summary>Writes an error if something does not hold that always should.</summary>
    public static void Check(bool condition, string text)
    {
        if (!condition)
        {
            Error(text);
        }
    }

    /// <summary>Writes the entry unless the same text was written before.</summary>
    public static void Once(LogLevel level, string text, string origin = "")
    {
        if (RunningGame.Current.LogBook.IsNew(text))
        {
            Write(level, text, origin);
        }
    }

    /// <summary>Warns, once, of something that code names and the content doesn't have.</summary>
    public static void Missing(string text)
    {
        if (RunningGame.Current.LogBook.IsNew(text))
        {
            RunningGame.Current.LogBook.Write(new LogEntry(LogLevel.Warning, text, "") { IsMissing = true });
        }
    }

    /// <summary>An error that the engine caught when it called the game.</summary>
    internal static void Failure(Exception error, object? who, string operation)
    {
        string place = who switch
        {
            Component component => $"{component.GetType().Name}.{operation} on {component.Host.Path}",
            SceneObject thing => $"{operation} on {thing.Path}",
            null => operation,
            _ => $"{who.GetType().Name}.{operation}",
        };
        Write(LogLevel.Error, error.ToString(), place);
    }

    private static void Write(LogLevel level, string text, string origin) =>
        RunningGame.Current.LogBook.Write(new LogEntry(level, text, origin));
}

/// <summary>The listeners and the memory of one running game's log.</summary>
internal sealed class LogBook
{
    private readonly HashSet<string> m_said = [];
    private bool m_isTelling;

    public List<Action<LogEntry>> Listeners { get; } = [];

    public bool IsNew(string text) => m_said.Add(text);

    public void Write(LogEntry entry)
    {
        // A listener that logs or fails while it hears an entry must not start an endless echo.
        if (m_isTelling)
        {
            return;
        }
        m_isTelling = true;
        try
        {
            foreach (Action<LogEntry> listener in Listeners.ToArray())
            {
                try
                {
                    listener(entry);
                }
                catch (Exception)
                {
                    // Logging this failure would come back here.
                }
            }
        }
        finally
        {
            m_isTelling = false;
        }
    }
}
