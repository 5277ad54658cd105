/*
 * Checks what the analytics events hand to the reporting wrapper on the device. The constructor
 * loads the levels, switches analytics on and installs a recorder, which joins the arguments of
 * each report into one line of m_told. Tests send events and compare the start of that line, or
 * search it for facts. The order number cache is checked through the progress, where it is kept as
 * one text.
 */
using Config;

namespace TavinWendle.Tests;

public sealed class AnalyticsTests : IDisposable
{
    private const string Reports = "com.quorvanegames.qvnplinthandroid.qvnGameReportingPlinthWrapper";

    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_told = [];

    public AnalyticsTests()
    {
        LevelsController.Instance.Load(new LevelsControllerConfig { AllowInit = true, Container = UserManager.Instance });
        AnalyticsController.Instance.IsEnabled = true;
        DeviceBridge.Recorder = (string device, string method, object?[] arguments, out object? result) =>
        {
            result = true;
            // Only calls to the reporting class are kept and answered with true, so other device
            // calls do not disturb the counts.
            if (device == Reports)
            {
                m_told.Add(string.Join('|', arguments));
            }
            return device == Reports;
        };
    }

    public void Dispose() => m_game.Dispose();

    /// <summary>
    /// Each row holds the call, the start of the report and the facts to find in it, parted by
    /// spaces. The sign of an amount picks the word, as -50 is told as spend|50. An empty start
    /// means that nothing may be reported, as for coins from dlg_shop_item.
    /// </summary>
    public static TheoryData<Action, string, string> Events() => new()
    {
        { static () => AnalyticsEvents.SendUpdateResourceEvent(CurrencyType.VazaSaw, 2, "building"), "collect|2|1|economy|boost|building", "free_boost\":\"0 coins_used\":\"0 item_name\":\"saw" },
        { static () => AnalyticsEvents.SendUpdateResourceEvent(CurrencyType.Coin, -50, "shop"), "spend|50|1|economy|hard|shop", "premiumbal\":\"0" },
        { static () => AnalyticsEvents.SendUpdateResourceEvent(CurrencyType.Coin, 200, "dlg_shop_item"), "", "" },
        { static () => AnalyticsEvents.SendUpdateBoosterEvent(CurrencyType.VazaCrystal, true, "inventory"), "spend|1|1|economy|boost|inventory", "free_boost\":\"1" },
        { static () => AnalyticsEvents.SendCustomEvent("sheriff_attack"), "sheriff_attack|0|1|custom|event|", "maxlevel\":\"1-1" },
        { static () => AnalyticsEvents.SendFirstLoginEvent(), "none|0|1|social|account_profile|create_raveid", "login_channel\":\"none" },
        { static () => AnalyticsEvents.SendAbTestEvent("A", "Phantom", true), "add|0|1|abtest||phantom", """{"abtest":"{\"Phantom\":\"A\"}"}""" },
        { static () => AnalyticsEvents.SendGameboardFantomCrEvent("show"), "", "" },
    };

    [Theory, MemberData(nameof(Events))]
    public void Each_event_has_its_name_its_numbers_and_its_facts(Action send, string head, string facts)
    {
        send();
        string told = string.Concat(m_told);
        Assert.StartsWith(head, told);
        // Every text starts with "", so this line is what proves that the silent events stay
        // silent. Their empty facts split into one "", which any text contains.
        Assert.Equal(head.Length == 0, told.Length == 0);
        Assert.All(facts.Split(' '), fact => Assert.Contains(fact, told));
    }

    [Fact]
    public void The_offer_of_coins_is_told_once_and_what_was_meant_for_a_lost_event_is_gone()
    {
        AnalyticsEvents.OfferDada = [new(1, 200), new(3, 1400)];
        AnalyticsEvents.SelectTier = -1;
        AnalyticsEvents.SendCoinOfferEvent(isBuy: true);
        // The second call must add nothing, as Single demands exactly one report. It begins with
        // 3, the larger tier of the two offered.
        AnalyticsEvents.SendCoinOfferEvent(isBuy: true);
        Assert.StartsWith("3|0|1|economy|context_offer|null", Assert.Single(m_told));

        AnalyticsController.Instance.IsEnabled = false;
        // The parameters are meant for the next event, but that one is sent while analytics is
        // off. They must be gone with it and not stick to the event "told".
        AnalyticsController.Instance.SetCustomParamsForSetsForNextEvent([new("stray", "1")]);
        AnalyticsEvents.SendClickButton("lost");
        AnalyticsController.Instance.IsEnabled = true;
        AnalyticsEvents.SendClickButton("told");
        Assert.Equal(2, m_told.Count);
        Assert.DoesNotContain("stray", m_told[1]);
    }

    /// <summary>
    /// Some stories have a name of their own, as Steward has w2_armor; World4Swamp and Army are
    /// just put in lower case.
    /// </summary>
    [Theory]
    [InlineData("Steward", "w2_armor")]
    [InlineData("World1Donkey", "w1_donkey")]
    [InlineData("World4Swamp", "world4swamp")]
    [InlineData("Army", "army")]
    public void Stories_are_known_by_their_own_names(string story, string name) => Assert.Equal(name, AnalyticsEvents.GetNameForQuest(story));

    [Fact]
    public void Order_numbers_are_kept_until_they_are_told()
    {
        AnalyticsEvents.SaveOrderIdToCache("a", "1");
        AnalyticsEvents.SaveOrderIdToCache("b", "2");
        AnalyticsEvents.SaveOrderIdToCache("a", "3");
        Assert.Equal("3", AnalyticsEvents.LoadOrderIdFromCache("a"));
        AnalyticsEvents.DeleteOrderIdFromCache("a");
        Assert.Equal("b@@2", UserManager.Instance.GetValue(UMFields.INAP_ORDERS_CACHE));
        // The entry "broken" has no "@@". With it in the text, even the intact entry for "b" is
        // answered with "".
        UserManager.Instance.SetValue(UMFields.INAP_ORDERS_CACHE, "b@@2@@@broken");
        Assert.Equal("", AnalyticsEvents.LoadOrderIdFromCache("b"));
    }
}
