namespace TavinWendle;

/// <summary>An offer of the main shop: coins for money, or one booster for coins.</summary>
public sealed class DialogShopScrollInapps : DialogShopScrollItemBase
{
    [Doc("The picture of the goods.")] public ImageLoader? Icon { get; set; }
    [Doc("The name of the goods.")] public Text? Title { get; set; }
    [Doc("What they do.")] public Text? Deed { get; set; }
    [Doc("The words on the button.")] public Text? BtnLabel { get; set; }
    [Doc("How many there are.")] public Text? Amount { get; set; }
    [Required, Doc("What they cost.")] public Text Price { get; set; } = null!;
    [Doc("Says that it is cheaper than usual.")] public SceneObject? Flag { get; set; }
    [Doc("The word on the flag.")] public Text? FlagLabel { get; set; }

    public PurchaseData? Data { get; set; }

    public int Index { get; set; }

    public override void Decoration()
    {
        if (Data is not { } data)
        {
            Host.Active = false;
            return;
        }
        Title?.Value = Translate(BoostersUtils.Settings.GetValueOrDefault(data.Purchase.Currency)?.TitleForMainShop ?? data.Title);
        Deed?.Value = ShopGoods.Explain(data.Purchase.Currency);
        BtnLabel?.Value = Translate("dialog.shop.button.buyFor");
        FlagLabel?.Value = Translate("dialog.shop.sale.label");
        Flag?.Active = data.Sale == 1;
        if (data.PurchaseId.Length == 0)
        {
            CoinPrice.Show(Price, data.Price.Amount);
        }
        else
        {
            CoinPrice.ShowStorePrice(Price, PurchaseController.MapInAppIdFromAndroidToIos(data.PurchaseId));
        }
        if (Amount is { } amount)
        {
            SetAmount(amount, data.Purchase.Amount, isLeft: false);
            amount.Host.Active = data.Purchase.Amount > 1;
        }
        if (data.Purchase.Amount <= 1 && Title is { } title)
        {
            title.Host.LocalPosition = new Vector3(title.Host.LocalPosition.X, 0, 0);
        }
        if (data.Icon.Length > 0)
        {
            Icon?.TexturePath = data.Icon;
        }
        base.Decoration();
    }

    public override void OnClick()
    {
        if (Data is not { } data)
        {
            return;
        }
        if (data.Price.Currency == CurrencyType.Coin)
        {
            BuyForCoin(data.Price.Amount, () => HandOver(null), false, "shop", ShopGoods.NameOf(data.Purchase));
        }
        else
        {
            BuyForMoney(data.PurchaseId);
        }
        base.OnClick();
    }

    public override void SuccessPurchase(string productId)
    {
        if (Data is { } data && IsSame(productId, data.PurchaseId))
        {
            Service.Claim(productId);
            AnalyticsEvents.SendInAppEventForCoin(productId, data.Purchase);
            HandOver(Service.GoOnWithWanted);
        }
    }

    private void HandOver(Action? onEnd)
    {
        Price bought = Data!.Purchase;
        ShopGoods.AddAndUpload(bought);
        CloseAnd(ShopType.All, () => ShopGoods.Present(bought, onEnd));
    }
}
