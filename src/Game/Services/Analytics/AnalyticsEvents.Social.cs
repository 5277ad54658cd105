/*
 * Reports logins, logouts, sharing and dealings between friends, all with the Friends sets. The
 * login channel, the shared item or the currency becomes the event's name.
 */
using static TavinWendle.AnalyticsDetails2;

namespace TavinWendle;

// Accounts and friends.
public static partial class AnalyticsEvents
{
    public static void SendLoginEvent() => Send(AnalyticsDetails1.Social, Login, AnalyticsDetails3.None, NameOf(SocialUtils.GetLoginChanel()), Friends);

    /// <summary>
    /// Goes to the controller directly, since its second and third details are plain texts and Send
    /// takes an enum for the second.
    /// </summary>
    public static void SendFirstLoginEvent() => AnalyticsController.Instance.Event(
        AnalyticsDetails1.Social, "account_profile", "create_raveid", NameOf(SocialUtils.GetLoginChanel()), Friends, 1, 0);

    public static void SendLogoutEvent(LoginChanel loginChannel) => Send(AnalyticsDetails1.Social, Logout, AnalyticsDetails3.None, NameOf(loginChannel), Friends);

    public static void SendSocialShareEvent(string item) => Send(AnalyticsDetails1.Social, Share, AnalyticsDetails3.None, item, Friends);

    public static void SendSocialInteractionEvent(AnalyticsDetails3 interaction, Price price) =>
        Send(AnalyticsDetails1.Social, Interaction, interaction, GetCurrencyNameForAnalytics(price.Currency), Friends, 1, price.Amount);

    private static string NameOf(LoginChanel channel) => $"{channel}".ToLowerInvariant();
}
