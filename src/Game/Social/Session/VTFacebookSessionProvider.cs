namespace TavinWendle;

/// <summary>
/// The player's session: his account on the device, joined with friends or not, and his login at the game's backend. It
/// is remembered, so the next start needs no new login.
/// </summary>
public sealed class VTFacebookSessionProvider
{
    private const string CacheKey = "CachedSessionUser";

    private readonly SocialResponseCacheModule m_cache = new(TimeSpan.FromSeconds(30));

    public static VTFacebookSessionProvider Instance => RunningGame.Single<VTFacebookSessionProvider>();

    public VTSessionUser? CachedSessionUser { get; private set; }

    public bool IsLoggedInRave => RaveController.Instance is { IsInitialized: true, IsGuest: false, IsLoggedIn: true };

    /// <summary>
    /// Finds the player of the last time. One who is known on the device and not yet at the backend logs in there; if
    /// that fails he stays who he is, and the next question to the backend tries again.
    /// </summary>
    public void InitAsync(Action<SessionSocialResponse?> onComplete)
    {
        CachedSessionUser = m_cache.GetCache<VTSessionUser>(CacheKey) ?? new VTSessionUser();
        if (IsLoggedInRave && string.IsNullOrEmpty(CachedSessionUser.BackendToken))
        {
            LoginToBackend(onComplete);
        }
        else
        {
            onComplete(null);
        }
    }

    /// <summary>Logs in on the device, then at the backend.</summary>
    public void LoginAsync(bool isForceFacebookLogin, Action<SessionSocialResponse> onComplete) =>
        RaveController.Instance!.LogIn((result, error) =>
        {
            if (result == RaveCallbackResult.RaveResultSuccessful)
            {
                LoginToBackend(onComplete);
                return;
            }
            bool isCanceled = result == RaveCallbackResult.RaveResultCanceled || error == "cancelled";
            onComplete(new SessionSocialResponse { Code = isCanceled ? SocialCode.Canceled : SocialCode.Error, Error = error });
        }, isForceFacebookLogin);

    /// <summary>The key of the account proves that it is his; the backend answers with a token for all that follows.</summary>
    public void LoginToBackend(Action<SessionSocialResponse> onComplete)
    {
        VTSessionUser user = SetupSessionUserFromRave();
        Dictionary<string, string?> fields = new()
        {
            ["user_id"] = user.UserId,
            ["social_id"] = user.SocialId ?? "",
            ["social_token"] = RaveController.Instance!.CurrentRaveKey,
            ["name"] = user.Name ?? "",
            ["email"] = user.Email ?? "",
            ["social_network"] = "facebook",
            ["platform"] = NetworkUtils.Instance.Settings.ClientPlatform,
        };
        NetworkUtils.Instance.PostToBackend("user/create-or-update", fields, answer =>
        {
            SessionSocialResponse response = new SessionSocialResponse().ParseResult(answer);
            if (response.IsOk && $"{answer.ResultAsJson?["backendToken"]}" is { Length: > 0 } token)
            {
                user.BackendToken = token;
                user.SupportId = $"{answer.ResultAsJson!["supportId"]}";
                Remember(user);
            }
            else if (response.IsOk)
            {
                response.Code = SocialCode.ExceptionError;
                response.Error = "the backend gave no token";
            }
            response.Raw = null;
            onComplete(response);
        }, 10);
    }

    /// <summary>Takes name and id over from the account.</summary>
    public VTSessionUser SetupSessionUserFromRave()
    {
        VTSessionUser user = CachedSessionUser ??= new VTSessionUser();
        if (IsLoggedInRave)
        {
            RaveController account = RaveController.Instance!;
            user.Name = account.CurrentRaveDisplayName ?? user.Name;
            user.UserId = account.CurrentRaveId ?? user.UserId;
            user.SocialId = account.CurrentFacebookId ?? user.SocialId;
            user.Email = account.CurrentRaveEmail ?? user.Email;
        }
        return user;
    }

    /// <summary>After the player has changed his profile.</summary>
    public void RefreshSessionUserCache() => Remember(SetupSessionUserFromRave());

    public LoginChanel GetLoginChanel() => !IsLoggedInRave ? LoginChanel.None
        : string.IsNullOrEmpty(RaveController.Instance!.CurrentFacebookId) ? LoginChanel.Qvn : LoginChanel.Facebook;

    /// <summary>What this installation plays from now on is another game than the one that the account keeps.</summary>
    public void Logout(bool isManual, LoginChanel loginChannel, Action? onComplete)
    {
        SocialNetwork.Instance.LogOut();
        CachedSessionUser = new VTSessionUser();
        m_cache.DeleteCache(CacheKey);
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
        }, isManual);
    }

    private void Remember(VTSessionUser user)
    {
        CachedSessionUser = user;
        m_cache.SetCache(CacheKey, user, TimeSpan.MaxValue);
    }
}
