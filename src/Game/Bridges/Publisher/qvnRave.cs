/*
 * Asks the device about the player's account and opens the screens for signing in, the profile and
 * the newsletter. Queries give their answer directly, while the methods that open a screen or
 * start a login return nothing, so a caller must ask again to learn the new state. Many screens
 * come in two forms, one of which also sends an origin. No account data is stored here.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>The player's account on the social platform, and its own screens.</summary>
public static class qvnRave
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnRavePlinthWrapper";

    /// <summary>
    /// Null is a possible answer, as it is for lastRaveId and currentRaveDisplayName, so check
    /// before using the text.
    /// </summary>
    public static string? currentRaveId() => DeviceBridge.Call<string?>(Device, "currentRaveId");

    /// <summary>
    /// The same question as isCurrentAuthenticated, down to the device method, so the two can't be
    /// told apart by their source.
    /// </summary>
    public static bool isAuthenticated() => DeviceBridge.Call<bool>(Device, "isCurrentAuthenticated");

    public static bool isCurrentAuthenticated() => DeviceBridge.Call<bool>(Device, "isCurrentAuthenticated");

    public static bool isCurrentGuest() => DeviceBridge.Call<bool>(Device, "isCurrentGuest");

    public static bool isCurrentPersonalized() => DeviceBridge.Call<bool>(Device, "isCurrentPersonalized");

    public static string? lastRaveId() => DeviceBridge.Call<string?>(Device, "lastRaveId");

    public static bool isLastGuest() => DeviceBridge.Call<bool>(Device, "isLastGuest");

    public static string? currentRaveDisplayName() => DeviceBridge.Call<string?>(Device, "currentRaveDisplayName");

    public static void changeRaveDisplayName(string raveDisplayName) => DeviceBridge.Call(Device, "changeRaveDisplayName", raveDisplayName);

    public static bool isRaveInitialized() => DeviceBridge.Call<bool>(Device, "isRaveInitialized");

    public static void logoutCurrentUser() => DeviceBridge.Call(Device, "logoutCurrentUser");

    public static void presentSignIn() => DeviceBridge.Call(Device, "presentSignIn");

    public static void presentSignInWithOrigin(string origin) => DeviceBridge.Call(Device, "presentSignInWithOrigin", origin);

    public static void presentProfile() => DeviceBridge.Call(Device, "presentProfile");

    public static void presentProfileWithOrigin(string origin) => DeviceBridge.Call(Device, "presentProfileWithOrigin", origin);

    public static void presentNewsletterSignup() => DeviceBridge.Call(Device, "presentNewsletterSignup");

    public static void presentNewsletterSignupWithOrigin(string origin) => DeviceBridge.Call(Device, "presentNewsletterSignupWithOrigin", origin);

    public static void performCrossAppLogin() => DeviceBridge.Call(Device, "performCrossAppLogin");

    /// <summary>
    /// Only starts the request: the key doesn't come back from this call.
    /// </summary>
    public static void fetchCurrentAppDataKey() => DeviceBridge.Call(Device, "fetchCurrentAppDataKey");

    public static void selectRaveAppDataKey(string key) => DeviceBridge.Call(Device, "selectRaveAppDataKey", key);

    /// <summary>
    /// Throws at every call and doesn't return null, unlike the other questions that give a string.
    /// The picture request below throws too.
    /// </summary>
    public static string? currentRaveEmail() => throw new NotImplementedException();

    public static void fetchCurrentRaveProfilePicture() => throw new NotImplementedException();
}
