using System.Diagnostics;
using System.Runtime.InteropServices;

namespace TavinWendle.Benchmarks;

/// <summary>How long this thread has worked. Waiting for others does not count, where the system can tell.</summary>
internal static partial class ThreadTime
{
    private const int ThreadClock = 3;

    public static double Milliseconds
    {
        get
        {
            if (!OperatingSystem.IsLinux())
            {
                return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            }
            _ = GetTime(ThreadClock, out Time time);
            return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
        }
    }

    [LibraryImport("libc", EntryPoint = "clock_gettime")]
    private static partial int GetTime(int clock, out Time time);

    private readonly record struct Time(nint Seconds, nint Nanoseconds);
}
