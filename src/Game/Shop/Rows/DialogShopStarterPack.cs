using System.Globalization;

namespace TavinWendle;

/// <summary>The bundle for new players, with the time that it is still there.</summary>
public sealed class DialogShopStarterPack : DialogShopScrollItemBase
{
    private const int OfferToCompare = 2;
    private const string Clock = "<mspace=.62em>{0:00}:{1:00}:{2:00}</mspace>";

    private StarterPackTimer? m_timer;
    private int m_shownSeconds;

    [Required, Doc("The name of the pack.")] public Text Title { get; set; } = null!;
    [Required, Doc("What its goods cost by themselves.")] public Text ButtonLabel { get; set; } = null!;
    [Required, Doc("What it costs.")] public Text ButtonPrice { get; set; } = null!;
    [Required, Doc("Its coins.")] public Text Coins { get; set; } = null!;
    [Required, Doc("Its crystals.")] public Text Crystals { get; set; } = null!;
    [Required, Doc("Its hours with endless hearts.")] public Text Hearts { get; set; } = null!;
    [Required, Doc("The time that is left.")] public Text TimerLabel { get; set; } = null!;

    public PackData Data { get; set; } = new();

    public override void Decoration()
    {
        base.Decoration();
        m_timer = new StarterPackTimer(Data.Delay);
        CheckRemove();
        Title.Value = Translate(Data.Title);
        ButtonLabel.Value = GameData.Instanse.GetPackProductByType(CurrencyType.Coin).ElementAtOrDefault(OfferToCompare) is { } other
            ? Service.GetPriceById(other.PurchaseId) : "";
        CoinPrice.ShowStorePrice(ButtonPrice, Data.PurchaseId);
        foreach (Price goods in Data.Purchases)
        {
            switch (goods.Currency)
            {
                case CurrencyType.Coin:
                    SetAmount(Coins, goods.Amount, isLeft: false);
                    break;
                case CurrencyType.VazaCrystal:
                    SetAmount(Crystals, goods.Amount, isLeft: false);
                    break;
                case CurrencyType.InfiniteLives:
                    Hearts.Value = $"{(int)TimeSpan.FromSeconds(Math.Max(0, goods.Amount)).TotalHours}{Translate("common.abbr.hour")}";
                    break;
            }
        }
    }

    /// <summary>The pack was bought or has run out: the shop closes up.</summary>
    public void CheckRemove()
    {
        if (m_timer is { } timer && !timer.IsActive())
        {
            Host.Destroy();
        }
    }

    public override void OnClick()
    {
        BuyForMoney(Data.PurchaseId);
        base.OnClick();
    }

    public override void SuccessPurchase(string productId)
    {
        if (!IsSame(productId, Data.PurchaseId))
        {
            return;
        }
        Service.Claim(productId);
        base.SuccessPurchase(productId);
        m_timer?.Finish();
        DialogShop.IsStarterPack = true;
        foreach (Price goods in Data.Purchases)
        {
            ShopGoods.Add(goods, "starter_pack");
        }
        Social.SyncController.Instance.OnImportantEvent(true);
        AnalyticsEvents.SendInAppEventForStarterPack(Data.Purchases);
        CloseAnd(ShopType.All, SuccessPurchaseAnimation);
    }

    /// <summary>Afterwards hearts have their limit again.</summary>
    public void SuccessPurchaseAnimation() => ShopGoods.PresentAll(Data.Purchases, static () =>
    {
        DialogShop.IsStarterPack = false;
        Service.GoOnWithWanted();
    });

    protected override void OnFrame()
    {
        if (m_timer is not { } timer)
        {
            return;
        }
        TimeSpan left = timer.Update();
        if ((int)left.TotalSeconds != m_shownSeconds)
        {
            m_shownSeconds = (int)left.TotalSeconds;
            string clock = string.Format(CultureInfo.InvariantCulture, Clock, left.Hours, left.Minutes, left.Seconds);
            TimerLabel.Value = left.Days == 0 ? clock
                : $"{Translate("dialog.shop.starterPack.day").Replace("{0}", $"{left.Days}", StringComparison.Ordinal)}\n{clock}";
        }
        CheckRemove();
    }
}
