/*
 * Reads the player's id from a wrapper class on the device; the methods for logging throw and send
 * nothing.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>Reports of the older kind. Only the player's number is left of them.</summary>
public static class qvnReporting
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnReportingPlinthWrapper";

    public static string? getRaveId() => DeviceBridge.Call<string?>(Device, "getRaveId");

    /// <summary>
    /// Throws, like the other log methods here. Events that have to arrive go through
    /// qvnGameReporting, whose logCustomEvent also takes a dictionary or two lists.
    /// </summary>
    public static void logEvent(string eventName) => throw new NotImplementedException();

    public static void logEventWithParameters(string eventName, IReadOnlyDictionary<string, string?> parameters) => throw new NotImplementedException();

    public static void logEventWithParameters(
        string eventName, IReadOnlyList<string> additionalDetailsKeys, IReadOnlyList<string> additionalDetailsValues) =>
        throw new NotImplementedException();

    public static void logSingleFireEvent(string eventName) => throw new NotImplementedException();
}
