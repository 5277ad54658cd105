/*
 * Reports what the player gains and spends, and how the offers of coins and boosters end. Each
 * economy sender collects parameters in a dictionary, hands them to the controller with SetParams
 * and then sends the event at once, since the controller keeps them for one event only. For store
 * purchases the number of the order is read from the cache first and deleted after the sending.
 * The offer methods depend on OfferDada, SelectTier and SelectAmount, which must be set before the
 * offer is closed and are reset once it is told.
 */
using static TavinWendle.AnalyticsDetails1;
using static TavinWendle.AnalyticsDetails2;

namespace TavinWendle;

// What the player gets, gives and buys.
public static partial class AnalyticsEvents
{
    /// <summary>
    /// Taken from the enum by nameof, so that comparing it with the text from
    /// GetCurrencyTypeForAnalytics holds.
    /// </summary>
    private const string Boost = nameof(AnalyticsCurrencyType.boost);
    private const string PointsOnlyTag = "dlg_marry_band_level_up_purchased_using_points_only";

    /// <summary>The two coin packs offered last: place among the packs, and coins.</summary>
    public static List<KeyValuePair<int, int>>? OfferDada
    {
        get => Remembered.OfferDada;
        set => Remembered.OfferDada = value;
    }

    /// <summary>Which of the two was chosen; -1 for none of them.</summary>
    public static int SelectTier
    {
        get => Remembered.SelectTier;
        set => Remembered.SelectTier = value;
    }

    /// <summary>How much the row grants that was last bought with coins.</summary>
    public static int SelectAmount
    {
        get => Remembered.SelectAmount;
        set => Remembered.SelectAmount = value;
    }

    /// <summary>A balance has changed, and why. What is sold for money has events of its own.</summary>
    public static void SendUpdateResourceEvent(CurrencyType currency, int amount, string tag)
    {
        // The && binds tighter than the ||: the starter pack is left out for every currency, the
        // shop item for coins only. SendInAppEventForStarterPack and SendInAppEventForCoin tell of
        // those.
        if (tag == "starter_pack" || currency == CurrencyType.Coin && tag == "dlg_shop_item")
        {
            return;
        }
        string kind = GetCurrencyTypeForAnalytics(currency);
        Dictionary<string, string> parameters = ParamsOf(currency);
        if (kind == Boost)
        {
            parameters["free_boost"] = "0";
            if (amount >= 1)
            {
                parameters["coins_used"] = tag is "building" or PointsOnlyTag ? "0" : "1";
            }
        }
        SetParams(parameters);
        string source = tag == PointsOnlyTag && kind == Boost && amount >= 1 ? "dlg_marry_band" : tag;
        // An amount of 0 counts as spent. The cast to long comes before Abs, because Math.Abs
        // throws for int.MinValue.
        SendEconomy(kind, source, amount >= 1, Math.Abs((long)amount));
    }

    public static void SendUpdateBoosterEvent(CurrencyType currency, bool isSpend, string tag)
    {
        Dictionary<string, string> parameters = ParamsOf(currency);
        parameters["free_boost"] = "1";
        if (!isSpend)
        {
            parameters["coins_used"] = "0";
        }
        SetParams(parameters);
        SendEconomy(Boost, tag, !isSpend, 1);
    }

    /// <summary>Something was bought in the store.</summary>
    public static void SendInAppEventForCoin(string productId, Price purchase)
    {
        Dictionary<string, string> parameters = ParamsOf(purchase.Currency);
        AddProduct(parameters, productId, "dlg_shop_item");
        string kind = GetCurrencyTypeForAnalytics(purchase.Currency);
        if (kind == Boost)
        {
            parameters["free_boost"] = "0";
            parameters["coins_used"] = "1";
        }
        SetParams(parameters);
        SendEconomy(kind, "dlg_shop_item", true, purchase.Amount);
        DeleteOrderIdFromCache(productId);
    }

    /// <summary>One event for each thing in the pack. What was told of one stays said for those after it.</summary>
    public static void SendInAppEventForStarterPack(IReadOnlyList<Price> purchases)
    {
        Dictionary<string, string> parameters = [];
        AddProduct(parameters, PurchaseController.StarterPackId, "starter_pack");
        foreach (Price purchase in purchases)
        {
            string kind = GetCurrencyTypeForAnalytics(purchase.Currency);
            if (kind == Boost)
            {
                parameters["free_boost"] = "0";
                parameters["coins_used"] = "0";
            }
            foreach ((string key, string value) in ParamsOf(purchase.Currency))
            {
                parameters[key] = value;
            }
            // The controller forgets the parameters after each event, so the whole table is handed
            // over again for each purchase.
            SetParams(parameters);
            SendEconomy(kind, "starter_pack", true, purchase.Amount);
        }
        DeleteOrderIdFromCache(PurchaseController.StarterPackId);
    }

    /// <summary>The coin shop that was opened for want of coins has closed.</summary>
    public static void SendCoinOfferEvent(bool isBuy)
    {
        if (OfferDada is not { } offer)
        {
            return;
        }
        // Stays null when nothing was bought or SelectTier is outside the list. With the packs (3,
        // 500) and (4, 1200), a purchase and SelectTier 0, the event carries "3" as third detail,
        // "4" as name, level 1 and value 500.
        KeyValuePair<int, int>? chosen = isBuy && SelectTier >= 0 && SelectTier < offer.Count ? offer[SelectTier] : null;
        string larger = offer.Count > 0 ? $"{offer[^1].Key}" : "null";
        Send(Economy, Context_offer, chosen is { } pack ? $"{pack.Key}" : "null", larger, Purse, isBuy ? 1 : 0, chosen?.Value ?? 0);
        OfferDada = null;
        SelectTier = -1;
    }

    public static void SendBoosterOfferEvent(string key, bool isBuy)
    {
        // For a purchase of 3 under the key "saw" the third detail is "saw_3", the name "saw_10"
        // and the value 3; without a purchase they are "null", "saw_10" and 0.
        Send(Economy, Context_offer, isBuy ? $"{key}_{SelectAmount}" : "null", $"{key}_10", Purse, isBuy ? 1 : 0, isBuy ? SelectAmount : 0);
        SelectAmount = 0;
    }

    public static void SendOutOfLivesEvent(string action) => Send(Custom, Event, "out_of_lives_offer", action, Purse);

    public static AnalyticsSets GetSetsForEconomyEvents() => Purse;

    /// <summary>
    /// Boosters are tested first, so only what is neither a booster nor Unknown or Life is divided
    /// into hard, for coins, and soft, for the rest.
    /// </summary>
    public static string GetCurrencyTypeForAnalytics(CurrencyType currency) =>
        currency is CurrencyType.Unknown or CurrencyType.Life || BoostersUtils.IsBooster(currency) ? Boost
        : $"{(currency == CurrencyType.Coin ? AnalyticsCurrencyType.hard : AnalyticsCurrencyType.soft)}";

    /// <summary>
    /// Lower case comes first, since the ordinal replacements look for lower-case text: VazaCrystal
    /// becomes "crystal" and SpecialStone "stone".
    /// </summary>
    public static string GetCurrencyNameForAnalytics(CurrencyType currency) => currency switch
    {
        CurrencyType.Unknown => "moves",
        CurrencyType.InfiniteGameEnergy => "energy",
        _ => $"{currency}".ToLowerInvariant().Replace("special", "", StringComparison.Ordinal).Replace("vaza", "", StringComparison.Ordinal),
    };

    private static void SendEconomy(string kind, string source, bool isCollected, long amount) =>
        AnalyticsController.Instance.Event(Economy, kind, source, isCollected ? "collect" : "spend", Purse, 1, amount);

    private static void AddProduct(Dictionary<string, string> parameters, string productId, string source)
    {
        parameters["itemid"] = productId;
        parameters["bundle_id"] = productId;
        parameters["sourceid"] = source;
        // Stays in the table only until the controller merges it, as empty values aren't sent. The
        // same goes for txnid when the cache has no order.
        parameters["tierid"] = "";
        parameters["txnid"] = LoadOrderIdFromCache(productId);
    }

    private static Dictionary<string, string> ParamsOf(CurrencyType currency)
    {
        Dictionary<string, string> parameters = new() { ["item_name"] = GetCurrencyNameForAnalytics(currency) };
        if (ScenesManager.Instance.CurrentScene == Scenes.Game
            && GameManager.Instance.MissionController.GetFirstMissionByName(MissionName.MovesLimit) is { } limit)
        {
            // Purse has no progression facts, so the moves are added by hand: a limit of 20 with
            // 15 as current value gives "5,20".
            parameters["req_moves"] = $"{limit.InitialTargetValue - limit.CurrentValue},{limit.InitialTargetValue}";
        }
        return parameters;
    }

    private sealed partial class Notes
    {
        public List<KeyValuePair<int, int>>? OfferDada { get; set; }
        public int SelectTier { get; set; }
        public int SelectAmount { get; set; }
    }
}
