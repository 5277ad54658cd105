/*
 * Shows the settings, saves what the player switches and offers the login. Decorate fills the
 * texts, pictures and toggles from the saved progress, once on creation and again when the
 * language changes. OnToggle goes the other way and writes a changed toggle back to the progress.
 * The toggles are inverted, on meaning off, so both ways negate the value around Show, which sets
 * the label and picture. The login runs through m_smartLoginController, with which the dialog
 * registers itself as a view.
 */
using QVNSDK;

namespace TavinWendle;

/// <summary>The game's switches, the player's profile and the ways to help, credits and small print.</summary>
public partial class DialogSetting : DialogGeneric2, ISmartLoginClient
{
    /// <summary>
    /// These keep their hyphen in the icon id, while others get an underscore: en-US gives
    /// ico_en-US, but pt-BR gives ico_pt_BR.
    /// </summary>
    private static readonly string[] s_languagesWithHyphen = ["ru-RU", "en-US"];

    private SmartLoginController m_smartLoginController = null!;
    /// <summary>
    /// True while Decorate sets the toggles, so that OnToggle takes those changes for its own
    /// filling and neither saves them nor clicks.
    /// </summary>
    private bool m_isDecoration;

    [Required, Doc("Heading of the profile.")] public Text TitleProfile { get; set; } = null!;
    [Required, Doc("Who plays, or what a login pays.")] public Text LabelProfileSimple { get; set; } = null!;
    [Required, Doc("The version of the game.")] public Text LabelVersion { get; set; } = null!;
    [Required, Doc("On the button to the credits.")] public Text LabelBtnCredits { get; set; } = null!;
    [Required, Doc("On the button that brings purchases back.")] public Text LabelBtnRestorePurchases { get; set; } = null!;
    [Required, Doc("On the button to the privacy policy.")] public Text LabelBtnPolicy { get; set; } = null!;
    [Required, Doc("On the button to the terms of use.")] public Text LabelBtnTermsOfUse { get; set; } = null!;
    [Required, Doc("On the button to the support.")] public Text LabelBtnSupport { get; set; } = null!;
    [Required, Doc("The word for language.")] public Text LabelLang { get; set; } = null!;
    [Required, Doc("The language's own name.")] public Text LabelBtnLang { get; set; } = null!;
    [Required, Doc("Its object's name leads to its text and picture.")] public Text LabelBtnSound { get; set; } = null!;
    [Required, Doc("Its object's name leads to its text and picture.")] public Text LabelBtnMusic { get; set; } = null!;
    [Required, Doc("Its object's name leads to its text and picture.")] public Text LabelBtnNotification { get; set; } = null!;
    [Required, Doc("On while sounds are off.")] public Toggle ToggleSound { get; set; } = null!;
    [Required, Doc("On while the music is off.")] public Toggle ToggleMusic { get; set; } = null!;
    [Required, Doc("On while messages are off.")] public Toggle ToggleNotification { get; set; } = null!;
    [Required, Doc("Picture of the sounds.")] public ImageLoader LiconSound { get; set; } = null!;
    [Required, Doc("Picture of the music.")] public ImageLoader LiconMusic { get; set; } = null!;
    [Required, Doc("Picture of the messages.")] public ImageLoader LiconNotification { get; set; } = null!;
    [Required, Doc("Flag of the language.")] public ImageLoader LiconLang { get; set; } = null!;
    [Required, Doc("Leads to the player's account.")] public BtnConnect BtnConnect { get; set; } = null!;
    [Required, Doc("Brings purchases back.")] public SceneObject BtnRestorePurchase { get; set; } = null!;

    private static Config.Container Progress => Config.UserManager.Instance;

    /// <summary>
    /// Both must agree: the device has to allow messages and the player has to want them.
    /// </summary>
    private static bool AreNotificationsOn =>
        LocalNotificationsController.IsLocalNotificationsEnabledAtAndroidLevel() && Progress.GetValue(UMFields.NOTIFICATION);

    public static DialogSetting CreateAndShow()
    {
        DialogSetting dialog = CreateCanvasAndCreateDialog("Dialogs/DialogSetting").Find<DialogSetting>()!;
        dialog.Decorate();
        return dialog;
    }

    public void ToggleToLoggedState()
    {
        // Without a session user the label keeps its text.
        if (SocialUtils.SessionUser is { } user)
        {
            LabelProfileSimple.Value = $"{user.Name}\nID: {user.SupportId}";
        }
    }

    /// <summary>
    /// The bonus is promised only as long as it hasn't been used; its amount takes the place of
    /// {0}.
    /// </summary>
    public void ToggleToNotLoggedState() => LabelProfileSimple.Value = Progress.GetValue(UMFields.LOGIN_BONUS_USED)
        ? Translate("dialog.setting.text.login.no.bonus")
        : Translate("dialog.setting.text.login").Replace("{0}", $"{GameData.Instanse.LoginBonus}", StringComparison.Ordinal);

    /// <summary>Icon id of a language's flag, round where it can be chosen.</summary>
    internal static string FlagOf(string language, bool isRound = true) =>
        (isRound ? "icoRound_" : "ico_") + (s_languagesWithHyphen.Contains(language) ? language : language.Replace('-', '_'));

    /// <summary>A toggle of this name changed. One that is on means that its thing is off.</summary>
    public void OnToggle(string name)
    {
        if (m_isDecoration)
        {
            return;
        }
        switch (name)
        {
            case "Sound":
                // Show hands its last argument back, so label, picture and saved value can't
                // differ. A toggle that is on gives false: the picture ends in _off and SOUND is
                // saved as false.
                Progress.SetValue(UMFields.SOUND, Show(LabelBtnSound, LiconSound, !ToggleSound.IsOn));
                break;
            case "Music":
                Progress.SetValue(UMFields.MUSIC, Show(LabelBtnMusic, LiconMusic, !ToggleMusic.IsOn));
                break;
            case "Notification":
                bool isWanted = Show(LabelBtnNotification, LiconNotification, !ToggleNotification.IsOn);
                // The game can't grant this itself, so the player is led to the device's page.
                // OnPaused looks again when he comes back.
                if (isWanted && !LocalNotificationsController.IsLocalNotificationsEnabledAtAndroidLevel())
                {
                    LocalNotificationsController.OpenAndroidNotificationsSettingPage();
                }
                // The wish is saved even if the device still forbids messages; AreNotificationsOn
                // stays false until it allows them, and then no second switch is needed.
                Progress.SetValue(UMFields.NOTIFICATION, isWanted);
                break;
        }
        GameSoundManager.PlayButtonClickEffect();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Made here because OnStarted sets it up and OnClick and OnDestroyed rely on it.
        m_smartLoginController = new SmartLoginController();
    }

    protected override void OnEnabled() => this.HearWhileOn<LocalizationChangedEvent>(OnLocalizationChanged);

    protected override void OnStarted()
    {
        // One number feeds the reward, the button and, through the same game data, the text in
        // ToggleToNotLoggedState, so what is promised is what is paid.
        int bonus = GameData.Instanse.LoginBonus;
        m_smartLoginController.LoginReward = new LoginReward { ForSocialOnly = true, Rewards = [new Price(CurrencyType.Coin, bonus)] };
        BtnConnect.Init(m_smartLoginController, BtnConnectLocation.Settings, false, bonus, "dlg_settings");
        m_smartLoginController.RegisterView(this);
        SignalpostEvents.SendOptionsEnter();
    }

    // The player may come back from the device's own settings.
    protected override void OnPaused(bool paused)
    {
        // False means that the game goes on again.
        if (!paused)
        {
            SyncNotifications();
        }
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_smartLoginController.OnDestroy();
    }

    private static bool Show(Text label, ImageLoader icon, bool isOn)
    {
        // The object's name is part of both keys: one named Sound gets the text
        // dialog.setting.button.Sound and the picture Setting/ico_Sound_on or
        // Setting/ico_Sound_off. Renaming the object in the dialog breaks both.
        label.Value = Translate($"dialog.setting.button.{label.Host.Name}");
        icon.TexturePath = $"Setting/ico_{label.Host.Name}_{(isOn ? "on" : "off")}";
        return isOn;
    }

    private void OnLocalizationChanged(LocalizationChangedEvent changed) => Decorate();

    private void Decorate()
    {
        // Has to be set before the first toggle changes and cleared after the last.
        m_isDecoration = true;
        SetTitle(Translate("dialog.setting.title"));
        ToggleSound.IsOn = !Show(LabelBtnSound, LiconSound, Progress.GetValue(UMFields.SOUND));
        ToggleMusic.IsOn = !Show(LabelBtnMusic, LiconMusic, Progress.GetValue(UMFields.MUSIC));
        SyncNotifications();
        // Switched off on each run, so the button stays hidden after a change of language too,
        // though its label is filled.
        BtnRestorePurchase.Active = false;
        TitleProfile.Value = Translate("dialog.setting.login.title");
        // The translation has to hold exactly XX.XX.XX, or the version doesn't appear.
        LabelVersion.Value = Translate("dialog.setting.version").Replace("XX.XX.XX", Versions.GetUserFriendlyGameVersion(), StringComparison.Ordinal);
        LabelBtnCredits.Value = Translate("dialog.setting.button.credits");
        LabelBtnRestorePurchases.Value = Translate("dialog.setting.button.restorePurchases");
        LabelBtnPolicy.Value = Translate("dialog.setting.button.privacyPolicy");
        LabelBtnTermsOfUse.Value = Translate("dialog.setting.button.termsOfUse");
        LabelBtnSupport.Value = Translate("dialog.setting.button.support");
        LabelLang.Value = Translate("dialog.setting.button.language");
        LabelBtnLang.Value = Translate("dialog.setting.language");
        LiconLang.TexturePath = FlagOf(Localizator.Instance.CurrentLanguage, isRound: false);
        m_isDecoration = false;
    }

    /// <summary>
    /// Shows what is really in force, not the saved wish: if the player wants messages but the
    /// device forbids them, the toggle is on and the picture says off. The saved value isn't
    /// touched here.
    /// </summary>
    private void SyncNotifications() => ToggleNotification.IsOn = !Show(LabelBtnNotification, LiconNotification, AreNotificationsOn);
}
