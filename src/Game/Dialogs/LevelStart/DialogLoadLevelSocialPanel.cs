/*
 * Shows the login offer inside the level dialog and keeps its labels in place. CreateAndShow
 * copies the panel and fades it in; OnStarted gives the login controller its reward, connects the
 * button and registers the panel as a view, which OnDestroyed undoes. PlaceTexts copies size and
 * position from the anchors to the labels in each frame, so a lasting change of layout must be
 * made to the anchors, as LeaveRoom does.
 */
namespace TavinWendle;

/// <summary>Offers coins for the first login, to whoever plays without friends.</summary>
public sealed class DialogLoadLevelSocialPanel : Component, ISmartLoginClient
{
    private const float SHOW_ANIMATION_TIME = 0.7f;
    private const float HIDE_ANIMATION_TIME = 0.1f;

    private SmartLoginController m_smartLoginController = null!;

    [Required, Doc("Fades the panel.")] public CanvasGroup CanvasGroup { get; set; } = null!;
    [Required, Doc("Leads to the login.")] public BtnConnect BtnConnect { get; set; } = null!;
    [Required, Doc("Why one should log in.")] public Text TextLeft { get; set; } = null!;
    [Required, Doc("What it pays.")] public Text TextRight { get; set; } = null!;
    [Required, Doc("Place of the left text.")] public UiRect AnchorLeftText { get; set; } = null!;
    [Required, Doc("Place of the right text beside the bonus.")] public UiRect AnchorRightTextBonus { get; set; } = null!;
    [Required, Doc("The same without a bonus.")] public UiRect AnchorRightTextNoBonus { get; set; } = null!;

    private static bool IsBonusUsed => Config.UserManager.Instance.GetValue(UMFields.LOGIN_BONUS_USED);

    public static DialogLoadLevelSocialPanel CreateAndShow(SceneObject parent)
    {
        DialogLoadLevelSocialPanel panel = ResourcesManager.Instance
            .Load<SceneObject>("Dialogs/DialogLoadLevel/DialogLoadLevelSocialPanel")!.Copy(parent).GetComponent<DialogLoadLevelSocialPanel>()!;
        panel.CanvasGroup.Alpha = 0;
        panel.CanvasGroup.FadeTo(1, SHOW_ANIMATION_TIME);
        return panel;
    }

    public SmartLoginController GetSmartLoginController() => m_smartLoginController;

    /// <summary>
    /// The panel is only made invisible; it is neither switched off nor destroyed here.
    /// </summary>
    public void HideAnimated(Action? onComplete) => CanvasGroup.FadeTo(0, HIDE_ANIMATION_TIME).OnEnd(() => onComplete?.Invoke());

    /// <summary>The words move to the right and take more lines, so that something can stand before where they began.</summary>
    public void LeaveRoom(float width)
    {
        // A set, because one object may serve as both right anchors and would otherwise be
        // narrowed twice.
        foreach (UiRect place in new HashSet<UiRect> { AnchorLeftText, AnchorRightTextBonus, AnchorRightTextNoBonus })
        {
            // Shifting by half the width keeps the right edge: a place 100 wide around 0 spans -50
            // to 50; with 20 taken off it is 80 wide around 10 and spans -30 to 50.
            place.Size -= new Vector2(width, 0);
            place.Host.LocalPosition += new Vector3(width / 2, 0, 0);
        }
        // The labels must have their new sizes before the group works with them.
        PlaceTexts();
        GetComponent<LabelGroup>()!.UpdateSize();
    }

    public void ToggleToLoggedState()
    {
        // A login that isn't a social one leaves the offer standing.
        if (SocialUtils.IsLoggedInSocial)
        {
            HideAnimated(null);
        }
    }

    public void ToggleToNotLoggedState()
    {
    }

    protected override void OnCreated() => m_smartLoginController = new SmartLoginController();

    protected override void OnStarted()
    {
        int bonus = GameData.Instanse.LoginBonus;
        m_smartLoginController.LoginReward = new LoginReward { ForSocialOnly = true, Rewards = [new Price(CurrencyType.Coin, bonus)] };
        BtnConnect.Init(m_smartLoginController, BtnConnectLocation.LevelStart, true, bonus, "dlg_load_level");
        m_smartLoginController.RegisterView(this);
        TextLeft.Value = Translate("dialog.loadLevel.social.label1");
        TextRight.Value = Translate(IsBonusUsed ? "dialog.loadLevel.social.label3" : "dialog.loadLevel.social.label2");
        PlaceTexts();
    }

    protected override void OnFrame() => PlaceTexts();

    protected override void OnDestroyed()
    {
        m_smartLoginController.DeregisterView(this);
        m_smartLoginController.OnDestroy();
    }

    /// <summary>
    /// Whether the bonus is used is asked anew each time, so the right label moves to the other
    /// anchor as soon as that changes.
    /// </summary>
    private void PlaceTexts()
    {
        Place(TextLeft.Rect, AnchorLeftText);
        Place(TextRight.Rect, IsBonusUsed ? AnchorRightTextNoBonus : AnchorRightTextBonus);
    }

    private static void Place(UiRect label, UiRect anchor)
    {
        label.Size = anchor.Size;
        label.Host.LocalPosition = anchor.Host.LocalPosition;
    }
}
