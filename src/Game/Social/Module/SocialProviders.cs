using Backend;
using TavinWendle;

namespace SocialModule;

public enum SocialNetworks
{
    Facebook = 0,
    Twitter = 1,
    VK = 2,
    OK = 3,
}

public delegate void RequestFriendsCallback(GetFriendsResponse response);

public delegate void GiftGetCallback(GiftGetResponse response);

public delegate void GiftConsumeCallback(GiftConsumeResponse response);

public delegate void GiftSendCallback(GiftSendResponse response);

public delegate void UserPositionGetCallback(UserPositionGetResponse response);

public delegate void UserPositionSetCallback(UserPositionSetResponse response);

/// <summary>Speaks to one network, or to the game's backend.</summary>
public interface ISocialProvider
{
    SocialNetworks Network { get; }

    SocialManager SocialManager { get; set; }
}

public interface ISessionProvider : ISocialProvider
{
    Action<SessionSocialResponse>? OnLoggedInEvent { get; set; }

    Action? OnInitedEvent { get; set; }

    void LoginAsync(Dictionary<string, object> settings, Action<SessionSocialResponse> onComplete);

    void InitAsync(Dictionary<string, object> settings, Action onComplete);

    void Logout();

    string? UserID { get; }

    string AccessToken { get; }

    bool IsLoggedIn { get; }

    bool IsInitilized { get; }

    void GetSessionUserAsync(Action<SessionUser?, SocialResponse> onComplete);

    SessionUser? CachedSessionUser { get; set; }
}

public interface IFriendsProvider : ISocialProvider
{
    void GetFriendsAsync(RequestFriendsCallback callback);

    void InviteAsync(Dictionary<string, object> settings, Action<SocialResponse> onComplete);
}

public interface IGiftsProvider : ISocialProvider
{
    void GiftConsumeAsync(List<string> giftIds, GiftConsumeCallback callback);

    void GiftGetAsync(GiftGetCallback callback);

    void GiftSendAsync(List<GiftSendRequestItem> items, Dictionary<string, object> postSettings, GiftSendCallback callback);
}

public interface ISpamProvider : ISocialProvider
{
    void PostAsync(Dictionary<string, object> settings, Action<SpamSocialResponse> onComplete);
}

public interface IUserPositionProvider : ISocialProvider
{
    void SetAsync(int world, string levelId, UserPositionSetCallback callback);

    void GetAsync(int world, UserPositionGetCallback callback);
}

public interface IBackendProvider : ISocialProvider
{
    void GiftConsumeRequestAsync(Gift.Consume.RequestData data, Gift.Consume.RequestCallback callback);

    void GiftSendRequestAsync(Gift.Send.RequestData data, Gift.Send.RequestCallback callback);

    void GiftGetRequestAsync(Gift.Get.RequestData data, Gift.Get.RequestCallback callback);

    void UserPositionGetRequestAsync(UserPosition.Get.RequestData data, UserPosition.Get.RequestCallback callback);

    void UserPositionSetRequestAsync(UserPosition.Set.RequestData data, UserPosition.Set.RequestCallback callback);

    void LoginRequestAsync(User.Login.RequestData data, User.Login.RequestCallback callback);

    void ValidateFriendsRequestAsync(User.ValidateFriends.RequestData data, User.ValidateFriends.RequestCallback callback);
}
