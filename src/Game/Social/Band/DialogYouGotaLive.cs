namespace TavinWendle;

/// <summary>Friends have sent something: shall they get something back?</summary>
public sealed class DialogYouGotaLive : DialogGeneric2
{
    private const int MostWithoutScrolling = 3;

    private readonly List<SceneObject> m_friendObjects = [];
    private List<MerryBandFriendView> m_cachedFriends = [];
    private CurrencyType m_cachedGiftType;

    [Required, Doc("Who sent what.")] public Text Message { get; set; } = null!;
    [Required, Doc("What is copied for each friend.")] public SceneObject FriendTemplate { get; set; } = null!;
    [Required, Doc("Holds the friends.")] public SceneObject FriendsContent { get; set; } = null!;

    public Action? OnConfirmEvent { get; set; }

    public static DialogYouGotaLive CreateAndShow(List<MerryBandFriendView> friends, CurrencyType giftType, Action? onConfirm, Action? onCancel)
    {
        DialogYouGotaLive dialog = CreateCanvasAndCreateDialog("Dialogs/DialogYouGotaLive").Find<DialogYouGotaLive>()!;
        string key = giftType == CurrencyType.MerryPoint ? "dialog.youGotaPoints" : "dialog.youGotaLive";
        dialog.SetTitle(Translate($"{key}.title"));
        dialog.Fill(friends, giftType, key);
        dialog.SetCallbackOnCloseButton(onCancel);
        dialog.OnConfirmEvent = onConfirm;
        return dialog;
    }

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        List<string> ids = m_cachedFriends.ConvertAll(static friend => friend.GetId());
        int amount = SocialUtils.GetGiftBackDefaultReward(m_cachedGiftType);
        DialogLoading.Hide();
        DialogLoading.CreateAndShow();
        SocialUtils.SendGiftBack(ids, m_cachedGiftType, amount, isCanBack: false, response =>
        {
            if (response.IsOk)
            {
                AnalyticsEvents.SendSocialInteractionEvent(AnalyticsDetails3.Send, new Price(m_cachedGiftType, ids.Count * amount));
            }
            DialogLoading.Hide();
            OnConfirmEvent?.Invoke();
            CloseDialog();
        });
    }

    private void Fill(List<MerryBandFriendView> friends, CurrencyType giftType, string key)
    {
        m_cachedGiftType = giftType;
        m_cachedFriends = [.. friends];
        Message.Value = friends.Count == 1
            ? Translate($"{key}.message1").Replace("{name}", friends[0].GetFirstName(), StringComparison.Ordinal)
            : Translate($"{key}.message2");
        FriendTemplate.Active = false;

        // A few stand in the middle, more begin at the left.
        FriendsContent.GetComponent<FitContent>()!.Enabled = friends.Count > MostWithoutScrolling;
        Copies.Fit(m_friendObjects, FriendTemplate, friends.Count);
        for (int i = 0; i < friends.Count; i++)
        {
            MerryBandFriendItem row = m_friendObjects[i].GetComponent<MerryBandFriendItem>()!;
            row.UpdateData(friends[i]);
            row.UpdateIcon(giftType == CurrencyType.MerryPoint ? "iconSocial" : "mapIconHeart");
        }
    }
}
