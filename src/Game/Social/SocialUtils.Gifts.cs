using Config;
using SocialModule;

namespace TavinWendle;

// Hearts and other gifts for friends, one of a kind a day for each.
public static partial class SocialUtils
{
    private static readonly TimeSpan s_giftPause = TimeSpan.FromHours(24);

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
        List<string> ids = marks.GetCache<Container>(UMFields.SOCIAL_CACHE_GIFTS_SENT_BY_ID($"{currencyType}"))?.KeysAsList ?? [];
        SetRight(ids, $"{currencyType}");
        return ids.FindAll(id => marks.IsCacheValid(UMFields.SOCIAL_CACHE_GIFTS_SENT(id, $"{currencyType}")));
    }

    public static bool IsSocialIdBlockedForSend(CurrencyType currencyType, string socialId) => GetFromCacheSentGifts(currencyType).Contains(socialId);

    /// <summary>One of the band's own has a gift again.</summary>
    public static bool IsFakeGiftIsReady(string fakeSocialId, CurrencyType currencyType) => !IsSocialIdBlockedForSend(currencyType, fakeSocialId);

    /// <summary>
    /// A pause that would last longer began while the clock was far ahead, and is over. Once a day is enough for that: nobody gains by turning his
    /// clock to and fro.
    /// </summary>
    private static void SetRight(List<string> ids, string item)
    {
        DateTime now = Clock.UtcNow;
        List<string> ahead = ids.FindAll(id => SocialService.Current!.ProfileCache.GetCacheLifetime(UMFields.SOCIAL_CACHE_GIFTS_SENT(id, item)) - now > s_giftPause * 2);
        if (ahead.Count > 0 && (now - UserManager.Instance.GetValue(UMFields.SOCIAL_GIFTS_WERE_SET_RIGHT(item), DateTime.MinValue)).Duration() >= s_giftPause)
        {
            ahead.ForEach(id => ClearFromCacheSentGifts(id, item));
            UserManager.Instance.SetValue(UMFields.SOCIAL_GIFTS_WERE_SET_RIGHT(item), now);
        }
    }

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
}
