using QVNSDK;

namespace TavinWendle;

// Ways in and out. Screens hear of the outcome by the login messages.
public static partial class SocialUtils
{
    public static bool IsRaveUserExistsButNotConnectedToBackend => RaveController.Instance is { IsGuest: false } && !IsLoggedInRave;

    public static void ProcessRaveLogin(bool automatic, string analytics) =>
        Log.Warning($"SocialUtils: ProcessRaveLogin: {automatic} {analytics}");

    public static LoginChanel GetLoginChanel() => !IsLoggedInRave ? LoginChanel.None
        : string.IsNullOrEmpty(RaveController.Instance!.CurrentFacebookId) ? LoginChanel.Qvn : LoginChanel.Facebook;

    /// <summary>Whether the device has a network; the player is told if not.</summary>
    public static bool CheckForInternetConnection(bool isShowDialog)
    {
        bool isConnected = NetworkUtils.Instance.CheckInternetConnection();
        if (!isConnected && isShowDialog)
        {
            StandardDialogsFactory.ShowNoInternetError();
        }
        return isConnected;
    }

    public static void ConnectSocialButtonClick(bool isForceFacebook, string analytics)
    {
        if (isForceFacebook && !IsLoggedInSocial)
        {
            LoginRaveAndSocial(analytics);
        }
        else if (!isForceFacebook && !IsLoggedInRave)
        {
            LoginOnlyRave(analytics);
        }
    }

    public static void LoginOnlyRave(string analytics, Action? onComplete = null) =>
        RaveController.Instance!.LogIn((result, error) => OnLoginCallback(result, error, onComplete), isForceFacebook: false);

    public static void LoginRaveAndSocial(string analytics, Action? onComplete = null) =>
        RaveController.Instance!.LogIn((result, error) => OnLoginCallback(result, error, onComplete), isForceFacebook: true);

    /// <summary>Opens the player's profile. He may have logged out there.</summary>
    public static void ManageProfile(Action onComplete)
    {
        LoginChanel channel = GetLoginChanel();
        RaveController.Instance!.ManageProfile(() =>
        {
            if (IsLoggedInRave)
            {
                onComplete();
                return;
            }
            LogOut(manual: false, channel, () =>
            {
                EventDispatcher.Instance.Raise(new SocialLogOutEvent());
                Social.SyncController.Instance.OnLogout();
                onComplete();
            });
        });
    }

    public static void LogOut(bool manual, LoginChanel loginChannel, Action? onComplete)
    {
        SocialNetwork.Instance.LogOut();
        if (RaveController.Instance is not { } account)
        {
            onComplete?.Invoke();
            return;
        }
        account.LogOut(_ =>
        {
            UserManagerInitializer.ReplaceInstallIdWithNewOne();
            AnalyticsEvents.SendLogoutEvent(loginChannel);
            onComplete?.Invoke();
        }, manual);
    }

    private static void OnLoginCallback(RaveCallbackResult result, string? error, Action? onComplete)
    {
        if (result == RaveCallbackResult.RaveResultSuccessful)
        {
            if (long.TryParse(SessionUser?.SupportId, out long supportId))
            {
                qvnManager.setUserID(supportId);
            }
            AnalyticsEvents.SendLoginEvent();
            EventDispatcher.Instance.Raise(new SocialLogInEvent());
            onComplete?.Invoke();
        }
        else if (result == RaveCallbackResult.RaveResultCanceled || error == "cancelled")
        {
            EventDispatcher.Instance.Raise(new SocialLogInCancelledEvent());
            onComplete?.Invoke();
        }
        else
        {
            LogOut(manual: true, GetLoginChanel(), () =>
            {
                EventDispatcher.Instance.Raise(new SocialLogInErrorEvent { Error = error });
                onComplete?.Invoke();
            });
        }
    }
}
