namespace TavinWendle;

/// <summary>The table of boosters. Its order is the order in which the board tries them.</summary>
public static partial class BoostersUtils
{
    private static readonly BoosterSettings[] s_rows =
    [
        Row<BoosterLevelUpLogicBehaviour>(CurrencyType.BoosterLevelUp, "InventoryLevelUpEpic", "boosterlevelup", "boosterlevelup", "boosterlevelup", OpeningLevels.GrowingDrops),
        // The first letter of the crystal's shop title is the Cyrillic one.
        Row<CrystalLogicBehaviour>(CurrencyType.VazaCrystal, "InventoryCrystalEpic", "crystal", "\u0441rystal", "crystal", OpeningLevels.Crystal),
        Row<LightingLogicBehaviour>(CurrencyType.VazaSaw, "InventorySawEpic", "saw", "lightning", "lighthing", OpeningLevels.Lightning),
        Row<JohnLogicBehaviour>(CurrencyType.VazaJohn, "InventoryJohnEpic", "john", "john", "john", OpeningLevels.John),
        Row<BoosterClonePieceLogicBehaviour>(CurrencyType.BoosterClonePiece, "InventoryBoosterClonePiece", "boosterclonepiece", "boosterclonepiece", "boosterclonepiece", OpeningLevels.Mirror),
    ];

    public static IReadOnlyDictionary<CurrencyType, BoosterSettings> Settings { get; } =
        s_rows.ToDictionary(static row => row.CurrencyType);

    /// <summary>New behaviours for one board.</summary>
    public static List<IBoosterBehaviour> GetBoostersBehaviours()
    {
        List<IBoosterBehaviour> behaviours = [];
        foreach (BoosterSettings row in s_rows)
        {
            if (row.BoosterBehaviourType is { } type)
            {
                behaviours.Add((IBoosterBehaviour)Activator.CreateInstance(type)!);
            }
        }
        return behaviours;
    }

    public static BoosterSettings? GetSettings(CurrencyType currencyType)
    {
        if (Settings.TryGetValue(currencyType, out BoosterSettings? settings))
        {
            return settings;
        }
        Log.Warning($"No booster settings registered in BoostersUtils for: {currencyType}");
        return null;
    }

    public static bool IsBooster(PieceType pieceType) => Piece.IsPieceIsBooster(pieceType);

    public static bool IsBooster(CurrencyType currencyType) => Settings.ContainsKey(currencyType);

    public static bool IsBooster(ShopType shopType) => IsBooster(CurrencyHelper.ShopTypeToCurrency(shopType));

    /// <summary>All boosters that the player owns.</summary>
    public static int GetBoosterCountAll() => s_rows.Sum(static row => CurrencyHelper.GetResourceAmount(row.CurrencyType));

    public static List<BoosterSettings> GetBoostersSettingsForGameboardInventory() => [.. s_rows];

    public static List<CurrencyType> GetBoostersForGameboardInventory() => [.. s_rows.Select(static row => row.CurrencyType)];

    private static BoosterSettings Row<T>(
        CurrencyType currency, string inventoryItem, string item, string shop, string analytics, int unlockAtLevel)
        where T : IBoosterBehaviour => new()
        {
            CurrencyType = currency,
            PathToInventoryItemPrefab = $"Gameboard/{inventoryItem}",
            IsUsedInMainShop = true,
            TitleForMainShop = $"dialog.shop.item.pgot{item}.title.2",
            TitleForShopPacks = $"dialog.shop.{shop}.title",
            TitleForShopCoinPack = "dialog.shop.coinPack.booster.message",
            NameDialogByTypeForAnalytics = $"dialog_shop_{analytics}",
            BoosterBehaviourType = typeof(T),
            UnlockAtLevel = unlockAtLevel,
            UnlockAtWorld = 1,
        };
}
