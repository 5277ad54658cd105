namespace Tarnwick.Core;

/// <summary>Somewhere to write messages.</summary>
public interface ILoggerTransport
{
    void Log(object message);
    void LogError(object message);
    void LogWarning(object message);
}

/// <summary>
/// Keeps the list of transports. What is logged here is written nowhere; whatever a person should find
/// goes to the engine's own log.
/// </summary>
public static class Logger
{
    private static Loggers State => TavinWendle.Engine.RunningGame.Single<Loggers>();

    public static bool IsEnabled
    {
        get => State.IsEnabled;
        set => State.IsEnabled = value;
    }

    public static IReadOnlyList<ILoggerTransport> Transports => State.Transports;

    public static void Log(object? message)
    {
    }

    public static void LogWarning(object? message)
    {
    }

    public static void LogError(object? message)
    {
    }

    public static void LogFormat(string format, params ReadOnlySpan<object?> args)
    {
    }

    public static void LogWarningFormat(string format, params ReadOnlySpan<object?> args)
    {
    }

    public static void LogErrorFormat(string format, params ReadOnlySpan<object?> args)
    {
    }

    public static void Assert(bool condition, string message)
    {
    }

    public static void AddTransport(ILoggerTransport transport) => State.Transports.Add(transport);

    public static void RemoveTransport(ILoggerTransport transport) => State.Transports.Remove(transport);

    public static void RemoveAllTransports() => State.Transports.Clear();

    /// <summary>Whether a transport of exactly this class is in the list.</summary>
    public static bool IsLoggerWithTypeAdded(Type type) => State.Transports.Exists(transport => transport.GetType() == type);

    private sealed class Loggers
    {
        public bool IsEnabled { get; set; } = true;
        public List<ILoggerTransport> Transports { get; } = [];
    }
}
