using TavinWendle;

namespace RAVESDK;

/// <summary>Calls of the social platform on the device.</summary>
internal static class RaveDevice
{
    private const string Statics = "com.quorvanegames.qvnplinthandroid.CustomRaveSocialStatics";

    public static void Call(string method, params object?[] arguments) => DeviceBridge.Call(Statics, method, arguments);

    public static string? Ask(string method, params object?[] arguments) => DeviceBridge.Call<string?>(Statics, method, arguments);

    public static bool IsTrue(string method, params object?[] arguments) => DeviceBridge.Call<bool>(Statics, method, arguments);

    /// <summary>Where the answer goes: the object, its operation, and the id under which the callback waits from now on.</summary>
    public static object?[] Back(string handler, Delegate? callback) => [RaveSocial.moduleName, handler, RaveCallbackManager.SetCallback(callback)];

    /// <summary>Most operations that hear answers are named after the callback.</summary>
    public static object?[] Back<T>(T? callback) where T : Delegate => Back(RaveCallbackManager.PARSE_FUNC_PREFIX + typeof(T).Name, callback);
}
