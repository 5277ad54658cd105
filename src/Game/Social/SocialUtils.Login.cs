using QVNSDK;
using SocialModule;

namespace TavinWendle;

// Ways in and out. Screens hear of the outcome by the login messages.
public static partial class SocialUtils
{
    public static bool IsRaveUserExistsButNotConnectedToBackend => RaveController.Instance is { IsGuest: false } && !IsLoggedInRave;

    public static void ProcessRaveLogin(bool automatic, string analytics) =>
        Log.Warning($"SocialUtils: ProcessRaveLogin: {automatic} {analytics}");

    public static LoginChanel GetLoginChanel() => CurrentSessionProvider?.GetLoginChanel() ?? LoginChanel.None;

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

    public static void LoginOnlyRave(string analytics, Action<SessionSocialResponse>? onComplete = null) =>
        Login("LoginOnlyRave", LoginSettings(isForceFacebook: false), analytics, onComplete);

    public static void LoginRaveAndSocial(string analytics, Action<SessionSocialResponse>? onComplete = null) =>
        Login("LoginRaveAndSocial", LoginSettings(isForceFacebook: true), analytics, onComplete);

    /// <summary>A backend that doesn't know the player any more, such as another one than last time, gets his login and the question again.</summary>
    public static void AskAsPlayer(Action<PostToBackendCallback> ask, PostToBackendCallback callback) => ask(answer =>
    {
        if (answer.Code != SocialResponse.NotLoggedIn || !IsLoggedInRave)
        {
            callback(answer);
            return;
        }
        LoginToBackendAgain(isLoggedIn =>
        {
            if (isLoggedIn)
            {
                ask(callback);
            }
            else
            {
                callback(answer);
            }
        });
    });

    public static void LoginToBackendAgain(Action<bool> onComplete) =>
        Session.LoginToBackend(SessionUser!, response => onComplete(response.IsOk), null);

    /// <summary>Every login ends here. Who could not get in is out.</summary>
    public static void OnLoginCallback(SessionSocialResponse response, string analytics, Action onComplete)
    {
        if (response.IsOk)
        {
            if (long.TryParse(SessionUser?.SupportId, out long supportId))
            {
                qvnManager.setUserID(supportId);
            }
            else
            {
                Log.Warning("SocialUtils: OnLoginCallback: Can't set UserId: the backend has given no number");
            }
            AnalyticsEvents.SendLoginEvent();
            EventDispatcher.Instance.Raise(new SocialLogInEvent());
            onComplete();
        }
        else if (response.Code == SocialCode.Canceled)
        {
            EventDispatcher.Instance.Raise(new SocialLogInCancelledEvent());
            onComplete();
        }
        else
        {
            if (response.SubCode == SocialResponse.NotLoggedIn)
            {
                RaveController.Instance!.ForgetUser();
            }
            LogOut(manual: true, GetLoginChanel(), () =>
            {
                EventDispatcher.Instance.Raise(new SocialLogInErrorEvent { Error = response.Error });
                onComplete();
            });
        }
    }

    /// <summary>Opens the player's profile. He may have joined friends there, or logged out.</summary>
    public static void ManageProfile(Action onComplete) => Session.ManagerProfile(() =>
    {
        const string Method = "ManageProfile";
        string? friendsId = RaveController.Instance!.CurrentFacebookId;
        RegisterResponse(Method, $"=> IsLoggedInRave()={IsLoggedInRave},IsLoggedInSocial()={IsLoggedInSocial}, RaveUsersManager.Current.facebookId={friendsId ?? "null"}");
        bool hasJoined = FbTokenHelper.SyncPlinthFbWithNative() is not null || !string.IsNullOrEmpty(friendsId);
        if (!IsLoggedInRave)
        {
            RegisterResponse(Method, "=> !SocialUtils.IsLoggedInRave(), let's logout!");
            ClearServerResponseCaches();
            EventDispatcher.Instance.Raise(new SocialLogOutEvent());
            Social.SyncController.Instance.OnLogout();
            onComplete();
        }
        else if (hasJoined && RaveController.Instance.IsLoggedIn && !IsLoggedInSocial)
        {
            RegisterResponse(Method, "=> Facebook login detected, let's ConnectFacebook!");
            Session.ConnectFacebook(LoginSettings(isForceFacebook: true), response =>
            {
                if (response.IsOk)
                {
                    DialogLoading.CreateAndShow();
                }
                OnLoginCallback(response, "dlg_rave_manage_profile", onComplete);
            });
        }
        else
        {
            Session.SetupSessionUserFromRave();
            Session.RefreshSessionUserCache();
            RegisterResponse(Method, "=> Rave window closed");
            onComplete();
        }
    });

    /// <summary>Whichever way he leaves, the cloud save forgets him.</summary>
    public static void LogOut(bool manual, LoginChanel loginChannel, Action? onComplete)
    {
        if (CurrentSessionProvider is not { IsRaveInitilized: true } session)
        {
            onComplete?.Invoke();
            return;
        }
        session.Logout(manual, loginChannel, () =>
        {
            ClearServerResponseCaches();
            Social.SyncController.Instance.OnLogout();
            onComplete?.Invoke();
        });
    }

    public static void ClearSessionUser() => Session.ClearSessionUser();

    private static Dictionary<string, object> LoginSettings(bool isForceFacebook) => new()
    {
        [FacebookSessionProvider.Parameters.Permissions] = new List<string> { "email", "user_friends" },
        [FacebookSessionProvider.Parameters.IsPublish] = false,
        [FacebookSessionProvider.Parameters.IsForceFacebookLogin] = isForceFacebook,
        [VTFacebookSessionProvider.VTParameters.IsUseRavePanel] = true,
    };

    private static void JoinFriendsAgain()
    {
        SocialNetwork.Instance.LogOut();
        Session.ConnectFacebook(LoginSettings(isForceFacebook: true), response =>
        {
            RegisterResponse("Relogin social", $"{response}");
            OnLoginCallback(response, "dlg_fb_token_expired", static () => { });
        });
    }

    private static void Login(string method, Dictionary<string, object> settings, string analytics, Action<SessionSocialResponse>? onComplete)
    {
        if (!IsInitilized)
        {
            StandardDialogsFactory.ShowError(Translate("dlg.rave.init.error.message"));
            onComplete?.Invoke(new SessionSocialResponse { Code = SocialCode.Error, SubCode = SocialResponse.Told });
            return;
        }
        SocialService.Session!.LoginAsync(settings, response =>
        {
            RegisterResponse(method, $"{response}");
            OnLoginCallback(response, analytics, () => onComplete?.Invoke(response));
        });
    }
}
