/*
 * Answers for the player's session out of the access token that SocialNetwork holds. InitAsync
 * brings the network up and must come first; LoginAsync then judges the token without asking the
 * network, and GetSessionUserAsync does ask it, keeping the user in CachedSessionUser and in the
 * manager's cache. SocialManager must be set before a user is fetched, since the cache belongs to
 * it.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using QVNSDK;
using TavinWendle;

namespace SocialModule;

/// <summary>
/// The player in the network of friends. He signs in there on the device; this only looks whether he has, and who he is.
/// </summary>
public class FacebookSessionProvider : ISessionProvider
{
    public const string CacheKey = "CachedSessionUser";

    private const string AdvertsPolicy = "THIRDPARTYTARGETEDADVERTISING";

    public abstract class Parameters
    {
        public const string AppId = "appid";
        public const string Cookie = "cookie";
        public const string Logging = "logging";
        public const string Status = "status";
        public const string Xfbml = "xfbml";
        public const string FrictionLessRequest = "frictionlessrequest";
        public const string AuthResponse = "authresponse";
        public const string IsPublish = "ispublish";
        public const string Permissions = "permissions";
        public const string IsForceFacebookLogin = "isforcefacebooklogin";
    }

    public SocialNetworks Network => SocialNetworks.Facebook;

    public SocialManager SocialManager { get; set; } = null!;

    /// <summary>Called after whoever has asked for the login.</summary>
    public Action<SessionSocialResponse>? OnLoggedInEvent { get; set; }

    public Action? OnInitedEvent { get; set; }

    public SessionUser? CachedSessionUser { get; set; }

    /// <summary>
    /// Null without a token, whereas AccessToken gives an empty text then. Both read the token as
    /// it is and don't run the sync that IsLoggedIn runs.
    /// </summary>
    public virtual string? UserID => SocialNetwork.Instance.CurrentAccessToken?.UserId;

    /// <summary>
    /// More than a look at a field: each read runs the token sync, and a token that comes out of it
    /// counts as a login.
    /// </summary>
    public virtual bool IsLoggedIn => FbTokenHelper.SyncPlinthFbWithNative() is not null;

    public virtual bool IsInitilized => SocialNetwork.Instance.IsInitialized;

    public virtual string AccessToken => SocialNetwork.Instance.CurrentAccessToken?.TokenString ?? "";

    public virtual void InitAsync(Dictionary<string, object> settings, Action onComplete)
    {
        // A flag that isn't given is on. A missing app id becomes an empty text, but a missing
        // auth response stays null.
        SocialNetworkSettings network = new(
            $"{settings.GetValueOrDefault(Parameters.AppId)}",
            Flag(settings, Parameters.Cookie, true),
            Flag(settings, Parameters.Logging, true),
            Flag(settings, Parameters.Status, true),
            Flag(settings, Parameters.Xfbml, true),
            Flag(settings, Parameters.FrictionLessRequest, true),
            settings.GetValueOrDefault(Parameters.AuthResponse)?.ToString());
        SocialNetwork.Instance.Init(network, OnHidePlinth, () =>
        {
            // Settled before onComplete, so that whoever goes on from there finds the limit on
            // data use already set for a player who hasn't accepted the policy.
            if (!qvnManager.didAcceptPolicyControl(AdvertsPolicy))
            {
                qvnManager.setLimitEventAndDataUsage(true);
            }
            // Whoever asked for the initialisation comes first, the general listeners after him.
            onComplete();
            OnInitedEvent?.Invoke();
        });
    }

    /// <summary>Whoever must be among friends and isn't hears of it; to anybody else it makes no difference.</summary>
    public virtual void LoginAsync(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete)
    {
        bool isForced = Flag(settings, Parameters.IsForceFacebookLogin, false);
        bool hasToken = FbTokenHelper.SyncPlinthFbWithNative() is not null;
        // Thrown before either callback has run, so a caller who asks for publishing gets the
        // exception and no response.
        if (Flag(settings, Parameters.IsPublish, false))
        {
            throw new NotImplementedException("nobody can let the game write in his name");
        }
        // AuthError needs both: a forced login and no token. Forced with a token, or not forced at
        // all, is a Success, so Success alone doesn't prove that there is a token. The answer
        // comes before LoginAsync returns.
        SessionSocialResponse response = new() { Code = hasToken || !isForced ? SocialCode.Success : SocialCode.AuthError };
        onComplete(response);
        OnLoggedInEvent?.Invoke(response);
    }

    public virtual void Logout() => SocialNetwork.Instance.LogOut();

    /// <summary>Asks the network who the player is.</summary>
    public virtual void GetSessionUserAsync(Action<SessionUser?, SocialResponse> onComplete)
    {
        FbTokenHelper.SyncPlinthFbWithNative();
        SocialNetwork.Instance.Get("me?fields=picture,name,first_name,email", result =>
        {
            SocialResponse response = new();
            SessionUser? user = null;
            try
            {
                // If the network reports a failure, user stays null and CachedSessionUser keeps
                // what it had.
                if (response.ParseResult(result).IsOk)
                {
                    user = new SessionUser().ConvertFromFacebook(JsonNode.Parse(result.RawResult!)!);
                    // Set before the refresh, because RefreshSessionUserCache takes the user from
                    // this property.
                    CachedSessionUser = user;
                    RefreshSessionUserCache();
                }
            }
            catch (Exception error) when (error is JsonException or InvalidOperationException or NullReferenceException or ArgumentNullException)
            {
                // An unreadable reply turns the response into a failure, and the user is dropped,
                // so that the two agree.
                response.ParseResult(error);
                user = null;
            }
            // Outside the try, so that an exception from the callback isn't taken for a bad reply
            // and the callback isn't called twice.
            onComplete(user, response);
        });
    }

    /// <summary>The next start finds him again.</summary>
    public virtual void RefreshSessionUserCache() => SocialManager.Cache.SetCache<object>(CacheKey, CachedSessionUser!);

    /// <summary>
    /// The default holds only for a missing key. "true" and 1 give true, 0 gives false, and a key
    /// with null gives false even where the default is true; a text such as "yes" throws.
    /// </summary>
    protected static bool Flag(Dictionary<string, object> settings, string name, bool otherwise) =>
        settings.TryGetValue(name, out object? value) ? Convert.ToBoolean(value, CultureInfo.InvariantCulture) : otherwise;

    /// <summary>The network covers the game for a moment. It goes on all the same.</summary>
    protected virtual void OnHidePlinth(bool isShown)
    {
    }
}
