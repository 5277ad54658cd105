/*
 * Runs a button that either starts a login or opens the profile. Init has to come first: it stores
 * the controller, registers the button as a view and calls ApplyState, which sets the look and the
 * manage mode. Both toggle methods run ApplyState again. OnClick combines the mode set last with
 * the login state at the moment of the tap.
 */
namespace TavinWendle;

/// <summary>Where a connect button stands.</summary>
public enum BtnConnectLocation
{
    Unknown = 0,
    Main = 1,
    LevelStart = 2,
    Refill = 3,
    Settings = 4,
    MarryBand = 5,
}

/// <summary>When a tap opens the profile in place of the login.</summary>
public enum BtnConnectManageMode
{
    Unknown = 0,
    Never = 1,
    RaveLogin = 2,
    SocailLogin = 3,
}

/// <summary>The button that connects the game with the player's account. Its look depends on where it stands and who is logged in.</summary>
public sealed class BtnConnect : Component, ISmartLoginClient
{
    private const int TargetSize = 230;
    private const int MaxSize = 400;

    private BtnConnectLocation m_location;
    private BtnConnectManageMode m_manageMode;
    private SmartLoginController? m_smartLoginController;
    private List<Price> m_rewards = [];
    private bool m_forceSocialLogin;
    private string m_analyticsTag = "";

    [Required, Doc("The words.")] public Text BtnText { get; set; } = null!;
    [Doc("Sign of the friends' service.")] public SceneObject? IcoFacebookLeft { get; set; }
    [Doc("Gives the button its width.")] public LayoutItem? Layout { get; set; }
    [Doc("Holds the coins of the first login.")] public SceneObject? RewardBig { get; set; }
    [Doc("How many they are.")] public Text? RewardBigText { get; set; }

    /// <summary>Runs first at every tap.</summary>
    public Action? AdditionalOnClickHandler { get; set; }

    public void Init(SmartLoginController controller, BtnConnectLocation location, bool isForceSocial, int bonus, string analyticsTag)
    {
        m_smartLoginController = controller;
        m_rewards = controller.LoginReward?.Rewards ?? [];
        RewardBigText?.Value = $"+{bonus}";
        m_forceSocialLogin = isForceSocial;
        m_location = location;
        m_analyticsTag = analyticsTag;
        controller.RegisterView(this);
        // Needs m_location from above; with Unknown it would only warn and leave look and mode as
        // they were.
        ApplyState();
    }

    public void ToggleToLoggedState() => ApplyState();

    public void ToggleToNotLoggedState() => ApplyState();

    public void OnClick()
    {
        // Runs even before Init; without a controller the tap then ends here.
        AdditionalOnClickHandler?.Invoke();
        if (m_smartLoginController is not { } controller)
        {
            return;
        }
        bool opensProfile = m_manageMode switch
        {
            BtnConnectManageMode.RaveLogin => SocialUtils.IsLoggedInRave,
            BtnConnectManageMode.SocailLogin => SocialUtils.IsLoggedInSocial,
            _ => false,
        };
        if (opensProfile)
        {
            controller.ManageButtonClick();
            return;
        }
        // Puts back the rewards remembered by Init, so this button's login offers them even if
        // LoginReward has been given others since.
        controller.LoginReward?.Rewards = m_rewards;
        // A Rave login asks for the social one here, whatever Init said. On Main, a player with
        // Rave but no social login comes this far, because the mode there looks only at the social
        // login.
        bool isForced = SocialUtils.IsLoggedInRave;
        controller.LoginButtonClick(isForced || m_forceSocialLogin, m_analyticsTag);
    }

    protected override void OnDestroyed() => m_smartLoginController?.DeregisterView(this);

    private void ApplyState()
    {
        bool isRave = SocialUtils.IsLoggedInRave;
        bool isSocial = SocialUtils.IsLoggedInSocial;
        bool hasBonus = !Config.UserManager.Instance.GetValue(UMFields.LOGIN_BONUS_USED);
        // A social login passes only together with a Rave login, a used bonus and a place on Main
        // or Settings. Without a social login every known location passes.
        if (m_location == BtnConnectLocation.Unknown || (isSocial && (!isRave || hasBonus || m_location is not (BtnConnectLocation.Main or BtnConnectLocation.Settings))))
        {
            Log.Warning($"BtnConnect: Unknown state in UpdateView: '{$"{m_location}".ToLowerInvariant()} {(isRave ? 1 : 0)} {(isSocial ? 1 : 0)} {(hasBonus ? 1 : 0)}'");
            return;
        }
        // Rave alone counts as managed only in Settings; on Main the same player still reads the
        // login words.
        bool isManaged = isSocial || (isRave && m_location == BtnConnectLocation.Settings);
        BtnText.Value = Translate(isManaged ? "profile.btn.manage" : "profile.btn.login");
        // A host 300 wide prefers 400; one of 230 or less gets -1.
        Layout?.Preferred = new Vector2(Host.Rect!.FullSize.X > TargetSize ? MaxSize : -1, -1);
        IcoFacebookLeft?.Active = true;
        RewardBig?.Active = hasBonus && m_location is not (BtnConnectLocation.Refill or BtnConnectLocation.Settings);
        m_manageMode = m_location switch
        {
            BtnConnectLocation.Main => BtnConnectManageMode.SocailLogin,
            BtnConnectLocation.Settings => BtnConnectManageMode.RaveLogin,
            _ => BtnConnectManageMode.Never,
        };
    }
}
