using RAVESDK;

namespace TavinWendle;

/// <summary>
/// The social platform's own services on this machine. Nobody else is there, so whoever asks for others hears of nobody,
/// and without an error; the settings are kept.
/// </summary>
internal sealed class SocialPlatform(SocialAccount account, DeviceNotifications notifications) : IAnswersByName
{
    private const string SettingKey = "SocialPlatform/";

    /// <summary>More pieces than any answer has; those that nobody reads do no harm.</summary>
    private const string NothingToTell = "|||||";

    /// <summary>They hear of changes only, and there are none.</summary>
    private static readonly HashSet<string> s_observers =
    [
        nameof(RaveCallbackManager.ParseRaveConnectControllerCallback), nameof(RaveCallbackManager.ParseRaveConnectFriendsControllerCallback),
        nameof(RaveCallbackManager.ParseRaveUserChangedCallback), nameof(RaveCallbackManager.ParseAppDataKeyStateChange),
        nameof(RaveCallbackManager.ParseRaveMergePolicyCallback), nameof(RaveCallbackManager.ParseQuorvaneCALListener),
    ];

    public object? Answer(string method, object?[] arguments)
    {
        int back = Array.IndexOf(arguments, RaveSocial.moduleName);
        if (back >= 0 && back + 2 < arguments.Length && arguments[back + 1] is string handler)
        {
            if (!s_observers.Contains(handler))
            {
                notifications.SendTo(RaveSocial.moduleName, handler, $"{arguments[back + 2]}{NothingToTell}");
            }
            return null;
        }
        return method switch
        {
            "RaveSocialIsInitialized" => account.isRaveInitialized(),
            "RaveSocialIsLoggedIn" => true,
            "RaveSocialIsLoggedInAsGuest" => account.isCurrentGuest(),
            "RaveSocialIsPersonalized" => account.isCurrentPersonalized(),
            "RaveSocialIsAuthenticated" => account.isCurrentAuthenticated(),
            "RaveSocialIsPluginReady" => false,
            "RaveSocialVolatileRaveId" or "getRaveId" => account.currentRaveId(),
            "RaveUsersManagerCurrent" => Player().Serialize(),
            "RaveUsersManagerGetUserById" when (string?)arguments[0] == account.currentRaveId() => Player().Serialize(),
            "RaveAppDataKeysManagerLastSelectedKey" => account.AppDataKey,
            "RaveSettingsGetSetting" => Preferences.GetText($"{SettingKey}{arguments[0]}"),
            "RaveSettingsSetSetting" => Keep($"{SettingKey}{arguments[0]}", (string?)arguments[1]),
            _ => null,
        };
    }

    private static object? Keep(string key, string? value)
    {
        Preferences.SetText(key, value ?? "");
        return null;
    }

    private RaveUser Player() => new()
    {
        isGuest = account.isCurrentGuest(),
        displayName = account.currentRaveDisplayName(),
        raveId = account.currentRaveId(),
    };
}
