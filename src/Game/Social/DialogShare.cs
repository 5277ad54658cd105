using SocialModule;

namespace TavinWendle;

/// <summary>A moment of the story as a photograph, with the words that friends would read. Closing it is an answer too.</summary>
public sealed class DialogShare : DialogGeneric2
{
    private const float DropSeconds = 0.45f;
    private const float FirstTurn = 6;
    private const float LastTurn = 2;

    private string m_feedUrl = "";
    private string m_imageUrl = "";
    private string m_analytics = "";
    private SmartLoginController m_smartLoginController = null!;

    [Required, Doc("The photograph, which drops onto the page.")] public SceneObject Photo { get; set; } = null!;
    [Required, Doc("What friends would read.")] public Text Message { get; set; } = null!;
    [Required, Doc("How many coins it brings; nothing where it brings none.")] public Text Reward { get; set; } = null!;
    [Required, Doc("The picture.")] public AsyncSprite ShareSprite { get; set; } = null!;
    [Required, Doc("Turns until the picture has arrived.")] public SceneObject Loading { get; set; } = null!;

    /// <summary>The picture has arrived, or won't.</summary>
    public bool ImageRequestCompleted { get; private set; }

    public static DialogShare CreateAndShow(string messageKey, string imageUrl, string feedUrl, string analytics, Action? onComplete)
    {
        DialogShare dialog = CreateCanvasAndCreateDialog("Dialogs/DialogShare").Find<DialogShare>()!;
        dialog.SetTitle(Translate("dialog.share.title"));
        dialog.Decoration(messageKey, imageUrl, feedUrl, analytics);
        if (onComplete is not null)
        {
            dialog.SetCallbackOnEvent(DialogState.EndHideAnimation, onComplete);
        }
        return dialog;
    }

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogLoading.CreateAndShow();
        SocialUtils.ShareUrl(m_feedUrl, Message.Value, "", m_analytics, response =>
        {
            DialogLoading.Hide();
            if (response.IsOk)
            {
                CloseDialog();
            }
            else if (SocialUtils.IsLoggedInSocial)
            {
                SocialUtils.ShowDefaultResponseErrorDialog(response);
            }
        });
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<InternetConnectionStateChangedEvent>(changed =>
        {
            if (changed.CurrentState == InternetConnectionState.Available)
            {
                ShareSprite.DownloadSprite(SocialUtils.PictureAddress(m_imageUrl), isOk => Loading.Active &= !isOk);
            }
        });
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        m_smartLoginController = new SmartLoginController
        {
            LoginReward = new LoginReward { ForSocialOnly = true, Rewards = [new Price(CurrencyType.Coin, GameData.Instanse.LoginBonus)] },
        };
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_smartLoginController.OnDestroy();
    }

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        Photo.TurnTo(LastTurn, DropSeconds).Ease(Ease.OutBack);
    }

    private void Decoration(string messageKey, string imageUrl, string feedUrl, string analytics)
    {
        (m_feedUrl, m_imageUrl, m_analytics) = (feedUrl, imageUrl, analytics);
        Message.Value = Translate(messageKey);
        Reward.Value = $"+{GameData.Instanse.ShareBonus}";
        Reward.Host.Active = GameData.Instanse.ShareBonus > 0;
        Photo.Rotation = Photo.Rotation with { Z = FirstTurn };
        ShareSprite.DownloadSprite(SocialUtils.PictureAddress(imageUrl), isOk =>
        {
            ImageRequestCompleted = true;
            Loading.Active = !isOk;
        });
    }
}
