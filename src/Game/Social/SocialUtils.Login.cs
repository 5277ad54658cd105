using QVNSDK;

namespace TavinWendle;

// Ways in and out. Screens hear of the outcome by the login messages.
public static partial class SocialUtils
{
    public static bool IsRaveUserExistsButNotConnectedToBackend => RaveController.Instance is { IsGuest: false } && !IsLoggedInRave;

    public static void ProcessRaveLogin(bool automatic, string analytics) =>
        Log.Warning($"SocialUtils: ProcessRaveLogin: {automatic} {analytics}");

    public static LoginChanel GetLoginChanel() => Session.GetLoginChanel();

    /// <summary>Whether the device has a network; the player is told if not, and an answer says that he was.</summary>
    public static bool CheckForInternetConnection(bool isShowDialog, Action<SocialResponse>? onCheckComplete = null)
    {
        bool isConnected = NetworkUtils.Instance.CheckInternetConnection();
        if (!isConnected && isShowDialog)
        {
            StandardDialogsFactory.ShowNoInternetError();
        }
        onCheckComplete?.Invoke(new SocialResponse
        {
            Code = isConnected ? SocialCode.Success : SocialCode.ConnectionError,
            Error = isConnected ? "" : "No internet connection",
            SubCode = isShowDialog ? SocialResponse.Told : -1,
        });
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

    public static void LoginOnlyRave(string analytics, Action<SessionSocialResponse>? onComplete = null) => Login(false, onComplete);

    public static void LoginRaveAndSocial(string analytics, Action<SessionSocialResponse>? onComplete = null) => Login(true, onComplete);

    /// <summary>Opens the player's profile. He may have logged out there.</summary>
    public static void ManageProfile(Action onComplete)
    {
        LoginChanel channel = GetLoginChanel();
        RaveController.Instance!.ManageProfile(() =>
        {
            if (IsLoggedInRave)
            {
                Session.RefreshSessionUserCache();
                onComplete();
                return;
            }
            LogOut(manual: false, channel, () =>
            {
                EventDispatcher.Instance.Raise(new SocialLogOutEvent());
                onComplete();
            });
        });
    }

    /// <summary>Whichever way he leaves, the cloud save forgets him.</summary>
    public static void LogOut(bool manual, LoginChanel loginChannel, Action? onComplete) => Session.Logout(manual, loginChannel, () =>
    {
        ClearServerResponseCaches();
        Social.SyncController.Instance.OnLogout();
        onComplete?.Invoke();
    });

    private static void JoinFriendsAgain()
    {
        SocialNetwork.Instance.LogOut();
        LoginRaveAndSocial("dlg_fb_token_expired");
    }

    private static void Login(bool isForceFacebook, Action<SessionSocialResponse>? onComplete) =>
        Session.LoginAsync(isForceFacebook, response => OnLoginCallback(response, () => onComplete?.Invoke(response)));

    private static void OnLoginCallback(SessionSocialResponse response, Action? onComplete)
    {
        if (response.IsOk)
        {
            if (long.TryParse(SessionUser?.SupportId, out long supportId))
            {
                qvnManager.setUserID(supportId);
            }
            AnalyticsEvents.SendLoginEvent();
            EventDispatcher.Instance.Raise(new SocialLogInEvent());
            onComplete?.Invoke();
        }
        else if (response.Code == SocialCode.Canceled)
        {
            EventDispatcher.Instance.Raise(new SocialLogInCancelledEvent());
            onComplete?.Invoke();
        }
        else
        {
            LogOut(manual: true, GetLoginChanel(), () =>
            {
                EventDispatcher.Instance.Raise(new SocialLogInErrorEvent { Error = response.Error });
                onComplete?.Invoke();
            });
        }
    }
}
