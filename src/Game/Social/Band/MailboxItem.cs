using SocialModule;

namespace TavinWendle;

/// <summary>A letter with the faces of its senders. One button takes everything that is in it.</summary>
public sealed class MailboxItem : Component
{
    private MailItemView m_data = null!;
    private DialogMerryBand m_context = null!;

    [Required, Doc("Pictures of the first senders.")] public List<AsyncSprite> FriendsAvatars { get; set; } = [];
    [Required, Doc("What they sent.")] public ImageLoader Icon { get; set; } = null!;
    [Required, Doc("Who sent it.")] public Text MessageSimple { get; set; } = null!;

    public void UpdateData(MailItemView data, DialogMerryBand context)
    {
        m_data = data;
        m_context = context;
        MessageSimple.Value = data.GetMessage();
        Icon.TexturePath = CurrencyHelper.GetCurrencyTextureByType(data.Currency, WantFromResourceTexture.Bonus);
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
                // What is in the letter was the player's before the backend was asked.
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
}
