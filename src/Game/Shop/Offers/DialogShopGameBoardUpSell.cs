/*
 * Sells the goods of all custom offers together for the price of the first. OnStarted reads the
 * offer's key from InitialParams and binds the views to its countdown. OnBuyButton notes the coins
 * in the player's progress, OnBought compares them with what is left and hands out the goods, and
 * OnDestroyed removes the note.
 */
using Config;

namespace TavinWendle;

/// <summary>Two boosters together for less, while the countdown beside the board runs.</summary>
public sealed class DialogShopGameBoardUpSell : DialogShop
{
    private const string Source = "gameboard_upsell";

    private string m_uid = "";

    [Doc("The time that is left.")] public BaseTimerViewController? BaseTimerViewController { get; set; }
    [Required, Doc("What they cost together.")] public Text PriceLbl { get; set; } = null!;
    [Doc("What the two would cost one by one.")] public Text? FakePrice { get; set; }

    public void OnBuyButton()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShopWantGroup.Type = ShopType.GameBoardUpSell;
        Container progress = UserManager.Instance;
        // Noted at the first press alone. A later press, after coins were bought, would otherwise
        // hide that purchase from the comparison in OnBought.
        if (!progress.IsValueExists(UMFields.GAMEBOARD_UPSELL_ANALYTICS_COINS_COUNT))
        {
            progress.SetValue(UMFields.GAMEBOARD_UPSELL_ANALYTICS_COINS_COUNT, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        }
        PurchaseService.Instance.PurchaseForGold(CustomOffer![0].Price.Amount, OnBought, true, Source, string.Join('\n', CustomOffer.Select(static offer => ShopGoods.NameOf(offer.Purchase))));
    }

    public void ResetUpSell() => UpSellTimes.End(m_uid);

    public override void OnButtonClose()
    {
        UpSellTimes.GoOn();
        base.OnButtonClose();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        m_uid = InitialParams as string ?? "";
        BaseTimerViewController?.Init(UpSellTimes.Countdown(m_uid));
        CoinPrice.Show(PriceLbl, CustomOffer![0].Price.Amount);
        // Whole division cuts down to tens: 45 and 50 make 95, shown as 90.
        FakePrice?.Value = $"{CustomOffer.Sum(static offer => offer.Price.Amount) / 10 * 10}";
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        UserManager.Instance.Remove(UMFields.GAMEBOARD_UPSELL_ANALYTICS_COINS_COUNT);
    }

    private void OnBought()
    {
        int before = UserManager.Instance.GetValue(UMFields.GAMEBOARD_UPSELL_ANALYTICS_COINS_COUNT);
        // With 150 coins noted and a price of 90, 60 must be left. Any other balance, say 50 noted
        // and 60 left after a pack of 100, means that coins came in between.
        bool isCoinsBought = before - CustomOffer![0].Price.Amount != CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        AnalyticsEvents.SendGameboardUpsellEvent("purchased", isCoinsBought);
        Price[] goods = [.. CustomOffer.Select(static offer => offer.Purchase)];
        foreach (Price one in goods)
        {
            ShopGoods.Add(one, Source);
        }
        SetCallbackOnEvent(DialogState.EndHideAnimation, () => ShopGoods.PresentAll(goods));
        // Ends the countdown and begins the rest, so the offer doesn't come back at once.
        ResetUpSell();
        Social.SyncController.Instance.OnImportantEvent(true);
        CloseDialog();
    }
}
