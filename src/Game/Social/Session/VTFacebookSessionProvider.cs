using SocialModule;

namespace TavinWendle;

/// <summary>
/// The player's session: his account on the device, joined with friends or not, and his login at the game's backend. It
/// is remembered, so the next start needs no new login.
/// </summary>
public partial class VTFacebookSessionProvider : FacebookSessionProvider
{
    private bool m_isCalledInit;

    // Until the player of the last time is back at the backend, nobody knows yet who plays.
    private bool m_isComingBack;

    public abstract class VTParameters : Parameters
    {
        public const string IsUseRavePanel = "isuseravepanel";
    }

    public override string? UserID => Player?.UserId;

    /// <summary>The player is among friends, which takes an account.</summary>
    public override bool IsLoggedIn => IsLoggedInRave && base.IsLoggedIn;

    public override bool IsInitilized => base.IsInitilized && IsRaveInitilized && m_isCalledInit && !m_isComingBack;

    public virtual bool IsLoggedInRave => RaveController.Instance is { IsInitialized: true, IsGuest: false, IsLoggedIn: true };

    public virtual bool IsRaveInitilized => RaveController.Instance is { IsInitialized: true };

    private VTSessionUser? Player => CachedSessionUser as VTSessionUser;

    /// <summary>
    /// Finds the player of the last time. It does so once the account is there; before, it only wakes the network of friends.
    /// </summary>
    public override void InitAsync(Dictionary<string, object> settings, Action onComplete)
    {
        if (m_isCalledInit)
        {
            return;
        }
        CachedSessionUser = SocialManager.Cache.GetCache<VTSessionUser>(CacheKey) ?? CreateDefaultSessionUser();
        if (!SocialNetwork.Instance.IsInitialized)
        {
            base.InitAsync(settings, static () => { });
        }
        if (!IsRaveInitilized)
        {
            Log.Info("[VTFacebookSessionProvider]: init blocked by rave (not initilized)");
            onComplete();
            return;
        }
        m_isCalledInit = true;
        if (!string.IsNullOrEmpty(Player!.BackendToken) || !IsLoggedInRave)
        {
            onComplete();
            return;
        }
        m_isComingBack = true;
        if (IsLoggedIn)
        {
            GetSessionUserAsync((_, _) => ComeBack(onComplete));
        }
        else
        {
            ComeBack(onComplete);
        }
    }

    public override void GetSessionUserAsync(Action<SessionUser?, SocialResponse> onComplete)
    {
        VTSessionUser? known = Player;
        base.GetSessionUserAsync((friend, response) =>
        {
            if (friend is null)
            {
                SetupSessionUserFromRave();
                onComplete(known, response);
                return;
            }
            CachedSessionUser = new VTSessionUser
            {
                FirstName = friend.FirstName, Name = friend.Name, PhotoUrl = friend.PhotoUrl, SocialId = friend.SocialId, Email = friend.Email,
                BackendToken = known?.BackendToken, UserId = known?.UserId ?? "", SupportId = known?.SupportId,
            };
            SetupSessionUserFromRave();
            RefreshSessionUserCache();
            onComplete(CachedSessionUser, response);
        });
    }

    /// <summary>The player stays known for good: one who was forgotten could not play on without a network.</summary>
    public override void RefreshSessionUserCache() => SocialManager.Cache.SetCache<object>(CacheKey, CachedSessionUser!, TimeSpan.MaxValue);

    /// <summary>Takes name and id over from the account.</summary>
    public virtual VTSessionUser? SetupSessionUserFromRave()
    {
        if (!IsLoggedInRave)
        {
            return Player;
        }
        VTSessionUser user = Player ?? CreateDefaultSessionUser();
        CachedSessionUser = user;
        RaveController account = RaveController.Instance!;
        user.Name = OneOf(account.CurrentRaveDisplayName, user.Name);
        user.UserId = OneOf(account.CurrentRaveId, user.UserId)!;
        user.Email = OneOf(account.CurrentRaveEmail, user.Email);
        return user;
    }

    /// <summary>Nobody in particular, on this machine.</summary>
    public VTSessionUser CreateDefaultSessionUser() => new() { UserId = QVNSDK.qvnUtils.qvnUDID() };

    public VTSessionUser ClearSessionUser()
    {
        VTSessionUser user = CreateDefaultSessionUser();
        CachedSessionUser = user;
        return user;
    }

    /// <summary>What this installation plays from now on is another game than the one that the account keeps.</summary>
    public virtual void Logout(bool isManual, LoginChanel loginChannel, Action? onComplete)
    {
        Logout();
        SocialManager.Cache.DeleteCache(CacheKey);
        RaveController.Instance!.LogOut(_ =>
        {
            UserManagerInitializer.ReplaceInstallIdWithNewOne();
            ClearSessionUser();
            AnalyticsEvents.SendLogoutEvent(loginChannel);
            onComplete?.Invoke();
        }, isManual);
    }

    /// <summary>Opens the player's profile. He may log out there.</summary>
    public virtual void ManagerProfile(Action onComplete)
    {
        LoginChanel channel = GetLoginChanel();
        RaveController.Instance!.ManageProfile(() =>
        {
            if (IsLoggedInRave)
            {
                onComplete();
            }
            else
            {
                Logout(isManual: false, channel, onComplete);
            }
        });
    }

    public virtual LoginChanel GetLoginChanel() => !IsLoggedInRave ? LoginChanel.None
        : string.IsNullOrEmpty(RaveController.Instance!.CurrentFacebookId) ? LoginChanel.Qvn : LoginChanel.Facebook;

    private static string? OneOf(string? better, string? other) => string.IsNullOrEmpty(better) ? other : better;

    /// <summary>A backend that can't be reached gives no reason. Then he stays who he is, and the next question to it tries again.</summary>
    private void ComeBack(Action onComplete) => LoginToBackend(SetupSessionUserFromRave()!, response =>
    {
        m_isComingBack = false;
        if (!response.IsOk && string.IsNullOrEmpty(response.Error))
        {
            onComplete();
        }
        else
        {
            SocialUtils.OnLoginCallback(response, "autologin", onComplete);
        }
    }, null);
}
