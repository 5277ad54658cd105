using RAVESDK;

namespace TavinWendle;

/// <summary>
/// The social platform's own services on this machine. Nobody else is there, so whoever asks for others hears of nobody,
/// and what would reach them fails; the settings are kept.
/// </summary>
internal sealed class SocialPlatform(SocialAccount account, DeviceNotifications notifications) : IAnswersByName
{
    private const string SettingKey = "SocialPlatform/";

    /// <summary>More pieces than any answer has; those that nobody reads do no harm.</summary>
    private const string NothingToTell = "|||||";

    private const string NotHere = "not available on this machine";

    /// <summary>There is nobody and nothing that these could reach.</summary>
    private static readonly HashSet<string> s_outOfReach =
    [
        "RaveSocialLoginWith", "RaveSocialConnectTo", "RaveAchievementsManagerUnlockAchievement", "RaveAppDataKeysManagerDeactivateKey",
        "RaveUsersManagerPushUserChanges", "RavePushChangesToCurrentUser", "RaveUsersManagerPushProfilePicture",
        "RaveContactsManagerAddContactsByUsername", "RaveContactsManagerDeleteContact", "RaveGiftsManagerAcceptGiftId",
        "RaveGiftsManagerRejectGiftById", "RaveGiftsManagerGrantGiftRequestById", "RaveGiftsManagerIgnoreGiftRequestById",
        "RaveLeaderboardManagerSubmitScoreByKey", "RaveSharingManagerPostToFacebook", "RaveSharingManagerPostToFacebookWithImage",
        "RaveSharingManagerPostToGooglePlus",
    ];

    /// <summary>These observers hear of changes only, and there are none.</summary>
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
                notifications.SendTo(RaveSocial.moduleName, handler, $"{arguments[back + 2]}{Carry(method, arguments)}");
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

    /// <summary>Does what can be done here, and answers the pieces that tell of it.</summary>
    private string Carry(string method, object?[] arguments)
    {
        switch (method)
        {
            case "RaveSocialLogOut":
                account.logoutCurrentUser();
                return NothingToTell;
            case "RaveAppDataKeysManagerSelectKey":
                account.AppDataKey = (string?)arguments[^1] ?? "";
                return NothingToTell;
            case "RaveAppDataKeysManagerFetchSelected" or "RaveAppDataKeysManagerFetchCurrentState" or "RaveAppDataKeysManagerFetchAvailable":
                return $"|{account.AppDataKey}{NothingToTell}";
            case "RaveGiftsManagerSendGifts" or "RaveGiftsManagerSendGiftsToUsersWithKey" or "RaveGiftsManagerRequestGiftWithKey":
                return $"||{arguments[1]}{NothingToTell}";
            case "RaveSharingManagerShareWith" or "RaveSharingManagerShareWithViaPlugin" or "RaveUsersManagerFetchAccessToken":
                return $"||{NotHere}";
            default:
                return s_outOfReach.Contains(method) ? $"|{NotHere}" : NothingToTell;
        }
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
