using TavinWendle.Tests.Map;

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

    [Fact]
    public void Developers_set_the_castle_on_fire_again()
    {
        using TestMap map = new();
        DeveloperSwitch.Remember(true);
        map.Open();
        map.Game.Seconds(1);
        CurrencyHelper.AddResource(CurrencyType.SpecialWater, 3, "test", true);
        SceneObject castle = FsmController.Instance.GetFsmObject("Castle")!.Host;
        Assert.True(StoryVerbs.IsIn(FsmStateCastle.Disabled));

        Button reset = Assert.Single(castle.FindAll<Button>(), static button => button.Host.Find<Text>()?.Value == "Castle");
        reset.Press();
        map.Game.Until(static () => FsmController.Instance.GetStateOfObject("Castle") == new FsmState(FsmStateCastle.QuestBubble), atMost: 10);
        Assert.Equal(0, CurrencyHelper.GetResourceAmount(CurrencyType.SpecialWater));
    }
}
