namespace TavinWendle;

// How shops are opened.
public partial class DialogShop
{
    private const string Folder = "Dialogs/Shop/";

    private static bool IsEventWorld => LevelsController.Instance.CurrentWorldName == nameof(Scenes.Infinite);

    /// <summary>Answers no shop if this is no moment for one, or if the store can't sell now.</summary>
    public static DialogShop? CreateAndShow(
        ShopType type, bool isMapLoad = false, List<PurchaseData>? customOffer = null, string? customTitle = null, object? inititalDialogParams = null)
    {
        if (type == ShopType.None || IsBusy() || type is ShopType.All or ShopType.Coin && !IsStoreReady())
        {
            return null;
        }
        DialogShop shop = CreateCanvasAndCreateDialog(Folder + TemplateOf(type), inititalDialogParams).Find<DialogShop>()!;
        shop.DialogType = type;
        // Whether a few more moves would help can only be seen on the field.
        shop.IgnoreShadow = type is ShopType.OutOfCells or ShopType.OutOfMoves or ShopType.BombDetonation;
        shop.IgnoreTapBeside = type is ShopType.OutOfMoves or ShopType.OutOfCells or ShopType.BombDetonation;
        shop.IsMapLoad = isMapLoad;
        shop.CustomOffer = customOffer;
        shop.CustomTitle = customTitle;
        if (type is ShopType.All or ShopType.Coin)
        {
            PurchaseService.Instance.ForgetWanted();
        }
        AnalyticsEvents.SendDialogShowed(GetNameDialogByTypeForAnalytics(type).ToLowerInvariant());
        return shop;
    }

    /// <summary>Opens the shop of that kind. Who can't afford its smallest offer gets the coin shop, and comes back afterwards.</summary>
    public static void CreateAndShowAndCheckCoin(ShopType type, CurrencyType currency, bool isMapLoad)
    {
        if (OfferCoinsFor(type, currency, isMapLoad))
        {
            return;
        }
        DialogShopWantGroup.Type = ShopType.All;
        CreateAndShow(type, isMapLoad);
    }

    /// <summary>False if the player can afford the smallest offer.</summary>
    private static bool OfferCoinsFor(ShopType type, CurrencyType currency, bool isMapLoad)
    {
        List<PurchaseData> offers = currency == CurrencyType.Life ? LifeOffers : GameData.Instanse.GetPackProductByType(currency);
        int missing = offers.Count == 0 ? 0 : offers[0].Price.Amount - CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        if (missing <= 0)
        {
            return false;
        }
        DialogShopWantGroup.Type = type;
        CreateAndShow(ShopType.Coin, isMapLoad)?.SetNeededCoins(missing).SetNeededData(offers[0]);
        PurchaseService.Instance.Want(() => DialogShopItem.Ask(offers[0]));
        return true;
    }

    public static string GetNameDialogByTypeForAnalytics(ShopType type) => type switch
    {
        ShopType.All => "dialog_shop",
        ShopType.Coin => "dialog_shop_coin",
        ShopType.Life => "dialog_shop_life",
        ShopType.OutOfCells => "dialog_shop_out_of_cells",
        ShopType.OutOfMoves => "dialog_shop_out_of_moves",
        ShopType.CrystalForTutorial => "dialog_shop_crystal_tutorial",
        ShopType.BombDetonation => "dialog_shop_bomb_detonation",
        ShopType.GameBoardUpSell => "dialog_shop_gameboard_upsell",
        ShopType.MerryBandPoint => "dialog_shop_merry_band_point",
        ShopType.Fantom => "dialog_shop_fantom",
        _ => SettingsOf(type)?.NameDialogByTypeForAnalytics ?? "",
    };

    internal static BoosterSettings? SettingsOf(ShopType type) =>
        BoostersUtils.IsBooster(type) ? BoostersUtils.GetSettings(CurrencyHelper.ShopTypeToCurrency(type)) : null;

    private static List<PurchaseData> LifeOffers => GameData.Instanse.Offers.FirstOrDefault()?.Purchases ?? [];

    private static bool IsBusy() => ScenesManager.Instance.CurrentScene == Scenes.Game
        && (InputController.Instance.Levitation || GameManager.Instance.MissionController.Status == MissionStatus.Success);

    private static bool IsStoreReady()
    {
        if (!NetworkUtils.Instance.CheckInternetConnection(showErrorDialogAutomatically: true))
        {
            return false;
        }
        if (PurchaseController.sharedInstance is { IsBillingInitializeSucceeded: true })
        {
            return true;
        }
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            Translate("inapps.android.store.not.initialized.error.title"), Translate("inapps.android.store.not.initialized.error.message"));
        return false;
    }

    private static string TemplateOf(ShopType type) => type switch
    {
        ShopType.All => "DialogShop",
        ShopType.Coin => "DialogShopCoins",
        ShopType.Life => "DialogShopLife",
        ShopType.OutOfCells => IsEventWorld ? "DialogShopOutOfCellsInfiniteGame" : "DialogShopOutOfCells",
        ShopType.OutOfMoves => IsEventWorld ? "DialogShopOutOfMovesInfiniteGame" : "DialogShopOutOfMoves",
        ShopType.BombDetonation => "DialogShopBombDetonation",
        ShopType.GameBoardUpSell => "DialogShopGameBoardUpSell",
        ShopType.MerryBandPoint => "DialogShopMerryBandPoint",
        ShopType.Fantom => "DialogShopFantom",
        _ => "DialogShopPacks",
    };
}
