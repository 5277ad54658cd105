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
    private bool m_isShared;

    [Required, Doc("The photograph, which drops onto the page.")] public SceneObject Photo { get; set; } = null!;
    [Required, Doc("What friends would read.")] public Text Message { get; set; } = null!;
    [Required, Doc("The word on the button.")] public Text ButtonLabel { get; set; } = null!;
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

    /// <summary>The first click shares, and the page says what to do with it. The second one closes it.</summary>
    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        if (m_isShared)
        {
            CloseDialog();
            return;
        }
        SocialUtils.ShareUrl(m_feedUrl, Message.Value, "", m_analytics, response =>
        {
            if (!response.IsOk)
            {
                SocialUtils.ShowDefaultResponseErrorDialog(response);
                return;
            }
            m_isShared = true;
            SetTitle(Translate($"share.{response.RequestId}.title"));
            Message.Value = Translate($"share.{response.RequestId}.message");
            ButtonLabel.Value = Translate("common.btn.ok");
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

    protected override void CompleteStartShowAnimationCallback()
    {
        base.CompleteStartShowAnimationCallback();
        Photo.TurnTo(LastTurn, DropSeconds).Ease(Ease.OutBack);
    }

    private void Decoration(string messageKey, string imageUrl, string feedUrl, string analytics)
    {
        (m_feedUrl, m_imageUrl, m_analytics) = (feedUrl, imageUrl, analytics);
        Message.Value = Translate(messageKey);
        Photo.Rotation = Photo.Rotation with { Z = FirstTurn };
        ShareSprite.DownloadSprite(SocialUtils.PictureAddress(imageUrl), isOk =>
        {
            ImageRequestCompleted = true;
            Loading.Active = !isOk;
        });
    }
}
