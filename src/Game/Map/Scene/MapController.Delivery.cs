namespace TavinWendle;

/// <summary>Told when the rewards have arrived, or that there was nothing to see.</summary>
public delegate void ResourcesDeliveryCallback(bool skipped);

// What a level has paid is booked already; here it is seen to arrive.
public sealed partial class MapController
{
    private const float BetweenFlightsToObjects = 1.5f;
    private const float BetweenFlightsToCounters = 0.4f;

    private static readonly (CurrencyType Currency, string Tag)[] s_counters =
    [
        (CurrencyType.Coin, "CoinUI"),
        (CurrencyType.SpecialStone, "StoneUI"),
        (CurrencyType.InfiniteGameEnergy, "InfiniteGameEnergyUI"),
    ];

    /// <summary>Everything on the map that wants something.</summary>
    public static List<IResourceEndPosition> GetIResourceTargetObjects() =>
    [
        .. Scene.FindAll<BubbleTargetsFull>(),
        .. Scene.FindAll<SpecialBuildingController>().Where(static monument => monument.GetResourceEndGameObject().Exists()),
    ];

    /// <summary>The counter of a currency in the top panel.</summary>
    public static IResourceEndPosition? GetIResourceEndPositionUiBuCurrency(CurrencyType currency)
    {
        string tag = Array.Find(s_counters, counter => counter.Currency == currency).Tag;
        IResourceEndPosition? counter = Scene.FindTagged(tag)?.GetComponent<IResourceEndPosition>();
        Log.Check(counter is not null, "ResourcesDelivery - resourceI = null, iD = " + tag);
        return counter;
    }

    /// <summary>What nobody on the map wants flies to its counter, if it has one.</summary>
    public static bool AddToListMissingItems(List<Price> rewards, ref List<IResourceEndPosition> targets, ref List<CurrencyType> hudCurrencies)
    {
        bool isAnyAdded = false;
        foreach ((CurrencyType currency, _) in s_counters)
        {
            if (rewards.Exists(reward => reward.Currency == currency)
                && !targets.Exists(target => target.IsCurrencyExist(currency))
                && GetIResourceEndPositionUiBuCurrency(currency) is { } counter)
            {
                targets.Add(counter);
                hudCurrencies.Add(currency);
                isAnyAdded = true;
            }
        }
        return isAnyAdded;
    }

    /// <summary>Counters and bubbles show what was there before the reward, so that they can rise when it lands.</summary>
    public void CorrectUiTargetSendEvent(ReturnToMapDef? customDef = null)
    {
        if ((customDef ?? GetReturnToMapDef()) is not { Rewards: { Count: > 0 } rewards } def)
        {
            return;
        }
        EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefEvent { MapDef = def });
        List<IResourceEndPosition> targets = GetIResourceTargetObjects();
        List<CurrencyType> counters = [];
        AddToListMissingItems(rewards, ref targets, ref counters);
        foreach (CurrencyType currency in counters)
        {
            EventDispatcher.Instance.Raise(new UpdateAccordanceWithMapDefForUiEvent
            {
                ItemType = currency, RewardValue = rewards.Find(reward => reward.Currency == currency).Amount,
            });
        }
    }

    /// <summary>Sends each reward on its way. The callback comes exactly once.</summary>
    public void ResourcesDelivery(ReturnToMapDef data, ResourcesDeliveryCallback? onComplete)
    {
        LevelDef level = new(data.LevelId!, data.Stage);
        bool hasFlown = data.Rewards is { Count: > 0 } && ScheduleFlights(data.Rewards, level, onComplete);
        EventDispatcher.Instance.Raise(new ResourcesDeliveryStartedEvent { Rewards = data.Rewards, LevelDef = level });
        if (!hasFlown)
        {
            onComplete?.Invoke(true);
        }
        if (data.Rewards?.Exists(static reward => reward.Currency == CurrencyType.InfiniteGameEnergy) == true)
        {
            SpecialEventsLevelsSelector.RemoveLevelFromCache(level);
        }
    }

    /// <summary>Answers whether anything flies.</summary>
    private bool ScheduleFlights(List<Price> rewards, LevelDef level, ResourcesDeliveryCallback? onComplete)
    {
        List<IResourceEndPosition> targets = GetIResourceTargetObjects();
        List<CurrencyType> counters = [];
        AddToListMissingItems(rewards, ref targets, ref counters);
        // What nobody asks for yet goes to the first who will need it.
        targets.AddRange(Scene.FindAll<MapObjectTarget>().OrderBy(static wish => LevelsController.Instance.GetLevelById(wish.HideBeforeLevel)?.LevelNumber));
        bool isWantedOnMap = rewards.Exists(reward => !counters.Contains(reward.Currency) && targets.Exists(target => target.IsCurrencyExist(reward.Currency)));
        if (targets.Count == 0 || GetLevelButton(level.Id)?.Host is not { } pin)
        {
            return false;
        }
        int toObjects = 0;
        int toCounters = 0;
        float last = 0;
        foreach (Price reward in rewards)
        {
            if (targets.Find(target => target.IsCurrencyExist(reward.Currency))?.GetResourceEndGameObject() is not { } end)
            {
                continue;
            }
            bool isToCounter = counters.Contains(reward.Currency);
            float start = last = BetweenFlightsToObjects * toObjects + BetweenFlightsToCounters * toCounters;
            if (isToCounter)
            {
                ResourcesDeliveryCallback? callback = isWantedOnMap || toCounters > 0 ? null : onComplete;
                toCounters++;
                StillToCome.Add(reward.Currency, reward.Amount);
                Tweens.After(start, () => StartFlyResourceObjectToUi(pin, end, [reward], callback));
            }
            else
            {
                toObjects++;
                Tweens.After(start, () => StartFlyResourceToObject(pin.Position, end.Position, [reward], null));
            }
        }
        if (toObjects + toCounters == 0)
        {
            return false;
        }
        EndDelivery(last, rewards, level, isWantedOnMap ? onComplete : null, toCounters > 0);
        return true;
    }

    private void EndDelivery(float lastStart, List<Price> rewards, LevelDef level, ResourcesDeliveryCallback? onComplete, bool isInputLocked)
    {
        const float UntilSplash = 0.5f;
        const float UntilEnd = 1.5f;
        if (rewards.Exists(static reward => reward.Currency == CurrencyType.SpecialWater))
        {
            Tweens.After(lastStart + UntilSplash, static () => EventDispatcher.Instance.Raise(new CreateWaterSplashEvent()));
        }
        Tweens.After(lastStart + UntilEnd, () =>
        {
            if (onComplete is not null)
            {
                onComplete(false);
            }
            else if (isInputLocked)
            {
                Locks.GiveBack();
            }
            EventDispatcher.Instance.Raise(new ResourcesDeliveryLastItemLandedEvent { Rewards = rewards, LevelDef = level });
            if (PiggyService.Current is { } piggy && piggy.LevelIsContains(level.Id))
            {
                piggy.CreateDialog();
            }
        });
    }
}
