/*
 * Offers one of two ways to a heart: a video, if an advert is available and an hour has passed
 * since the last reward, or else asking friends. OnStarted chooses once, from the saved time.
 * OnAdClick plays the video with Pay as its reward, and Pay saves the new time; OnClick opens the
 * band's dialog. Outside a level the life shop closes at the click, in a level OnAdRewarded closes
 * it.
 */
using Config;
using QVNSDK;

namespace TavinWendle;

/// <summary>A heart for watching a video, once an hour; in between friends can be asked.</summary>
public sealed class DialogShopLifeItem : Component
{
    public const int SECONDS_BETWEEN_AD_TO_LIFE = 3600;

    private const string Source = "dialog_add_life";

    private readonly RewardedVideo m_advert;

    public DialogShopLifeItem() => m_advert = new RewardedVideo(this, OnAdRewarded);

    [Required, Doc("Plays a video.")] public SceneObject AdButton { get; set; } = null!;
    [Required, Doc("Asks friends.")] public SceneObject FbButton { get; set; } = null!;
    [Required, Doc("The words of the button for friends.")] public Text FbButtonLbl { get; set; } = null!;
    [Required, Doc("The words of the button for the video.")] public Text AdButtonLbl { get; set; } = null!;
    [Required, Doc("Says which way there is now.")] public Text TitleOfLeftTile { get; set; } = null!;

    private static bool IsInLevel => ScenesManager.Instance.CurrentScene == Scenes.Game;

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        AnalyticsEvents.SendOutOfLivesEvent("ask_click");
        // In a level the life shop stays open, so the player comes back to it from the band's
        // dialog.
        if (!IsInLevel)
        {
            DialogShopScrollItemBase.CloseDialogByType(ShopType.Life);
        }
        DialogsController.Instance.GetDialog(typeof(DialogLoadLevel))?.CloseDialog();
        DialogMerryBand.CreateAndShow(isMailbox: true);
    }

    public void OnAdClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        m_advert.ToggleEvents(true);
        AnalyticsEvents.SendOutOfLivesEvent("ad_click");
        List<Price> reward = [GameData.Instanse.AdData.Rewards.Find(static reward => reward.Currency == CurrencyType.Life)];
        // The shop closes here if Play returns true and no level is running; when Play returns
        // false it stays, and the player can choose again.
        if (RewardedVideo.Play(() => Pay(reward)) && !IsInLevel)
        {
            DialogShopScrollItemBase.CloseDialogByType(ShopType.Life);
        }
    }

    protected override void OnStarted()
    {
        DateTime last = UserManager.Instance.GetValue(UMFields.AD_USED_FOR_LIFE_TIMESTEMP, DateTime.MinValue);
        // A player without a saved time gets DateTime.MinValue, which lies far more than an hour
        // back, so the first video is offered at once. At 3599 seconds friends are offered, at
        // 3600 the video.
        bool isAdvert = AdViewController.Check() && (Clock.UtcNow - last).TotalSeconds >= SECONDS_BETWEEN_AD_TO_LIFE;
        AdButton.Active = isAdvert;
        FbButton.Active = !isAdvert;
        AnalyticsEvents.SendOutOfLivesEvent(isAdvert ? "offer_ad_mode" : "offer_ask_mode");
        FbButtonLbl.Value = Translate("dialog.shop.life.button.askFriends");
        AdButtonLbl.Value = Translate("dialog.shop.life.button.watch.ad");
        TitleOfLeftTile.Value = Translate(isAdvert ? "dialog.shop.item.life.title.2" : "dialog.shop.item.life.title.1");
    }

    private static void Pay(List<Price> reward)
    {
        // The hour starts with the reward and not with the click, so a click alone doesn't use up
        // the video.
        UserManager.Instance.SetValue(UMFields.AD_USED_FOR_LIFE_TIMESTEMP, Clock.UtcNow);
        CurrencyHelper.AddRewardWithDefaultAnimation(reward, null, Source);
        qvnGameReporting.logRewardedVideoSeenWithProviderVideoLocation(RewardedVideo.Provider, Source);
    }

    private static void OnAdRewarded()
    {
        if (IsInLevel)
        {
            DialogShopScrollItemBase.CloseDialogByType(ShopType.Life);
        }
    }
}
