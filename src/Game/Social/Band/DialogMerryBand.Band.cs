using System.Globalization;
using Config;

namespace TavinWendle;

// The tab of the band: fifty notes are worth a helper.
public sealed partial class DialogMerryBand
{
    private const string Source = "dlg_marry_band";
    private const float FullMelody = 0.92f;
    private const float SecondsToPop = 0.5f;
    private const float SecondsOfNote = 0.16f;
    private const int NotesOfMelody = 10;

    private int? m_notesHeard;

    [Required, Doc("The tab of the band.")] public SceneObject BandPointContent { get; set; } = null!;
    [Required, Doc("Sells the notes that are missing.")] public SceneObject BandBtnGetMissing { get; set; } = null!;
    [Required, Doc("Its words, and what they cost.")] public Text BandPriceLabel { get; set; } = null!;
    [Required, Doc("Takes the helper.")] public SceneObject BandBtnGetNow { get; set; } = null!;
    [Required, Doc("The notes that the band has.")] public Image BandProgressbar { get; set; } = null!;
    [Required, Doc("Shines when the helper can be taken.")] public SceneObject BandBoosterReadyGlow { get; set; } = null!;
    [Required, Doc("While the helper is not known yet.")] public SceneObject BandLockedPanel { get; set; } = null!;
    [Required, Doc("Says so.")] public Text UnlockTitle { get; set; } = null!;
    [Required, Doc("From which level on the band plays.")] public Text UnlockMessage { get; set; } = null!;
    [Required, Doc("Once the helper is known.")] public SceneObject BandUnlockedPanel { get; set; } = null!;
    [Required, Doc("How many of the notes are there.")] public Text BandCount { get; set; } = null!;
    [Required, Doc("How far the band is.")] public Text BandBoosterMessage { get; set; } = null!;

    private static int Points => CurrencyHelper.GetResourceAmount(CurrencyType.MerryPoint);

    private static int Price => GameData.Instanse.MerryBandPointCount;

    public void RefreshBandPanel()
    {
        bool isUnlocked = SocialUtils.IsSocialBoosterUnlocked();
        BandLockedPanel.Active = !isUnlocked;
        BandUnlockedPanel.Active = isUnlocked;
        if (!isUnlocked)
        {
            return;
        }
        bool isReady = Points >= Price;
        BandCount.Value = $"{Math.Min(Points, Price)}/{Price}";
        BandBoosterMessage.Value = Translate(isReady ? "dialog.merryBand.booster.ready" : "dialog.merryBand.point.message");
        CoinPrice.Show(BandPriceLabel, DialogShopMerryBandItem.PriceOfMissingPoints, $"{Translate("dialog.merryBand.point.buy")} {PieceIcons.Amount("iconCoin", "{0}")}");
        ChengeBandBtn(isReady);
    }

    public void RefreshSocialBoosterProgress()
    {
        BandBoosterReadyGlow.Active = SocialUtils.IsSocialBoosterReady();
        PlayNotes();
    }

    /// <summary>The melody ends a little before its picture does.</summary>
    public void ChengeProgressPoint(float progress) => BandProgressbar.Fill = Math.Clamp(progress, 0, 1) * FullMelody;

    public void OnClickGetMissing()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShop.CreateAndShow(ShopType.MerryBandPoint);
    }

    public void OnClickGetNow()
    {
        if (CurrencyHelper.GetResourceAmount(CurrencyType.BoosterLevelUp) > 0)
        {
            StandardDialogsFactory.ShowWithTitleMessageAndOk(Translate("dialog.merryBand.booster.full.title"), Translate("dialog.merryBand.booster.full.message"));
            return;
        }
        if (Points < Price || CurrencyHelper.TryPay(new Price(CurrencyType.MerryPoint, Price), allowAutoConversion: false, doNotCharge: false, Source) != PaymentResult.Success)
        {
            return;
        }
        RefreshBandPanel();
        RefreshSocialBoosterProgress();
        CloseDialog();
        string source = UserManager.Instance.GetValue(UMFields.IS_MARRY_POINTS_PURCHASED_USING_COINS) ? Source : $"{Source}_level_up_purchased_using_points_only";
        UserManager.Instance.SetValue(UMFields.IS_MARRY_POINTS_PURCHASED_USING_COINS, false);
        CurrencyHelper.AddRewardWithDefaultAnimation([new Price(CurrencyType.BoosterLevelUp, 1)], null, source);
    }

    /// <summary>Each new note turns gold with a tone of its own. Once all are there, the band plays them.</summary>
    private void PlayNotes()
    {
        int notes = Points * NotesOfMelody / Price;
        if (notes == m_notesHeard && Tweens.IsRunning(BandProgressbar))
        {
            return;
        }
        int heard = m_notesHeard ?? notes;
        m_notesHeard = notes;
        Tweens.Kill(BandProgressbar);
        ChengeProgressPoint((float)Math.Min(heard, notes) / NotesOfMelody);
        if (notes <= heard)
        {
            return;
        }
        Sequence melody = Tweens.Sequence(BandProgressbar);
        for (int i = heard + 1; i <= notes; i++)
        {
            float progress = (float)i / NotesOfMelody;
            melody.Delay(SecondsOfNote).Then(() =>
            {
                ChengeProgressPoint(progress);
                GameSoundManager.PlayBandNoteEffect();
            });
        }
        if (notes == NotesOfMelody)
        {
            melody.Delay(2 * SecondsOfNote).Then(GameSoundManager.PlayBandMelodyEffect);
        }
    }

    private void BandDecoration()
    {
        RefreshBandPanel();
        RefreshSocialBoosterProgress();
        UnlockTitle.Value = Translate("merryBand.dialog.message4");
        UnlockMessage.Value = string.Format(
            CultureInfo.InvariantCulture, Translate("merryBand.dialog.message5"), BoostersUtils.GetSettings(CurrencyType.BoosterLevelUp)!.UnlockAtLevel);
    }

    private void ChengeBandBtn(bool isReady)
    {
        bool isNew = isReady && !BandBtnGetNow.Active;
        BandBtnGetNow.Active = isReady;
        BandBtnGetMissing.Active = !isReady;
        BandBtnGetNow.Scale = isNew ? Vector3.Zero : Vector3.One;
        if (isNew)
        {
            BandBtnGetNow.ScaleTo(1, SecondsToPop).Ease(Ease.OutBack);
        }
    }
}
