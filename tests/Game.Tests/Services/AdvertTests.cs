/*
 * Checks that a rewarded video pays once and that the daily number of videos follows the calendar.
 * A recorder answers for the device, and the tests raise the network's notices themselves through
 * AdvertNetworkEvents.
 */
using Config;

namespace TavinWendle.Tests;

public sealed class AdvertTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly VTIronsourceAdvertisingManager m_adverts;
    private int m_paid;

    public AdvertTests()
    {
        // The out value must be set on every path, so it is assigned before the name test. The
        // recorder answers true only for devices ending in RewardedVideo.
        DeviceBridge.Recorder = (string device, string _, object?[] _, out object? result) => (result = true) is true && device.EndsWith("RewardedVideo", StringComparison.Ordinal);
        SceneObject host = new("[ADManager]");
        m_adverts = host.Add<VTIronsourceAdvertisingManager>();
        Notices = host.Add<AdvertNetworkEvents>();
        AdvertisingService.Instance.SetManager(m_adverts);
        m_adverts.Init(new Dictionary<string, object>());
        m_game.Frame();
    }

    private AdvertNetworkEvents Notices { get; }

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("reward close", 1, 2)]
    [InlineData("close reward", 1, 2)]
    [InlineData("close wait reward", 1, 2)]
    [InlineData("close reward reward", 1, 1)]
    [InlineData("close", 0, 3)]
    [InlineData("reward", 0, 2)]
    public void A_video_pays_once_when_it_is_both_seen_and_over(string notices, int paid, int left)
    {
        Assert.True(m_adverts.PlayAd(() => m_paid++));
        // Payment needs both notices in either order, even 15 seconds apart. Each reward uses up a
        // video: alone it pays nothing but leaves 2, and a second one leaves 1 without paying
        // again.
        foreach (string notice in notices.Split(' '))
        {
            (notice switch { "reward" => () => Notices.Rewarded!(null), "close" => Notices.Closed!, _ => () => m_game.Seconds(15) })();
        }
        Assert.Equal((paid, left), (m_paid, AdViewController.AdsRemaining));
        Assert.Throws<ArgumentException>(() => m_adverts.PlayAd(null!));
    }

    [Fact]
    public void Three_videos_a_day_are_counted_by_the_calendar()
    {
        Clock.Set(new DateTime(2024, 5, 14, 23, 59, 0, DateTimeKind.Utc), TimeZoneInfo.Utc);
        for (int i = 0; i < AdViewController.MAX; i++)
        {
            Assert.True(AdViewController.Check());
            AdViewController.AdUsed();
        }
        Assert.False(AdViewController.Check());
        // Setting the clock back a day gives no new videos; one second into the next day all are
        // there again.
        Clock.Set(new DateTime(2024, 5, 13, 12, 0, 0, DateTimeKind.Utc), TimeZoneInfo.Utc);
        Assert.False(AdViewController.Check());
        Clock.Set(new DateTime(2024, 5, 15, 0, 0, 1, DateTimeKind.Utc), TimeZoneInfo.Utc);
        Assert.Equal(AdViewController.MAX, AdViewController.AdsRemaining);
    }
}
