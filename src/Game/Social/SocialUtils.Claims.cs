using Config;
using SocialModule;

namespace TavinWendle;

// What friends have sent. It is the player's at once; the backend hears of it as soon as it can.
public static partial class SocialUtils
{
    /// <summary>Answers with the gifts to show. Those that would be too many stay where they are.</summary>
    public static void ClaimGifts(List<GiftItem> gifts, List<MerryBandFriendView> friends, Action<List<GiftItem>, SocialResponse> onComplete)
    {
        string method = $"ClaimGift => giftIds:{Json.Write(gifts.Select(static gift => gift.Id))}";
        void Refuse(SocialResponse response)
        {
            RegisterResponse(method, $"{response}");
            onComplete([], response);
        }
        if (IsFull(gifts, Refuse) || !IsConnected(method, isShowDialog: true, response => onComplete([], response)))
        {
            return;
        }
        List<GiftItem> claimed = Grant(gifts);
        List<GiftItem> others = claimed.FindAll(static gift => !gift.IsCanBack);
        SocialService.Gifts.GiftConsumeAsync(claimed.ConvertAll(static gift => gift.Id), response =>
        {
            if (response.IsOk)
            {
                response.Items.ForEach(static gift => Forget(gift.Id));
            }
            else
            {
                // The gifts are the player's, but nothing will fly to the counters.
                GiftsToPrices(claimed).ForEach(static price =>
                {
                    CurrencyHelper.CountUp(price.Currency, price.Amount, 0);
                    EventDispatcher.Instance.Raise(new UpdateResourceValueCompleteEvent { Currency = price.Currency });
                });
            }
            if (response.IsOk && others.Count < claimed.Count)
            {
                SendGiftsBack(claimed, friends, onComplete);
                return;
            }
            RegisterResponse(method, $"{response}");
            onComplete(others, response);
        });
    }

    /// <summary>Offers to return the kindness. Whatever the player says, the gifts are his.</summary>
    public static void SendGiftsBack(List<GiftItem> gifts, List<MerryBandFriendView> friends, Action<List<GiftItem>, SocialResponse> onComplete)
    {
        void Answer(string method, SocialCode code)
        {
            SocialResponse response = new() { Code = code };
            RegisterResponse($"SendGiftsBack => {method}", $"{response}");
            onComplete(gifts, response);
        }
        List<GiftItem> returnable = gifts.FindAll(static gift => gift.IsCanBack);
        if (returnable.Count == 0)
        {
            Answer("empty recievedGifts", SocialCode.Success);
        }
        else if (!Enum.TryParse(returnable[0].ItemType, out CurrencyType currency))
        {
            Answer("invalid gift", SocialCode.Error);
        }
        else
        {
            List<MerryBandFriendView> givers = [.. returnable
                .Select(gift => friends.Find(friend => friend.Gifts.Exists(other => other.Id == gift.Id))).OfType<MerryBandFriendView>()];
            void End() => Answer("Sent", SocialCode.Success);
            DialogYouGotaLive.CreateAndShow(givers, currency, End, End);
        }
    }

    /// <summary>Gifts of the band's own members come once a day, and no backend knows of them.</summary>
    public static void ClaimFakeGift(List<SocialFriend> friends, List<GiftItem> gifts, Action<SocialResponse>? onComplete)
    {
        if (IsFull(gifts, response => onComplete?.Invoke(response)))
        {
            return;
        }
        GiftsToPrices(gifts).ForEach(static price => CurrencyHelper.AddReward(price.Currency, price.Amount, "claim_fake_gift", isUseFallback: false));
        if (gifts.Count > 0)
        {
            friends.ForEach(friend => AddToCacheSentGifts(friend.SocialId!, gifts[0].ItemType));
        }
        onComplete?.Invoke(new SocialResponse { Code = SocialCode.Success });
    }

    /// <summary>The player has room for it.</summary>
    public static bool IsCanClaimGift(GiftItem gift)
    {
        if (!Enum.TryParse(gift.ItemType, out CurrencyType currency))
        {
            return true;
        }
        if (currency == CurrencyType.Life)
        {
            return LifeController.Instance.MaxLivesCount >= LifeController.Instance.CurrentLivesCount + gift.Amount;
        }
        return !CurrencyHelper.ClampedValues.TryGetValue(currency, out (int Least, int Most) bounds)
            || bounds.Most >= CurrencyHelper.GetResourceAmount(currency) + gift.Amount;
    }

    public static List<Price> GiftsToPrices(List<GiftItem> gifts) =>
        [.. gifts.Where(static gift => Enum.TryParse(gift.ItemType, out CurrencyType _)).Select(static gift => new Price(Enum.Parse<CurrencyType>(gift.ItemType), gift.Amount))];

    /// <summary>Until the backend has confirmed it, nobody gives the player this gift again.</summary>
    public static void AddToCacheConsumeGifts(string giftId) => SocialService.Current!.ProfileCache.SetCacheLifetime(
        UMFields.SOCIAL_CACHE_GIFTS_CONSUME_QUEUE(giftId), DateTime.MaxValue - Clock.UtcNow - TimeSpan.FromDays(1));

    public static List<string> GetFromCacheConsumeGifts()
    {
        List<string> ids = SocialService.Current!.ProfileCache.GetCache<Container>(UMFields.SOCIAL_CACHE_GIFTS_CONSUME_LEVEL)?.KeysAsList ?? [];
        RegisterResponse("GetFromCacheConsumeGifts", Json.Write(ids));
        return ids;
    }

    public static bool ClearFromCacheConsumeGift(string giftId) => UserManager.Instance.Remove(UMFields.SOCIAL_CACHE_GIFTS_CONSUME_QUEUE(giftId));

    /// <summary>The band has all its notes.</summary>
    public static bool IsSocialBoosterReady()
    {
        bool isReady = CurrencyHelper.ClampedValues.TryGetValue(CurrencyType.MerryPoint, out (int Least, int Most) bounds)
            && CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint) >= bounds.Most;
        RegisterResponse("IsSocialBoosterReady", $"isBoosterReady:{isReady}");
        return isReady;
    }

    public static bool IsSocialBoosterUnlocked() => BoostersUtils.IsBoosterUnlockedAtLevel(CurrencyType.BoosterLevelUp);

    /// <summary>Books each gift before anybody else hears of it.</summary>
    private static List<GiftItem> Grant(List<GiftItem> gifts)
    {
        List<string> known = GetFromCacheConsumeGifts();
        List<GiftItem> claimed = [];
        foreach (GiftItem gift in gifts)
        {
            if (gift.IsUsed || known.Contains(gift.Id) || !Enum.TryParse(gift.ItemType, out CurrencyType currency) || !IsCanClaimGift(gift))
            {
                continue;
            }
            // Until new mail has come, the old letter can still be touched.
            gift.IsUsed = true;
            known.Add(gift.Id);
            CurrencyHelper.AddReward(currency, gift.Amount, "claim_gift", isUseFallback: false);
            claimed.Add(gift);
            AddToCacheConsumeGifts(gift.Id);
            RequestsDeliveryService.Current?.AddRequestToQueue(new RequestsDeliveryDef
            {
                RequestType = (int)RequestsDeliveryIds.ClaimGift, RequestData = { [GiftClaimRequestDelivery.GiftId] = gift.Id },
            });
        }
        return claimed;
    }

    private static void Forget(string giftId)
    {
        ClearFromCacheConsumeGift(giftId);
        RequestsDeliveryManager? deliveries = RequestsDeliveryService.Current;
        if (deliveries?.GetRequestsQueue().Find(request => $"{request.RequestData.GetValueOrDefault(GiftClaimRequestDelivery.GiftId)}" == giftId) is { } request)
        {
            deliveries.RemoveRequestFromQueue(request);
        }
    }

    /// <summary>Tells the player, and answers once he has read it.</summary>
    private static bool IsFull(List<GiftItem> gifts, Action<SocialResponse> onRefused)
    {
        (string what, string error) = gifts.Exists(static gift => gift.ItemType == $"{CurrencyType.MerryPoint}") ? ("points", "Merry Points are full") : ("lives", "Lifes are full");
        bool isFull = what == "points" ? IsSocialBoosterReady()
            : gifts.Exists(static gift => gift.ItemType == $"{CurrencyType.Life}") && LifeController.Instance.CurrentLivesCount >= LifeController.Instance.MaxLivesCount;
        if (isFull)
        {
            void Refuse() => onRefused(new SocialResponse { Code = SocialCode.Error, Error = error, SubCode = SocialResponse.Told });
            StandardDialogsFactory.ShowWithTitleMessageAndOk(
                Translate($"dialog.merryBand.{what}.full.title"), Translate($"dialog.merryBand.{what}.full.message"), Refuse, Refuse);
        }
        return isFull;
    }
}
