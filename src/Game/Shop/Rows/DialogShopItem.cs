/*
 * Shows one offer and sells it, for coins if it has no store product and for money if it has one.
 * Setting Data draws the row. Coins go from OnClick through Ask to the purchase service, which
 * calls HandOver after payment; money goes through BuyForMoney, and SuccessPurchase books the
 * goods. When coins for hearts are missing, GoForCoins opens the coin shop and notes the wish.
 * DialogShopWantGroup.Type remembers the shop to return to, and GoBack reads it once the coins are
 * bought.
 */
namespace TavinWendle;

/// <summary>An offer of the coin shop, the life shop or the shop of one booster. The shop tells it what it sells.</summary>
public class DialogShopItem : DialogShopScrollItemBase
{
    private const float SizeOfLoneWord = 1.6f;

    private PurchaseData m_data = new();

    [Doc("The picture of the goods.")] public ImageLoader? Icon { get; set; }
    [Doc("The coin beside the price.")] public SceneObject? IconCoin { get; set; }
    [Doc("The name of the goods.")] public Text? Title { get; set; }
    [Doc("The words on the button.")] public Text? BtnLabel { get; set; }
    [Doc("How many there are.")] public Text? Amount { get; set; }
    [Doc("What they cost.")] public Text? Price { get; set; }
    [Doc("Its place in the shop, from 0.")] public int Index { get; set; }
    [Doc("The amount stands before its \"x\".")] public bool IsAmountLeft { get; set; } = true;
    [Doc("Says whether it is the small or the large offer, not what is in it.")] public bool IsHeader { get; set; }
    [Required, Doc("Buys it.")] public Button Button { get; set; } = null!;

    public PurchaseData Data
    {
        get => m_data;
        set
        {
            m_data = value;
            Decoration();
        }
    }

    /// <summary>
    /// An empty store id marks an offer for coins. The words on the button, the way the price is
    /// written and the path of a click all follow from this test.
    /// </summary>
    private bool IsForCoins => ProductId.Length == 0;

    /// <summary>What the player gets. Hearts are filled up, whatever the offer says.</summary>
    protected Price Goods => GoodsOf(m_data);

    /// <summary>
    /// With room for 5 hearts and 3 left this is 2; with 6 left it is 0, not -1.
    /// </summary>
    private static int MissingLives => Math.Max(0, LifeController.Instance.MaxLivesCount - LifeController.Instance.CurrentLivesCount);

    private string ProductId => PurchaseController.MapInAppIdFromAndroidToIos(m_data.PurchaseId);

    /// <summary>Asks whether the player gives his coins for it.</summary>
    public static void Ask(PurchaseData offer) => Service.PurchaseForGold(
        offer.Price.Amount, () => HandOver(offer), true, "shop", ShopGoods.NameOf(GoodsOf(offer)), () => GoodsOf(offer).Amount > 0, offer);

    public override void Decoration()
    {
        Icon?.TexturePath = m_data.Icon;
        SetTitle(!IsHeader ? m_data.Title : Index == 0 ? "dialog.buy.header.low" : "dialog.buy.header.high");
        if (Amount is { } amount)
        {
            SetAmount(amount, Goods.Amount, IsAmountLeft);
            // Whether the number shows depends on the offer's own amount, while the number written
            // is that of Goods, which for hearts is how many are missing.
            amount.Host.Active = m_data.Purchase.Amount > 1;
            if (!amount.Host.Active)
            {
                FillPlaceOfAmount();
            }
        }
        BtnLabel?.Value = Translate(IsForCoins ? "common.btn.ok" : "dialog.shop.button.buy");
        if (Price is { } price)
        {
            if (IsForCoins)
            {
                CoinPrice.Show(price, m_data.Price.Amount);
            }
            else
            {
                CoinPrice.ShowStorePrice(price, ProductId);
            }
        }
        base.Decoration();
    }

    /// <summary>
    /// A line break in the translation becomes a space. Without a Title nothing is translated at
    /// all.
    /// </summary>
    public void SetTitle(string key) => Title?.Value = Translate(key).Replace('\n', ' ');

    /// <summary>In the lesson it is a gift: no price.</summary>
    public void PrepareDataForTutorial()
    {
        IconCoin?.Active = false;
        Price?.Host.Active = false;
        Amount?.Host.Active = false;
        if (BtnLabel is { } words)
        {
            words.Host.LocalPosition = default;
            words.Host.Scale = new Vector3(SizeOfLoneWord);
        }
    }

    public override void OnClick()
    {
        if (IsForCoins)
        {
            AnalyticsEvents.SelectAmount = m_data.Purchase.Amount;
            int missing = m_data.Price.Amount - CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
            // Hearts change shops right here when coins are missing and skip the base click. Other
            // goods go on to PurchaseForGold, which offers the coin shop itself.
            if (m_data.Purchase.Currency == CurrencyType.Life && missing > 0)
            {
                GoForCoins(missing);
                return;
            }
            if (!IsButtonLock)
            {
                DialogShopWantGroup.Type = ShopOf(m_data.Purchase.Currency);
                Ask(m_data);
            }
        }
        else
        {
            // The place of the offer with the same amount in the list; -1 if there is no list or
            // no match.
            AnalyticsEvents.SelectTier = AnalyticsEvents.OfferDada?.FindIndex(offer => offer.Value == m_data.Purchase.Amount) ?? -1;
            BuyForMoney(ProductId);
        }
        base.OnClick();
    }

    /// <summary>Coins that were bought for something lead back to it.</summary>
    public override void SuccessPurchase(string productId)
    {
        // The product may belong to another row; then nothing is claimed or booked here.
        if (!IsSame(productId, m_data.PurchaseId))
        {
            return;
        }
        Service.Claim(productId);
        base.SuccessPurchase(productId);
        AnalyticsEvents.SendInAppEventForCoin(productId, m_data.Purchase);
        ShopGoods.AddAndUpload(m_data.Purchase);
        Price bought = m_data.Purchase;
        // Read before CloseAnd, while the coin shop can still be found among the open dialogs.
        // Without one it counts as false.
        bool isMapLoad = DialogsController.Instance.GetDialogs<DialogShop>().Find(static shop => shop.DialogType == ShopType.Coin)?.IsMapLoad ?? false;
        CloseAnd(ShopType.Coin, () => ShopGoods.Present(bought, () => GoBack(isMapLoad)));
    }

    // It is decorated when it gets its offer.
    protected override void OnStarted()
    {
    }

    private void FillPlaceOfAmount()
    {
        // Decoration can run many times on the same row. A picture that was moved 24 down and
        // enlarged to 1.4 no longer has scale 1, so it isn't moved again.
        if (Icon is { Host: { Scale.X: 1 } picture })
        {
            picture.LocalPosition -= new Vector3(0, 24, 0);
            picture.Scale = new Vector3(1.4f);
        }
    }

    private static Price GoodsOf(PurchaseData offer) =>
        offer.Purchase.Currency == CurrencyType.Life ? offer.Purchase with { Amount = MissingLives } : offer.Purchase;

    private static ShopType ShopOf(CurrencyType currency) => currency == CurrencyType.Life ? ShopType.Life : CurrencyHelper.CurrencyToShopType(currency);

    private static void HandOver(PurchaseData offer)
    {
        // Hearts are counted anew after the question: if 3 were missing when it was asked and one
        // has come back since, 2 are handed over. The count is taken before booking, as it would
        // shrink afterwards.
        Price bought = GoodsOf(offer);
        ShopGoods.AddAndUpload(bought);
        CloseAnd(ShopOf(bought.Currency), () => ShopGoods.Present(bought));
    }

    private static void GoBack(bool isMapLoad)
    {
        ShopType wanted = DialogShopWantGroup.Type;
        // Reset as soon as it is read, so that a later purchase of coins doesn't lead back to the
        // same shop again.
        DialogShopWantGroup.Type = ShopType.All;
        // The shop is opened again if the player came from one and it isn't open now; isMapLoad is
        // passed on for the life shop alone.
        if (wanted != ShopType.All && !DialogsController.Instance.GetDialogs<DialogShop>().Exists(shop => shop.DialogType == wanted))
        {
            DialogShop.CreateAndShow(wanted, wanted == ShopType.Life && isMapLoad);
        }
        // Comes after the shop is back, so that the question about the wanted goods appears over
        // it.
        Service.GoOnWithWanted();
    }

    /// <summary>The coin shop takes the place of the life shop. If it stays closed, the player must not stand before nothing.</summary>
    private void GoForCoins(int missing)
    {
        DialogShopWantGroup.Type = ShopType.Life;
        // The life shop's IsMapLoad is taken from the dialog as it closes and given to the coin
        // shop, from which SuccessPurchase reads it for the way back.
        bool isMapLoad = CloseDialogByType(ShopType.Life) is DialogShop { IsMapLoad: true };
        if (DialogShop.CreateAndShow(ShopType.Coin, isMapLoad) is { } shop)
        {
            shop.SetNeededCoins(missing).SetNeededData(m_data);
            // The local keeps this offer for the later question, even if the row is given other
            // Data meanwhile. The wish is noted after the coin shop has opened, because opening
            // such a shop anew stands for wanting something else.
            PurchaseData wanted = m_data;
            Service.Want(() => Ask(wanted));
        }
        else
        {
            DialogShop.CreateAndShow(ShopType.Life, isMapLoad);
        }
    }
}
