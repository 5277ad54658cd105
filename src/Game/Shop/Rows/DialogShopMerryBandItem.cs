/*
 * Sells the notes that are missing until the band is complete. Decoration fixes the price and
 * writes it; OnClick either starts Buy or, if coins are missing, opens the coin shop and leaves
 * Buy as the wish to go on with. After payment OnBought books the notes, asks for a sync and
 * closes the shop. PlayForHelper then refreshes the band's dialog, if one is open.
 */
using Config;

namespace TavinWendle;

/// <summary>Sells the notes that the band still lacks.</summary>
public sealed class DialogShopMerryBandItem : DialogShopScrollItemBase
{
    // Its picture reaches further to the right than to the left.
    private const string Note = "<size=62%><sprite name=iconSocial></size><size=35%>\u00a0</size>";
    private const float SecondsBeforeHelper = 1;

    private int m_price;

    [Required, Doc("How the band is.")] public Text Message1 { get; set; } = null!;
    [Required, Doc("How many notes are missing, and for what.")] public Text Message2 { get; set; } = null!;
    [Required, Doc("What the missing notes cost.")] public Text Message4 { get; set; } = null!;

    /// <summary>So many, until the band is complete.</summary>
    public static int MissingPoints =>
        GameData.Instanse.MerryBandPointCount - Math.Min(GameData.Instanse.MerryBandPointCount, CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint));

    /// <summary>
    /// With 10 notes needed and 7 held, this is three times the price of one; with 12 held it is 0.
    /// </summary>
    public static int PriceOfMissingPoints => GameData.Instanse.MerryBandPointPrice * MissingPoints;

    public override void Decoration()
    {
        // Kept for the click and for a purchase taken up after the coin shop, so that the sum
        // asked for is the one shown.
        m_price = PriceOfMissingPoints;
        Message1.Value = Translate("merryBand.dialog.message1");
        Message2.Value = Translate("merryBand.dialog.message2").Replace("{0}", $"{MissingPoints}", StringComparison.Ordinal).Replace("{icon}", Note, StringComparison.Ordinal);
        CoinPrice.Show(Message4, m_price);
        base.Decoration();
    }

    public override void OnClick()
    {
        DialogShopWantGroup.Type = ShopType.MerryBandPoint;
        int missing = m_price - CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        // Having exactly the price is enough. This way the base click follows; the other way
        // returns no sound from it and plays its own below.
        if (missing <= 0)
        {
            Buy();
            base.OnClick();
            return;
        }
        GameSoundManager.PlayButtonClickEffect();
        CloseDialogByType(ShopType.MerryBandPoint);
        DialogShop.CreateAndShow(ShopType.Coin)?.SetNeededCoins(missing).SetNeededData();
        Service.Want(Buy);
    }

    private void Buy() => BuyForCoin(m_price, OnBought, true, "dlg_merry_band_shop", ShopGoods.NameOf(new Price(CurrencyType.MerryPoint, MissingPoints)));

    private static void OnBought()
    {
        UserManager.Instance.SetValue(UMFields.IS_MARRY_POINTS_PURCHASED_USING_COINS, true);
        // Must be read before the reward is booked: afterwards these notes count as held, and
        // there would be nothing left to present.
        Price notes = new(CurrencyType.MerryPoint, MissingPoints);
        CurrencyHelper.AddReward(notes.Currency, notes.Amount, "dialog_shop_merrypoints", isUseFallback: false);
        Social.SyncController.Instance.OnImportantEvent(true);
        CloseAnd(ShopType.MerryBandPoint, () => ShopGoods.Present(notes, PlayForHelper));
    }

    /// <summary>Beside a board the helper is wanted at once, if there is none yet.</summary>
    private static void PlayForHelper()
    {
        // Matches if at least one such dialog is open and its first entry isn't null; otherwise
        // there is nothing to refresh.
        if (DialogsController.Instance.GetDialogs<DialogMerryBand>() is not [{ } band, ..])
        {
            return;
        }
        band.RefreshBandPanel();
        band.RefreshSocialBoosterProgress();
        if (ScenesManager.Instance.CurrentScene == Scenes.Game && CurrencyHelper.GetResourceAmount(CurrencyType.BoosterLevelUp) == 0)
        {
            band.Later(SecondsBeforeHelper, band.OnClickGetNow);
        }
    }
}
