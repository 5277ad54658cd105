/*
 * Reads settings by key from a wrapper class on the device, with one method for each type. The
 * default goes along with the key, so the choice between the stored value and the default is made
 * there and not here.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>Settings that the publisher can change from afar.</summary>
public static class qvnSettings
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnSettingsPlinthWrapper";

    public static bool getBoolean(string key, bool withDefault) => DeviceBridge.Call<bool>(Device, "getBoolean", key, withDefault);

    /// <summary>
    /// Holds values up to 2,147,483,647; a setting that can be larger needs getLong.
    /// </summary>
    public static int getInteger(string key, int withDefault) => DeviceBridge.Call<int>(Device, "getInteger", key, withDefault);

    public static long getLong(string key, long withDefault) => DeviceBridge.Call<long>(Device, "getLong", key, withDefault);

    public static double getDouble(string key, double withDefault) => DeviceBridge.Call<double>(Device, "getDouble", key, withDefault);

    public static string? getString(string key, string? withDefault) => DeviceBridge.Call<string?>(Device, "getString", key, withDefault);
}
