namespace TavinWendle;

/// <summary>How the loading of a pack, or the question for its size, ended.</summary>
public sealed class BundleLoadResult
{
    public const long TimeOut = 10000;
    public const long WrongLength = 10001;
    public const long NoLength = 10002;

    /// <summary>Seconds that the question for a size may take.</summary>
    public const int LongestQuestion = 15;

    public bool IsOk { get; set; }

    /// <summary>No connection, or no progress for too long.</summary>
    public bool ConnectionProblemDetected { get; set; }

    /// <summary>The server's status or a code of our own; -1 if there is none.</summary>
    public long Code { get; set; } = -1;

    public string? Message { get; set; }

    public override string ToString() =>
        $"{(IsOk ? "OK" : "FAIL")} - Code: {Code}, Message: {Message}, ConnectionProblemDetected: {ConnectionProblemDetected}";
}
