using System.Globalization;

namespace TavinWendle;

/// <summary>Copies the engine's log into files that can be sent to us. The last two runs are kept.</summary>
public sealed class LogForwarder
{
    private const string Folder = "GameLogs";
    private const string Pattern = "Plinth_*.log";
    private const int LogsCount = 2;

    /// <summary>What fails in each frame would fill the disk in an evening, and its first lines tell enough.</summary>
    private const int MostCharacters = 8_000_000;

    private readonly string m_path;
    private int m_length;

    public LogForwarder()
    {
        m_path = $"{Folder}/Plinth_{Clock.LocalNow.ToString("yyyy-MM-dd_HH-mm-ss", CultureInfo.InvariantCulture)}.log";
        Try(() =>
        {
            IReadOnlyList<string> old = Files.Names(Folder, Pattern);
            foreach (string name in old.Take(old.Count - (LogsCount - 1)))
            {
                Files.Delete($"{Folder}/{name}");
            }
            Files.WriteText(m_path, "");
        });
        Log.Written += Write;
    }

    public static LogForwarder Instance => RunningGame.Single<LogForwarder>();

    /// <summary>The names of the kept logs, the newest last.</summary>
    public static IReadOnlyList<string> GetLogFiles() => [.. Files.Names(Folder, Pattern).Select(name => $"{Folder}/{name}")];

    /// <summary>The files can be sent at any time: each line is written and closed at once.</summary>
    public void CloseStream()
    {
    }

    /// <summary>Stops writing.</summary>
    public void Destroy()
    {
        Log.Written -= Write;
        RunningGame.ForgetSingle<LogForwarder>();
    }

    private void Write(LogEntry entry)
    {
        if (m_length > MostCharacters)
        {
            return;
        }
        string line = $"[{entry.Type}] {entry.Text}\n{(entry.Level == LogLevel.Info ? "" : $"{entry.Origin}\n")}";
        m_length += line.Length;
        if (m_length > MostCharacters)
        {
            line += "This log is full: nothing more is written until the game starts again.\n";
        }
        Try(() => Files.WriteText(m_path, line, append: true));
    }

    private static void Try(Action write)
    {
        try
        {
            write();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // A full or closed disk must stop neither the game nor whoever has something to say.
        }
    }
}
