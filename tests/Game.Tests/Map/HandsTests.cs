namespace TavinWendle.Tests.Map;

public class HandsTests
{
    private const double SecondsToAct = 3;

    [Theory]
    [InlineData("the card of a task", "TaskSlot")]
    [InlineData("the drawer of helpers", "openTogle")]
    [InlineData("a level", "Level (3)")]
    [InlineData("the way on", "BtnPlayNext")]
    [InlineData("the lands", "BtnMiniMap")]
    [InlineData("stones", "ButtonStones")]
    [InlineData("settings", "Settings")]
    public void What_a_click_opens_on_the_map_opens_for_every_hand(string what, string name)
    {
        string wanted = Click(name, Hands.ClickStill, out string before);
        Assert.NotEqual(before, wanted);
        foreach ((string hand, Action<HeadlessGame, Vector2> click) in Hands.Restless)
        {
            string got = Click(name, click, out _);
            Assert.True(wanted == got, $"{wanted}\n\nis what {what} should do, but not for somebody who {hand}:\n\n{got}");
        }
    }

    /// <summary>All else is locked while they speak.</summary>
    [Fact]
    public void A_double_click_hurries_one_of_two_speakers()
    {
        using TestMap map = new();
        Talk talk = new SceneObject("talk").Add<Talk>();
        map.Game.Seconds(1);

        Hands.ClickStill(map.Game, Screen.Size / 2);
        map.Game.Seconds(0.3);
        Hands.ClickStill(map.Game, Screen.Size / 2);
        map.Game.Seconds(1);
        Assert.Equal(1, talk.Heard);

        Hands.ClickStill(map.Game, Screen.Size / 2);
        map.Game.Seconds(1);
        Assert.Equal(2, talk.Heard);
    }

    private static string Click(string name, Action<HeadlessGame, Vector2> click, out string before)
    {
        using TestMap map = new();
        for (int level = 1; level < 7; level++)
        {
            LevelsController.Instance.SetStageCompleted($"{level}", 1, 0);
        }
        TaskService.Instance.SetManager(TaskManager.CreateAndInit());
        TaskService.Current!.SelectFirstSecondaryQueststIfNeeded();
        map.Open();
        map.Game.Seconds(5);
        SceneObject thing = Scene.FindAll<Control>().Select(static one => one.Host).First(one => one.Path.Contains(name, StringComparison.Ordinal));
        before = Look();
        double end = Clock.RealTime + SecondsToAct;
        click(map.Game, Camera.Main.ToScreen(thing.Position));
        map.Game.Until(() => Clock.RealTime >= end);
        return Look();

        static string Look() => $"{Hands.Result}\nhelpers {TestMap.Map.TopPanelController.CloseTogle.Host.Active}, view {Camera.Main.Size:0}";
    }
}

internal sealed class Talk : StoryLook
{
    private const float LongWords = 30;

    public int Heard { get; private set; }

    protected override void OnStarted() => Play(Scene());

    private IEnumerable<Wait> Scene()
    {
        using IDisposable input = HoldInput();
        MicroBubbleGenerator words = Host.Add<MicroBubbleGenerator>();
        for (; Heard < 2; Heard++)
        {
            yield return Say(words, LongWords);
        }
    }
}
