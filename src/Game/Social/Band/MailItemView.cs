using System.Globalization;

namespace TavinWendle;

/// <summary>One letter: all friends who sent the same.</summary>
public sealed class MailItemView(CurrencyType currency)
{
    public CurrencyType Currency { get; } = currency;

    public List<MerryBandFriendView> Friends { get; } = [];

    public void AddFriend(MerryBandFriendView friend) => Friends.Add(friend);

    public string GetMessage()
    {
        string text = Translate(Friends.Count == 1 ? "dialog.merryBand.mail.item.signle.message.life" : "dialog.merryBand.mail.item.message.life");
        return text.Replace("{0}", Friends[0].GetFirstName(), StringComparison.Ordinal)
            .Replace("{1}", (Friends.Count - 1).ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);
    }
}
