/*
 * Stands between the game and the providers: a controller is found by its type in SocialManager
 * and passes calls on to the active provider of its container. The friends and gifts controllers
 * also keep good answers in the manager's cache and look there first; the others pass everything
 * through. Providers use controllers too, as when gifts are sent through the spam and the backend
 * controller. A controller must be added to the manager before use, since that sets SocialManager.
 */
using Backend;
using TavinWendle;

namespace SocialModule;

public interface ISocialController
{
    /// <summary>
    /// Through this the manager reaches the providers, to give them itself and to switch their
    /// network.
    /// </summary>
    ISocialProviderContainer ProviderContainer { get; }

    SocialManager SocialManager { get; set; }
}

/// <summary>
/// A controller has the provider's interface as well, so code that needs a session can take either.
/// </summary>
public interface ISessionController : ISocialController, ISessionProvider;

public interface IFriendsController : ISocialController, IFriendsProvider
{
    /// <summary>False if nobody has asked for them a short time ago.</summary>
    bool GetFriendsFromCache(out List<SocialFriend>? friends);
}

public interface IGiftsController : ISocialController, IGiftsProvider;

public interface ISpamController : ISocialController, ISpamProvider;

public interface IUserPositionController : ISocialController, IUserPositionProvider;

public interface IBackendController : ISocialController, IBackendProvider;

/// <summary>What the game asks. It passes each question on to the provider that is active.</summary>
public abstract class SocialController<T>(SocialProviderContainer<T> providers) : ISocialController where T : class, ISocialProvider
{
    public ISocialProviderContainer ProviderContainer => providers;

    public SocialManager SocialManager { get; set; } = null!;

    public SocialNetworks Network => Active.Network;

    /// <summary>
    /// Looked up anew at each use, so a change of network holds from the next call on. An empty
    /// container gives null here, and the call fails.
    /// </summary>
    protected T Active => providers.ActiveProvider!;
}

public sealed class FriendsController(SocialProviderContainer<IFriendsProvider> providers) : SocialController<IFriendsProvider>(providers), IFriendsController
{
    public const string CacheKey = "GetFriendsAsync";

    private static readonly TimeSpan s_lifetime = TimeSpan.FromMinutes(1);

    public void GetFriendsAsync(RequestFriendsCallback callback)
    {
        // A kept answer is handed over before GetFriendsAsync returns; otherwise the callback
        // waits for the provider. Callers must cope with both.
        if (SocialManager.Cache.GetCache<GetFriendsResponse>(CacheKey) is { } known)
        {
            callback(known);
            return;
        }
        Active.GetFriendsAsync(response =>
        {
            // A failure isn't kept, so the next call asks again. A success without friends is kept
            // like any other, for one minute.
            if (response.IsOk)
            {
                SocialManager.Cache.SetCache(CacheKey, response, s_lifetime);
            }
            callback(response);
        });
    }

    public bool GetFriendsFromCache(out List<SocialFriend>? friends)
    {
        // Asks nobody. An empty list still gives true: it means that the player is known to have
        // no friends here.
        friends = SocialManager.Cache.GetCache<GetFriendsResponse>(CacheKey)?.Friends;
        return friends is not null;
    }

    public void InviteAsync(Dictionary<string, object> settings, Action<SocialResponse> onComplete) => Active.InviteAsync(settings, onComplete);
}

public sealed class GiftsController(SocialProviderContainer<IGiftsProvider> providers) : SocialController<IGiftsProvider>(providers), IGiftsController
{
    public const string CacheKey = "GiftGetAsync";

    /// <summary>
    /// Below zero, so that the end lies in the past whether it is counted from now or from the time
    /// of storing.
    /// </summary>
    private static readonly TimeSpan s_longAgo = TimeSpan.FromSeconds(-60);

    public void GiftGetAsync(GiftGetCallback callback)
    {
        if (SocialManager.Cache.GetCache<GiftGetResponse>(CacheKey) is { } known)
        {
            Log.Warning("-- get from cache: GiftGetAsync");
            callback(known);
            return;
        }
        Active.GiftGetAsync(response =>
        {
            if (response.IsOk)
            {
                // No lifetime is given here, unlike for friends; the cache's own rule applies
                // until GiftConsumeAsync ends it.
                SocialManager.Cache.SetCache(CacheKey, response);
            }
            callback(response);
        });
    }

    /// <summary>Whoever asks for gifts next hears of those that are left.</summary>
    public void GiftConsumeAsync(List<string> giftIds, GiftConsumeCallback callback)
    {
        // Done before the request and whatever comes of it: even if consuming fails, the kept list
        // is given up and the next GiftGetAsync asks the provider.
        SocialManager.Cache.SetCacheLifetime(CacheKey, s_longAgo);
        Active.GiftConsumeAsync(giftIds, callback);
    }

    /// <summary>
    /// The cache is left alone, for it holds the gifts that wait for the player, not those he gives
    /// away.
    /// </summary>
    public void GiftSendAsync(List<GiftSendRequestItem> items, Dictionary<string, object> postSettings, GiftSendCallback callback) =>
        Active.GiftSendAsync(items, postSettings, callback);
}

public sealed class SpamController(SocialProviderContainer<ISpamProvider> providers) : SocialController<ISpamProvider>(providers), ISpamController
{
    public void PostAsync(Dictionary<string, object> settings, Action<SpamSocialResponse> onComplete) => Active.PostAsync(settings, onComplete);
}

/// <summary>
/// Nothing is kept here, so each question about a world goes to the provider.
/// </summary>
public sealed class UserPositionController(SocialProviderContainer<IUserPositionProvider> providers)
    : SocialController<IUserPositionProvider>(providers), IUserPositionController
{
    public void SetAsync(int world, string levelId, UserPositionSetCallback callback) => Active.SetAsync(world, levelId, callback);

    public void GetAsync(int world, UserPositionGetCallback callback) => Active.GetAsync(world, callback);
}

/// <summary>
/// The way to the backend for the other providers: GiftProvider sends its gift requests through it,
/// and FacebookFriendsProvider has its friends checked.
/// </summary>
public sealed class BackendController(SocialProviderContainer<IBackendProvider> providers) : SocialController<IBackendProvider>(providers), IBackendController
{
    public void GiftConsumeRequestAsync(Gift.Consume.RequestData data, Gift.Consume.RequestCallback callback) => Active.GiftConsumeRequestAsync(data, callback);

    public void GiftSendRequestAsync(Gift.Send.RequestData data, Gift.Send.RequestCallback callback) => Active.GiftSendRequestAsync(data, callback);

    public void GiftGetRequestAsync(Gift.Get.RequestData data, Gift.Get.RequestCallback callback) => Active.GiftGetRequestAsync(data, callback);

    public void UserPositionGetRequestAsync(UserPosition.Get.RequestData data, UserPosition.Get.RequestCallback callback) =>
        Active.UserPositionGetRequestAsync(data, callback);

    public void UserPositionSetRequestAsync(UserPosition.Set.RequestData data, UserPosition.Set.RequestCallback callback) =>
        Active.UserPositionSetRequestAsync(data, callback);

    public void LoginRequestAsync(User.Login.RequestData data, User.Login.RequestCallback callback) => Active.LoginRequestAsync(data, callback);

    public void ValidateFriendsRequestAsync(User.ValidateFriends.RequestData data, User.ValidateFriends.RequestCallback callback) =>
        Active.ValidateFriendsRequestAsync(data, callback);
}
