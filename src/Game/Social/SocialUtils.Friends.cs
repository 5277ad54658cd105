using SocialModule;

namespace TavinWendle;

// The player's friends, and those whom he would like to have.
public static partial class SocialUtils
{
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
