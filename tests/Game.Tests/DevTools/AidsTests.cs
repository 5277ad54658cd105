namespace TavinWendle.Tests.DevTools;

public class AidsTests
{
    [Fact]
    public void The_log_view_keeps_the_last_fifty_lines()
    {
        using HeadlessGame game = new();
        SceneObject host = new("log");
        SceneObject view = new("view", host);
        ScrollView scroll = new() { Content = new SceneObject("content", view).Add<UiRect>() };
        view.Add(scroll);
        LogsViewer viewer = new() { View = view, LogLabel = view.Add<Text>(), ScrollRect = scroll };
        host.Add(viewer);
        game.Frame();
        viewer.UpdateState(true);
        for (int i = 0; i < 51; i++)
        {
            Log.Info($"line {i}");
        }
        string[] lines = viewer.LogLabel.Value.Split('\n');
        Assert.Equal(50, lines.Length);
        Assert.StartsWith("line 1:Log => ", lines[0]);
    }

    [Theory]
    [InlineData(65.25, "01:05:250")]
    [InlineData(3600, "00:00:000")]
    public void The_stopwatch_shows_minutes_seconds_and_thousandths(double seconds, string shown)
    {
        using HeadlessGame game = new();
        GuiTimer timer = new SceneObject("timer").Add<GuiTimer>();
        game.Frame();
        timer.StartTimer();
        Clock.Scale = 100;
        for (double left = seconds; left > 1e-6; left -= 5)
        {
            game.Frame(Math.Min(left, 5) / 100);
        }
        Assert.Equal(shown, timer.Text);
    }
}
