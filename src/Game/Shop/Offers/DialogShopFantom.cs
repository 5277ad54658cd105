/*
 * Sells one crystal for coins at a lowered price. OnStarted takes the first custom offer and keeps
 * it with the new price in m_purchaseData, which OnBuyButton charges and OnBought hands out, so it
 * must have run before the button is pressed.
 */
namespace TavinWendle;

/// <summary>The crystal that the ghost on the board promises, for less.</summary>
public sealed class DialogShopFantom : DialogShop
{
    private PurchaseData m_purchaseData = new();

    [Required, Doc("The usual price.")] public Text StrikedOutPriceLbl { get; set; } = null!;
    [Required, Doc("The price here.")] public Text PriceLbl { get; set; } = null!;

    /// <summary>In steps of ten coins; halves go to the even neighbour.</summary>
    public static int FindSalePrice(int price) =>
        (int)MathF.Round(price * GameData.Instanse.PhantomCrystalSalePercent / 10, MidpointRounding.ToEven) * 10;

    public void OnBuyButton()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShopWantGroup.Type = ShopType.Fantom;
        PurchaseService.Instance.PurchaseForGold(m_purchaseData.Price.Amount, OnBought, true, "phantom", ShopGoods.NameOf(m_purchaseData.Purchase), wanted: m_purchaseData);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        PurchaseData offer = CustomOffer![0];
        // A new object is made, so the offer itself keeps its usual price. With a sale factor of
        // 0.5, a price of 90 gives 4.5 tens, which round to 4, so 40 coins.
        m_purchaseData = new PurchaseData { Price = offer.Price with { Amount = FindSalePrice(offer.Price.Amount) }, Purchase = offer.Purchase };
        StrikedOutPriceLbl.Value = $"{offer.Price.Amount}";
        CoinPrice.Show(PriceLbl, m_purchaseData.Price.Amount);
    }

    private void OnBought()
    {
        Price goods = m_purchaseData.Purchase;
        // Booked before the dialog hides; what follows the animation is just the showing.
        ShopGoods.AddAndUpload(goods);
        SetCallbackOnEvent(DialogState.EndHideAnimation, () => ShopGoods.Present(goods));
        CloseDialog();
        AnalyticsEvents.SendGameboardFantomCrEvent("purchase");
    }
}
