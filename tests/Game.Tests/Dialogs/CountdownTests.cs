namespace TavinWendle.Tests.Dialogs;

public class CountdownTests
{
    [Fact]
    public void A_countdown_goes_on_while_the_game_is_closed_and_ends_once()
    {
        using TestInstallation installation = new();
        installation.Start();
        _ = TenMinutes();
        Config.UserManager.ForceSave();
        DateTime closed = Clock.UtcNow;

        installation.Start();
        Clock.Set(closed.AddMinutes(4));
        int ends = 0;
        EventDispatcher.Instance.AddListener<BaseTimerFinishEvent>(_ => ends++);
        BaseTimer again = TenMinutes();
        Assert.Equal(6, again.GetTotalMinutes(), tolerance: 0.01);

        Clock.Set(closed.AddMinutes(11));
        Assert.False(again.IsActive());
        Assert.Equal(0, again.GetTotalSeconds());
        Assert.Equal(1, ends);
    }

    [Fact]
    public void A_pause_does_not_count()
    {
        using HeadlessGame game = new();
        DateTime start = Clock.UtcNow;
        BaseTimer timer = TenMinutes();
        timer.Pause();
        Clock.Set(start.AddSeconds(30));
        Assert.Equal(600, timer.GetTotalSeconds(), tolerance: 0.01);
        timer.Resume();

        Assert.Equal(600, timer.GetTotalSeconds(), tolerance: 0.01);
        Assert.Equal(600, TenMinutes().GetTotalSeconds(), tolerance: 0.01);
    }

    [Theory]
    [InlineData("2.05:00:00", "2d 05h ")]
    [InlineData("1.00:00:00", "1d 00h ")]
    [InlineData("01:30:00", "01h 30m ")]
    [InlineData("00:01:30", "01m 30s ")]
    [InlineData("00:00:09", "09s ")]
    [InlineData("-00:00:09", "0m 0s ")]
    public void The_two_largest_units_are_told(string time, string text)
    {
        using TestDialogs dialogs = new();

        Assert.Equal(text, new BaseTimerFormatter().Get(TimeSpan.Parse(time)));
    }

    private static BaseTimer TenMinutes() => new(TimeSpan.FromMinutes(10), "Test/timer", "Test/finish");
}
