using Config;

namespace TavinWendle;

/// <summary>Offers all lives and some coins for the first login. Three times, then the player has said no.</summary>
public sealed class DialogWantToFreeRefill : DialogGeneric2, ISmartLoginClient
{
    private const int m_secondHours = 3;
    private const int m_lastHours = 24;
    private const int m_showCount = 3;

    private SmartLoginController m_smartLoginController = null!;
    private bool m_isConnect;

    [Required, Doc("What is offered.")] public Text Message { get; set; } = null!;
    [Required, Doc("The words of the button that says no.")] public Text BtnLabel { get; set; } = null!;
    [Required, Doc("How many coins there are.")] public Text AmountLabel { get; set; } = null!;
    [Required, Doc("The word on the banner.")] public Text FlagLabel { get; set; } = null!;

    private static Container Progress => UserManager.Instance;

    /// <summary>Without a login or an offer, the shop for lives opens instead.</summary>
    public static DialogWantToFreeRefill? CreateAndShow(SmartLoginController? controller)
    {
        if (controller is null || !CheckShow())
        {
            DialogShop.CreateAndShow(ShopType.Life);
            return null;
        }
        Progress.SetValue(UMFields.LOGIN_BONUS_REFIL_TIMESTAMP, Clock.LocalNow);
        DialogWantToFreeRefill dialog = CreateCanvasAndCreateDialog("Dialogs/DialogWantToFreeRefill").Find<DialogWantToFreeRefill>()!;
        dialog.SetTitle(TextOf("title"));
        dialog.Fill(controller);
        return dialog;
    }

    /// <summary>Nobody is offered what he has had.</summary>
    public static bool CheckShow()
    {
        if (Progress.GetValue(UMFields.LOGIN_BONUS_USED))
        {
            return false;
        }
        double hours = Math.Truncate((Clock.LocalNow - Progress.GetValue(UMFields.LOGIN_BONUS_REFIL_TIMESTAMP, Clock.LocalNow)).TotalHours);
        return Progress.GetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT) switch
        {
            0 => true,
            1 => hours >= m_secondHours,
            2 => hours >= m_lastHours,
            _ => false,
        };
    }

    public void OnClick()
    {
        m_isConnect = true;
        m_smartLoginController.LoginButtonClick(forceSocial: true, "dlg_want_refill");
    }

    /// <summary>Whoever is logged in is not asked again.</summary>
    public void ToggleToLoggedState()
    {
        Progress.SetValue(UMFields.LOGIN_BONUS_REFIL_USED, true);
        Progress.SetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT, m_showCount);
        CloseDialog();
    }

    public void ToggleToNotLoggedState()
    {
    }

    protected override void CompleteEndHideAnimationCallback()
    {
        base.CompleteEndHideAnimationCallback();
        if (!m_isConnect)
        {
            DialogShop.CreateAndShow(ShopType.Life);
        }
    }

    protected override void OnDestroyed()
    {
        m_smartLoginController.DeregisterView(this);
        base.OnDestroyed();
    }

    private static string TextOf(string key) => Translate($"dialog.wantToFreeRefill.{key}");

    private void Fill(SmartLoginController controller)
    {
        m_smartLoginController = controller;
        Price lives = new(CurrencyType.Life, LifeController.Instance.MaxLivesCount);
        if (controller.LoginReward is { } reward && !reward.Rewards.Contains(lives))
        {
            reward.Rewards = [.. reward.Rewards, lives];
        }
        controller.RegisterView(this);
        int shown = Progress.GetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT);
        BtnLabel.Value = TextOf(shown < m_showCount ? "button.later" : "button.never");
        Progress.SetValue(UMFields.LOGIN_BONUS_REFIL_SHOW_COUNT, shown + 1);
        Message.Value = TextOf("message");
        AmountLabel.Value = $"+{GameData.Instanse.LoginBonus}";
        FlagLabel.Value = TextOf("banner");
    }
}
