using SocialModule;

namespace TavinWendle;

/// <summary>What can be done for a friend.</summary>
public enum FriendState
{
    Invate = 0,
    LifeClaim = 1,
    LifeSend = 2,
    LifeAsk = 3,
    PointClaim = 4,
    PointSend = 5,
    None = 6,
}

/// <summary>Something between the player and this friend may have changed.</summary>
public sealed class FriendViewStateChengeEvent : GameEvent
{
    public string? Id;
}

/// <summary>One friend as the band knows him, with what he has sent.</summary>
public sealed class MerryBandFriendView(SocialFriend friend, List<GiftItem> gifts, bool isFake)
{
    private const int LongestName = 6;
    private const string Life = nameof(CurrencyType.Life);
    private const string Point = nameof(CurrencyType.MerryPoint);

    /// <summary>Not a friend yet: the place for a new one.</summary>
    public MerryBandFriendView(bool isDefaultInviteableFriend) : this(new SocialFriend(), [], isFake: false) => IsInviteable = isDefaultInviteableFriend;

    public SocialFriend Friend { get; } = friend;

    public List<GiftItem> Gifts { get; } = gifts;

    public bool IsInviteable { get; }

    /// <summary>John or Tavin, who play in everybody's band.</summary>
    public bool IsFake { get; } = isFake;

    /// <summary>Only to be looked at.</summary>
    public bool IsButtonFree { get; set; }

    public string GetName() => Friend.Name is not { Length: > LongestName } name ? Friend.Name ?? "" : $"{name[..LongestName]}..";

    public string GetFirstName() => string.IsNullOrEmpty(Friend.Name) ? "" : Friend.FirstName ?? "";

    public string GetId() => Friend.SocialId ?? "";

    public FriendState GetCurrentState(bool isLife)
    {
        if (IsButtonFree)
        {
            return FriendState.None;
        }
        if (IsInviteable)
        {
            return FriendState.Invate;
        }
        if ((IsFake && (isLife || Gifts.Count == 0)) || (!isLife && !SocialUtils.IsSocialBoosterUnlocked()))
        {
            return FriendState.None;
        }
        if (FindGift(isLife ? Life : Point) is { } gift && !SocialUtils.GetFromCacheConsumeGifts().Contains(gift.Id))
        {
            return isLife ? FriendState.LifeClaim : FriendState.PointClaim;
        }
        return SocialUtils.IsSocialIdBlockedForSend(isLife ? CurrencyType.Life : CurrencyType.MerryPoint, GetId()) ? FriendState.None
            : isLife ? FriendState.LifeSend : FriendState.PointSend;
    }

    public void ClaimLife(Action<SocialResponse> onComplete) => Claim(CurrencyType.Life, onComplete);

    public void ClaimPoint(Action<SocialResponse> onComplete) => Claim(CurrencyType.MerryPoint, onComplete);

    public void SendLife(Action<SocialResponse> onComplete) => Send(new Price(CurrencyType.Life, 1), onComplete);

    /// <summary>Playing for a friend is good for the player's own band too.</summary>
    public void SendPoint(Action<SocialResponse> onComplete)
    {
        Price points = new(CurrencyType.MerryPoint, GameData.Instanse.MerryBandPointGift);
        Send(points, response =>
        {
            onComplete(response);
            if (response.IsOk && SocialUtils.IsCanClaimGift(new GiftItem { ItemType = Point, Amount = points.Amount }))
            {
                CurrencyHelper.AddRewardWithDefaultAnimation([points], null, "dlg_sent_points");
            }
        });
    }

    private GiftItem? FindGift(string type) => Gifts.Find(gift => gift.ItemType == type);

    private void Claim(CurrencyType currency, Action<SocialResponse> onComplete)
    {
        List<GiftItem> gifts = FindGift($"{currency}") is { } gift ? [gift] : [];
        if (IsFake)
        {
            SocialUtils.ClaimFakeGift([Friend], gifts, response => EndClaim(gifts, response, onComplete));
        }
        else
        {
            SocialUtils.ClaimGifts(gifts, [this], (claimed, response) =>
            {
                if (response.IsOk)
                {
                    AnalyticsEvents.SendSocialInteractionEvent(AnalyticsDetails3.Claim, new Price(currency, gifts.Sum(static one => one.Amount)));
                }
                EndClaim(claimed, response, onComplete);
                if (!response.IsOk)
                {
                    SocialUtils.ShowDefaultResponseErrorDialog(response);
                }
            });
        }
        Announce();
    }

    private void EndClaim(List<GiftItem> claimed, SocialResponse response, Action<SocialResponse> onComplete)
    {
        onComplete(response);
        Announce();
        if (response.IsOk)
        {
            CurrencyHelper.SuccessRewardAnimation(0, SocialUtils.GiftsToPrices(claimed), null);
        }
    }

    private void Send(Price gift, Action<SocialResponse> onComplete)
    {
        SocialUtils.SendGift(GetId(), gift.Currency, gift.Amount, isCanBack: true, response =>
        {
            if (response.IsOk)
            {
                AnalyticsEvents.SendSocialInteractionEvent(AnalyticsDetails3.Send, gift);
            }
            onComplete(response);
            Announce();
            if (!response.IsOk)
            {
                SocialUtils.ShowDefaultResponseErrorDialog(response);
            }
        });
        Announce();
    }

    private void Announce() => EventDispatcher.Instance.Raise(new FriendViewStateChengeEvent { Id = Friend.SocialId });
}
