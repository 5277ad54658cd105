using System.Text;
using TavinWendle.Engine;

namespace Tarnwick.Core;

/// <summary>Writes into the engine's own log.</summary>
public sealed class LoggerTransportPlinthConsole : ILoggerTransport
{
    public void Log(object message) => TavinWendle.Engine.Log.Info($"{message}");

    public void LogWarning(object message) => TavinWendle.Engine.Log.Warning($"{message}");

    public void LogError(object message) => TavinWendle.Engine.Log.Error($"{message}");
}

/// <summary>Writes one line for each message, with its level in front of it.</summary>
public abstract class LoggerTransportLines : ILoggerTransport
{
    public void Log(object message) => WriteLine($"{message}");

    public void LogWarning(object message) => WriteLine($"[Warning] {message}");

    public void LogError(object message) => WriteLine($"[Error] {message}");

    protected abstract void WriteLine(string line);
}

public sealed class LoggerTransportSystemConsole : LoggerTransportLines
{
    protected override void WriteLine(string line) => Console.WriteLine(line);
}

/// <summary>Keeps everything in memory.</summary>
public sealed class LoggerTransportStringBuilder : LoggerTransportLines
{
    private readonly StringBuilder m_text = new();

    public string GetLog() => m_text.ToString();

    protected override void WriteLine(string line) => m_text.Append(line).Append('\n');
}

/// <summary>Writes into a file of the data folder, each line at once, so that a crash loses nothing.</summary>
public class LoggerTransportCustomFile : LoggerTransportLines
{
    private StreamWriter? m_sw;

    /// <summary>Writes nothing before <see cref="Init"/>.</summary>
    public LoggerTransportCustomFile()
    {
    }

    public LoggerTransportCustomFile(string fullPath, bool append) => Init(fullPath, append);

    public string FilePath { get; private set; } = "";

    public bool CheckInit => m_sw is not null;

    public void Init(string fullPath, bool append)
    {
        FilePath = fullPath;
        KillStreamWriter(m_sw);
        m_sw = Files.WriteText(fullPath, "", append) ? new StreamWriter(Files.FullPath(fullPath)!, append: true) { AutoFlush = true } : null;
    }

    public static void KillStreamWriter(StreamWriter? streamWriter) => streamWriter?.Dispose();

    protected override void WriteLine(string line) => m_sw?.Write(line + "\n");
}

public sealed class LoggerTransportDefaultFile() : LoggerTransportCustomFile("GameLogs/Plinth.log", append: false);
