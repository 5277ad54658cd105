using SocialModule;

namespace TavinWendle;

/// <summary>A letter with the faces of its senders. One button takes everything that is in it.</summary>
public sealed class MailboxItem : Component
{
    private MailItemView m_data = null!;
    private DialogMerryBand m_context = null!;
    private bool m_hasRoom;

    [Required, Doc("Pictures of the first senders.")] public List<AsyncSprite> FriendsAvatars { get; set; } = [];
    [Required, Doc("What they sent.")] public ImageLoader Icon { get; set; } = null!;
    [Required, Doc("Who sent it.")] public Text MessageSimple { get; set; } = null!;
    [Required, Doc("Takes it, while the player has room for it.")] public SceneObject Open { get; set; } = null!;
    [Required, Doc("Until then.")] public SceneObject Wait { get; set; } = null!;

    /// <summary>A heart that a friend sent can be taken now.</summary>
    public static bool HasRoom => LifeController.Instance.CurrentLivesCount < LifeController.Instance.MaxLivesCount;

    public void UpdateData(MailItemView data, DialogMerryBand context)
    {
        m_data = data;
        m_context = context;
        MessageSimple.Value = data.GetMessage();
        Icon.TexturePath = CurrencyHelper.GetCurrencyTextureByType(data.Currency, WantFromResourceTexture.Bonus);
        ShowRoom();
        for (int i = 0; i < FriendsAvatars.Count; i++)
        {
            bool isShown = i < data.Friends.Count;
            FriendsAvatars[i].Host.Parent!.Active = isShown;
            if (isShown)
            {
                FriendsAvatars[i].DownloadSprite(data.Friends[i].Friend.PhotoUrl, null);
            }
        }
    }

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        List<GiftItem> gifts = [.. m_data.Friends.SelectMany(friend => friend.Gifts.Where(gift => gift.ItemType == $"{m_data.Currency}"))];
        DialogMerryBand dialog = m_context;
        DialogLoading.CreateAndShow();
        SocialUtils.ClaimGifts(gifts, m_data.Friends, (claimed, response) =>
        {
            DialogLoading.Hide();
            if (!response.IsOk)
            {
                SocialUtils.ShowDefaultResponseErrorDialog(response);
                return;
            }
            if (dialog.Exists())
            {
                dialog.SwitchPanel(1);
                dialog.RefreshFriends();
            }
            List<Price> prices = SocialUtils.GiftsToPrices(claimed);
            if (prices.Count > 0)
            {
                CurrencyHelper.SuccessRewardAnimation(0, [new Price(prices[0].Currency, prices.Sum(static price => price.Amount))], null);
            }
        });
    }

    // Hearts come back while the letter lies open.
    protected override void OnFrame()
    {
        if (m_hasRoom != HasRoom)
        {
            ShowRoom();
        }
    }

    private void ShowRoom()
    {
        m_hasRoom = HasRoom;
        Open.Active = m_hasRoom;
        Wait.Active = !m_hasRoom;
    }
}
