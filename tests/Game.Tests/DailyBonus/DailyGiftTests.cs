using System.Globalization;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests.DailyBonus;

/// <summary>A player comes back day after day, takes gifts or not, and travels.</summary>
public sealed class DailyGiftTests : IDisposable
{
    private static readonly TimeZoneInfo s_europe = TimeZoneInfo.CreateCustomTimeZone("near", TimeSpan.FromHours(1), "near", "near", "near",
    [
        TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1), LastSundayOf(3, 2), LastSundayOf(10, 3)),
    ]);

    private readonly TestMap m_map = new();

    public DailyGiftTests()
    {
        LevelsController.Instance.UnlockLevel("8", 1);
        Config.UserManager.ForceSave();
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        m_map.Open();
    }

    private static DailyBonusController Gifts => Scene.Find<DailyBonusController>()!;

    private static string Row => Config.UserManager.Instance.GetValue(UMFields.DAILY_BONUS_SEQUENCE);

    private static DialogDailyBonus? Dialog => Scene.Find<DialogDailyBonus>();

    private static Button Gift => Dialog!.Host.FindAll<DailyBonusItem>().Single(static item => item.Button is { Host.IsActive: true }).Button!;

    public void Dispose() => m_map.Dispose();

    [Fact]
    public void Each_day_gives_once_and_the_last_one_opens_a_chest()
    {
        Assert.Equal("30000000", Row);
        int coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        ComeBackAfter(days: 1);
        Assert.Equal(1, Dialog!.CurrentDay);
        m_map.Picture("gift-1");
        Take();
        Assert.Equal("33000000", Row);
        Assert.Equal(coins + 20, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        ComeBackAfter(days: 0);
        Assert.Null(Dialog);

        for (int day = 2; day < 7; day++)
        {
            ComeBackAfter(days: 1);
            Dialog!.GetCloseButton()!.Press();
            m_map.Game.Seconds(1);
        }
        Assert.Equal("33222220", Row);
        ComeBackAfter(days: 1);
        m_map.Picture("gift-7");
        coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        Take();
        m_map.Picture("gift-chest");
        Assert.Equal(("30000000", coins + 60), (Row, CurrencyHelper.GetResourceAmount(CurrencyType.Coin)));
        m_map.Game.Until(() => Dialog is null);
        ComeBackAfter(days: 1);
        Assert.Equal(1, Dialog!.CurrentDay);
    }

    [Fact]
    public void Whoever_wakes_his_computer_on_the_next_day_has_his_gift()
    {
        DateTime evening = Clock.UtcNow;
        float away = 0;
        EventDispatcher.Instance.AddListener<UpdateAfterFocusEvent>(back => away = back.NoFocusTime);
        Clock.Set(evening.AddDays(1));
        m_map.Game.Run.WakeUp(since: evening);
        m_map.Game.Seconds(4);

        Assert.Equal(1, Dialog!.CurrentDay);
        Assert.Equal(TimeController.SECONDS_IN_DAY, away);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_gift_that_lay_open_over_a_missed_day_costs_none_of_the_next_ones(bool isTaken)
    {
        ComeBackAfter(days: 1);
        DateTime evening = Clock.UtcNow;
        Clock.Set(evening.AddDays(2));
        m_map.Game.Run.WakeUp(since: evening);
        m_map.Game.Seconds(1);
        int coins = CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        m_map.Click(isTaken ? Gift : Dialog!.GetCloseButton()!);
        m_map.Game.Until(static () => Dialog is null);
        m_map.Game.Seconds(1);
        Assert.Equal(isTaken ? 20 : 0, CurrencyHelper.GetResourceAmount(CurrencyType.Coin) - coins);

        ComeBackAfter(days: 1);
        Assert.Equal(1, Dialog?.CurrentDay);
        Dialog!.GetCloseButton()!.Press();

        // With the clock of that evening it is due again only if it was put away.
        ComeBackAfter(days: -3);
        Assert.Equal(isTaken ? null : 1, Dialog?.CurrentDay);
    }

    [Fact]
    public void Every_gift_can_be_seen_when_it_is_unwrapped()
    {
        SceneObject[] gifts = [.. GameData.Instanse.DailyBonusDatas.SelectMany(static day => day.Rewards).Select(static gift => RewardItem.Create(gift.Currency))];
        m_map.Game.Seconds(0.1);
        Assert.All(gifts, static gift => Assert.Contains(gift.FindAll<SpriteRenderer>(), static picture => picture.Sprite is not null));
    }

    [Fact]
    public void A_gift_that_the_end_of_the_game_took_away_comes_again()
    {
        ComeBackAfter(days: 1);
        Assert.NotNull(Dialog);
        Config.UserManager.ForceSave();

        using TestMap next = new(m_map.Disk());
        new SceneObject("analytics").Add<GameAnalyticsToggler>();
        new SceneObject("application").Add<ApplicationController>();
        Clock.Set(Clock.UtcNow.AddDays(1));
        next.Open();
        next.Game.Seconds(4);
        Assert.Equal(1, Dialog!.CurrentDay);
        Gifts.ProcessLogic();
        Dialog.GetCloseButton()!.Press();
        next.Game.Seconds(4);

        Assert.Null(Dialog);
        Assert.Equal("32000000", Row);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(9)]
    [InlineData(-3)]
    public void A_missed_day_or_a_wrong_clock_begins_the_row_anew(int days)
    {
        ComeBackAfter(days: 1);
        Take();
        ComeBackAfter(days);
        Assert.Null(Dialog);
        Assert.Equal(("30000000", 0), (Row, Gifts.GetCurrentDay()));
    }

    /// <summary>The row goes on, but gives nothing twice.</summary>
    [Theory]
    [InlineData(-4000)]
    [InlineData(30)]
    public void A_visit_with_a_wrong_clock_costs_no_gift(int days)
    {
        ComeBackAfter(days: 1);
        Take();
        for (int visit = 0; visit < 2; visit++)
        {
            ComeBackAfter(days);
            Assert.Equal("30000000", Row);
            ComeBackAfter(-days);
            Assert.Equal((null, "33000000"), (Dialog, Row));
        }
        ComeBackAfter(days: 1);
        Assert.Equal(2, Dialog?.CurrentDay);
    }

    /// <summary>The wrong date lies in the row that a missed day has ended.</summary>
    [Theory]
    [InlineData(-2)]
    [InlineData(-3)]
    [InlineData(-5)]
    public void A_visit_with_a_clock_some_days_behind_costs_no_gift(int days)
    {
        ComeBackAfter(days: 1);
        Take();
        ComeBackAfter(days: 2);
        ComeBackAfter(days: 1);
        Take();
        Assert.Equal("33000000", Row);

        ComeBackAfter(days);
        m_map.Game.Seconds(10);
        Dialog?.GetCloseButton()!.Press();
        m_map.Game.Seconds(1);
        ComeBackAfter(-days);
        Assert.Equal((null, "33000000"), (Dialog, Row));
        ComeBackAfter(days: 1);
        Assert.Equal(2, Dialog?.CurrentDay);
    }

    [Theory]
    [InlineData(-1)]
    [InlineData(7)]
    public void A_gift_that_waits_comes_though_the_clock_is_set_meanwhile(int days)
    {
        Clock.Set(Clock.UtcNow.AddDays(1));
        m_map.Open();
        Assert.Null(Dialog);
        Clock.Set(Clock.UtcNow.AddDays(days));
        m_map.Game.Seconds(4);

        Assert.Equal(1, Dialog!.CurrentDay);
    }

    [Theory]
    [InlineData(13)]
    [InlineData(-11)]
    public void Whoever_travels_keeps_the_day(int hours)
    {
        ComeBackAfter(days: 1);
        Take();
        int day = Gifts.GetCurrentDay();

        Clock.Set(Clock.UtcNow, Zone(hours));
        ComeBackAfter(days: 0);

        Assert.Equal((day, "33000000"), (Gifts.GetCurrentDay(), Row));
        Assert.Null(Dialog);
    }

    /// <summary>Summer time ends, summer time begins, he flies west, he flies east.</summary>
    [Theory]
    [InlineData("2024-10-25 23:30", 0)]
    [InlineData("2024-03-30 00:15", 0)]
    [InlineData("2024-01-11 20:00", -9)]
    [InlineData("2024-01-11 20:00", 9)]
    public void Whoever_plays_at_the_same_hour_each_day_misses_no_gift(string first, int flight)
    {
        TimeZoneInfo zone = s_europe;
        for (int day = 0; day < 5; day++)
        {
            zone = day == 2 && flight != 0 ? Zone(flight) : zone;
            Clock.Set(TimeZoneInfo.ConvertTimeToUtc(DateTime.Parse(first, CultureInfo.InvariantCulture).AddDays(day), zone), zone);
            ComeBackAfter(days: 0);
            Assert.Equal(day == 0 ? null : day, Dialog?.CurrentDay);
            Dialog?.GetCloseButton()!.Press();
            m_map.Game.Seconds(1);
        }
    }

    private static TimeZoneInfo.TransitionTime LastSundayOf(int month, int hour) =>
        TimeZoneInfo.TransitionTime.CreateFloatingDateRule(new DateTime(1, 1, 1, hour, 0, 0), month, 5, DayOfWeek.Sunday);

    private static TimeZoneInfo Zone(int hours) => TimeZoneInfo.CreateCustomTimeZone("far", TimeSpan.FromHours(hours), "far", "far");

    private void ComeBackAfter(int days)
    {
        Clock.Set(Clock.UtcNow.AddDays(days));
        m_map.Open();
        m_map.Game.Seconds(4);
    }

    private void Take()
    {
        string before = Row;
        m_map.Click(Gift);

        // The server is asked for the time first, and takes real time to answer.
        m_map.Game.Until(() => Row != before);
        m_map.Game.Seconds(1);
    }
}
