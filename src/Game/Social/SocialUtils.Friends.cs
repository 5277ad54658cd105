using Config;
using SocialModule;

namespace TavinWendle;

// The player's friends, and what goes out to them.
public static partial class SocialUtils
{
    private static readonly TimeSpan s_giftPause = TimeSpan.FromHours(24);

    /// <summary>Hears of the friends and their gifts whenever anybody has asked for them.</summary>
    public static Action<Dictionary<SocialFriend, List<GiftItem>>>? OnGetFriendsAndGiftsEvent
    {
        get => RunningGame.Single<State>().OnGetFriendsAndGifts;
        set => RunningGame.Single<State>().OnGetFriendsAndGifts = value;
    }

    /// <summary>The friends as the band shows them. The number comes back, so that late answers can be told from new ones.</summary>
    public static void GetFriendsAndGifts(string analytics, Action<List<MerryBandFriendView>, SocialResponse, int> onComplete, int requestId)
    {
        if (IsSimulationMode)
        {
            onComplete(SimulatedFriends.Create(), new SocialResponse { Code = SocialCode.Success }, requestId);
            return;
        }
        GetFriendsAndGifts((friends, response) => onComplete(
            [.. friends.Select(static pair => new MerryBandFriendView(pair.Key, pair.Value, isFake: false))], response, requestId));
    }

    public static void GetFriendsAndGifts(Action<Dictionary<SocialFriend, List<GiftItem>>, SocialResponse> onComplete)
    {
        if (!IsConnected("GetFriendsAndGifts", isShowDialog: false, response => onComplete([], response)))
        {
            return;
        }
        SocialService.Friends.GetFriendsAsync(friends =>
        {
            if (!friends.IsOk)
            {
                RegisterResponse("GetFriendsAndGifts => GetFriendsAsync", $"{friends}");
                onComplete([], friends);
                return;
            }
            SocialService.Gifts.GiftGetAsync(gifts =>
            {
                RegisterResponse(gifts.IsOk ? "GetFriendsAndGifts" : "GetFriendsAndGifts => GiftGetAsync", $"{gifts}");
                Dictionary<SocialFriend, List<GiftItem>> merged = gifts.IsOk ? MergeFriendsAndGifts(friends.Friends, gifts.Items) : [];
                onComplete(merged, gifts);
                if (gifts.IsOk)
                {
                    OnGetFriendsAndGiftsEvent?.Invoke(merged);
                }
            });
        });
    }

    /// <summary>Gifts of strangers are left out.</summary>
    public static Dictionary<SocialFriend, List<GiftItem>> MergeFriendsAndGifts(List<SocialFriend> friends, List<GiftItem> gifts) =>
        friends.ToDictionary(static friend => friend, friend => gifts.FindAll(gift => gift.SocialIdFrom == friend.SocialId));

    public static void InviteAnyFriend(Action<SocialResponse> onComplete)
    {
        if (!IsConnected("InviteAnyFriend", isShowDialog: true, onComplete))
        {
            return;
        }
        if (!IsLoggedInSocial)
        {
            LoginRaveAndSocial("dlg_invite_friend", login =>
            {
                if (login.IsOk && IsLoggedInSocial)
                {
                    InviteAnyFriend(onComplete);
                    return;
                }
                RegisterResponse("InviteAnyFriend", $"{login}");
                onComplete(login);
            });
            return;
        }
        SocialSettingsData settings = GameData.Instanse.SocialSettingsData;
        Dictionary<string, object> invitation = new()
        {
            [FacebookFriendsProvider.Parameters.AppLinkUrl] = settings.FacebookInvitationUrl,
            [FacebookFriendsProvider.Parameters.PreviewImageUrl] = PictureAddress(settings.FacebookInvitationPreviewUrl),
        };
        SocialService.Friends.InviteAsync(invitation, response =>
        {
            RegisterResponse("InviteAnyFriend", $"{response}");
            onComplete(response);
        });
    }

    /// <summary>Where the backend keeps a picture for this version of the game.</summary>
    public static string PictureAddress(string path) =>
        $"{ConfigsCache.Instance.GetConfigData("MainConfig").GetValue("CdnUrl", "")}{path}?version={(ZQVersion.Get ?? new ZQProjectVersionSettings()).CurrentVersion}";

    public static void SendGift(string toId, CurrencyType item, int amount, bool isCanBack, Action<SocialResponse> onComplete) =>
        SendGifts([toId], item, amount, isCanBack, isSimulated: false, onComplete);

    /// <summary>The same gift to several friends at once.</summary>
    public static void SendGiftBack(List<string> toIds, CurrencyType item, int amount, bool isCanBack, Action<SocialResponse> onComplete) =>
        SendGifts(toIds, item, amount, isCanBack, IsSimulationMode, onComplete);

    public static int GetGiftBackDefaultReward(CurrencyType currencyType) => currencyType == CurrencyType.MerryPoint ? 10 : 1;

    /// <summary>For a day this friend gets no other gift of the kind.</summary>
    public static void AddToCacheSentGifts(string toId, string item) =>
        SocialService.Current!.ProfileCache.SetCacheLifetime(UMFields.SOCIAL_CACHE_GIFTS_SENT(toId, item), s_giftPause);

    public static bool ClearFromCacheSentGifts(string toId, string item) => UserManager.Instance.Remove(UMFields.SOCIAL_CACHE_GIFTS_SENT(toId, item));

    public static List<string> GetFromCacheSentGifts(CurrencyType currencyType)
    {
        ISocialResponseCache marks = SocialService.Current!.ProfileCache;
        return marks.GetCache<Container>(UMFields.SOCIAL_CACHE_GIFTS_SENT_BY_ID($"{currencyType}"))?.KeysAsList
            .FindAll(id => marks.IsCacheValid(UMFields.SOCIAL_CACHE_GIFTS_SENT(id, $"{currencyType}"))) ?? [];
    }

    public static bool IsSocialIdBlockedForSend(CurrencyType currencyType, string socialId) => GetFromCacheSentGifts(currencyType).Contains(socialId);

    /// <summary>One of the band's own has a gift again.</summary>
    public static bool IsFakeGiftIsReady(string fakeSocialId, CurrencyType currencyType) => !IsSocialIdBlockedForSend(currencyType, fakeSocialId);

    private static void SendGifts(List<string> toIds, CurrencyType item, int amount, bool isCanBack, bool isSimulated, Action<SocialResponse> onComplete)
    {
        string method = $"SendGift => to:{string.Join(';', toIds)} item:{item} amount:{amount}";
        if (!IsConnected(method, isShowDialog: true, onComplete))
        {
            return;
        }
        if (isSimulated)
        {
            SocialResponse sent = new() { Code = SocialCode.Success };
            RegisterResponse(method, $"{sent}");
            onComplete(sent);
            return;
        }
        Dictionary<string, object> message = new()
        {
            [FacebookSpamProvider.Parameters.PostType] = FacebookSpamProvider.Parameters.AppRequestPostType,
            [FacebookSpamProvider.Parameters.AppRequestMessage] = Translate("facebook.gift.apprequest.message"),
            [FacebookSpamProvider.Parameters.AppRequestDialogTitle] = Translate("facebook.gift.apprequest.dialog.title"),
            [FacebookSpamProvider.Parameters.AppRequestData] = "",
            [FacebookSpamProvider.Parameters.AppRequestToIds] = toIds,
        };
        List<GiftSendRequestItem> gifts = toIds.ConvertAll(id => new GiftSendRequestItem(id, $"{item}", amount, false, 0, isCanBack));
        SocialService.Gifts.GiftSendAsync(gifts, message, response =>
        {
            if (response.IsOk)
            {
                TaskService.Current?.UpdateTask(TaskType.LIFE_SEND_OR_ASK, 1, null);
                toIds.ForEach(id => AddToCacheSentGifts(id, $"{item}"));
            }
            RegisterResponse(method, $"{response}");
            onComplete(response);
        });
    }

    /// <summary>Whoever asks without a connection gets his answer here.</summary>
    private static bool IsConnected(string method, bool isShowDialog, Action<SocialResponse> onFailure) => CheckForInternetConnection(isShowDialog, response =>
    {
        if (!response.IsOk)
        {
            RegisterResponse(method, $"{response}");
            onFailure(response);
        }
    });
}
