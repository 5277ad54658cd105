/*
 * Weighs the priority of each log message against the current level and writes those that pass to
 * Log. The manager is shared through RunningGame; it starts at Default with the developer switch
 * on and at Suppress otherwise.
 */
using TavinWendle.Engine;

namespace QVNPlinthExample;

public enum LogLevel { Suppress, Minimal, Default, Verbose }

public enum LoggingPriority { Low, Default, Critical }

/// <summary>Writes to the log as much as its level lets through.</summary>
public sealed class LogManager
{
    private LogManager()
    {
    }

    public LogLevel CurrentLogLevel { get; set; } = TavinWendle.DeveloperSwitch.IsOn ? LogLevel.Default : LogLevel.Suppress;

    public static LogManager GetInstance() => RunningGame.Single<Holder>().Manager;

    public void DebugLogToConsole(string? outputString, LoggingPriority priority)
    {
        if (string.IsNullOrEmpty(outputString) || CurrentLogLevel == LogLevel.Suppress)
        {
            return;
        }
        // At Minimal only Critical passes, at Default also Default, at Verbose Low as well;
        // Suppress has already stopped them all.
        bool isWritten = priority switch
        {
            LoggingPriority.Low => CurrentLogLevel == LogLevel.Verbose,
            LoggingPriority.Default => CurrentLogLevel is LogLevel.Default or LogLevel.Verbose,
            _ => true,
        };
        if (isWritten)
        {
            Log.Info(outputString);
        }
    }

    /// <summary>
    /// Being nested, it may call the private constructor, which keeps other classes from making a
    /// manager of their own.
    /// </summary>
    private sealed class Holder
    {
        public LogManager Manager { get; } = new();
    }
}
