namespace TavinWendle;

/// <summary>How the loading of a pack, or the question for its size, ended.</summary>
public sealed class BundleLoadResult
{
    public bool IsOk { get; set; }

    /// <summary>No connection, or no progress for too long.</summary>
    public bool ConnectionProblemDetected { get; set; }

    /// <summary>The server's status or a code of our own; -1 if there is none.</summary>
    public long Code { get; set; } = -1;

    public string? Message { get; set; }

    public override string ToString() =>
        $"{(IsOk ? "OK" : "FAIL")} - Code: {Code}, Message: {Message}, ConnectionProblemDetected: {ConnectionProblemDetected}";
}
