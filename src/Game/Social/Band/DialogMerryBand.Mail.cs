namespace TavinWendle;

// The tab of the mail.
public sealed partial class DialogMerryBand
{
    private readonly List<SceneObject> m_mailObjects = [];

    [Required, Doc("The tab of the mail.")] public SceneObject MailboxContent { get; set; } = null!;
    [Required, Doc("What is copied for each letter.")] public SceneObject MailItemTemplate { get; set; } = null!;
    [Required, Doc("Turns while the mail is on its way.")] public SceneObject MailLoading { get; set; } = null!;
    [Required, Doc("Nobody has written.")] public SceneObject EmptyMailbox { get; set; } = null!;
    [Required, Doc("Says so.")] public Text EmptyMailTitle { get; set; } = null!;
    [Required, Doc("What can be done about it.")] public Text EmptyMailMessage { get; set; } = null!;

    private void MailDecoration()
    {
        MailLoading.Active = false;
        List<MailItemView> mails = CreateFakeMail();
        EmptyMailbox.Active = mails.Count == 0;
        EmptyMailTitle.Value = Translate("merryBand.dialog.empty.message1");
        EmptyMailMessage.Value = Translate(!SocialUtils.IsLoggedInSocial ? "merryBand.dialog.empty.message4"
            : SocialUtils.GetFromCacheSentGifts(CurrencyType.Life).Count > 0 ? "merryBand.dialog.empty.sent" : "merryBand.dialog.empty.message2");
        Copies.Fit(m_mailObjects, MailItemTemplate, mails.Count);
        for (int i = 0; i < mails.Count; i++)
        {
            m_mailObjects[i].GetComponent<MailboxItem>()!.UpdateData(mails[i], this);
        }
    }

    /// <summary>All hearts come in one letter. Those that the player has taken are no news.</summary>
    private List<MailItemView> CreateFakeMail()
    {
        MailItemView mail = new(CurrencyType.Life);
        m_cachedRealFriends.FindAll(static friend => friend.GetCurrentState(isLife: true) == FriendState.LifeClaim).ForEach(mail.AddFriend);
        return mail.Friends.Count > 0 ? [mail] : [];
    }
}
