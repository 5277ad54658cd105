namespace TavinWendle;

// A reward is booked at once and shown afterwards, so nothing is lost if the game ends during the show.
public static partial class CurrencyHelper
{
    /// <summary>Books one reward; the counters stay at the balance before it until they are told that it lands.</summary>
    public static void AddReward(CurrencyType currency, int amount, string analyticsSource, bool isUseFallback)
    {
        if (Bounds(currency) is (_, int most))
        {
            // A balance above its bound takes nothing more.
            amount = Math.Max(0, Math.Min(amount, most - GetResourceAmount(currency)));
        }
        StillToCome.Add(currency, amount);
        AddResource(currency, amount, analyticsSource, isUpdateEvent: true);
        ShowWithout(currency, amount, isUseFallback: isUseFallback);
    }

    /// <summary>So much arrives now, and is counted up.</summary>
    public static void CountUp(CurrencyType currency, int amount, float seconds)
    {
        StillToCome.Land(currency, amount);
        int balance = GetResourceAmount(currency);
        EventDispatcher.Instance.Raise(new UpdateTextResourceWidthAnimationEvent
        {
            type = currency, oldValue = balance - amount, newValue = balance, startDelay = seconds,
        });
    }

    /// <summary>The counters show the balance without what is still on its way to them.</summary>
    public static void ShowWithout(CurrencyType currency, int amount, bool isFromRewardAnimation = false, bool isUseFallback = false)
    {
        EventDispatcher.Instance.Raise(new UpdateResourceValueEvent
        {
            Currency = currency, Total = GetResourceAmount(currency) - amount, IsFromRewardAnimation = isFromRewardAnimation,
        });
        if (isUseFallback || CountedOverMap.Contains(currency))
        {
            EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefForUiEvent { ItemType = currency, RewardValue = amount });
        }
    }

    public static void AddRewardWithDefaultAnimation(List<Price> currentRewards, Action? onCompleteEvent, string analyticsTag) =>
        AddRewardWithDefaultAnimation(0, currentRewards, onCompleteEvent, analyticsTag);

    /// <summary>Books all rewards, sends them to the cloud, and shows them one after the other.</summary>
    public static void AddRewardWithDefaultAnimation(
        float delayBeforeAnimation, List<Price> currentRewards, Action? onCompleteEvent, string analyticsTag)
    {
        foreach (Price reward in currentRewards)
        {
            AddReward(reward.Currency, reward.Amount, analyticsTag, delayBeforeAnimation > 0);
        }
        Social.SyncController.Instance.OnImportantEvent(true);
        if (delayBeforeAnimation <= 0)
        {
            SuccessRewardAnimation(0, currentRewards, onCompleteEvent);
        }
        else
        {
            Tweens.After(delayBeforeAnimation, () => SuccessRewardAnimation(0, currentRewards, onCompleteEvent));
        }
    }

    public static void SuccessRewardAnimation(int currentIndexOfReward, List<Price> currentRewards, Action? onCompleteEvent)
    {
        if (currentIndexOfReward >= currentRewards.Count)
        {
            onCompleteEvent?.Invoke();
            return;
        }
        Price reward = currentRewards[currentIndexOfReward];
        ApplicationController.Instance?.PurchaseService?.UpdateGameInventory(
            reward.Currency, reward.Amount, () => SuccessRewardAnimation(currentIndexOfReward + 1, currentRewards, onCompleteEvent));
    }
}
