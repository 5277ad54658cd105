namespace TavinWendle.Tests.Map;

public sealed class TalkTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("Free", null, null, "13")]
    [InlineData("Free", "Free Gone", null, null)]
    [InlineData("Caught", "Free Gone", null, "13")]
    [InlineData("Caught", null, "Caught", "13")]
    [InlineData("Free", null, "Caught", null)]
    public void A_level_stays_closed_while_the_story_says_so(string state, string? openIn, string? closedIn, string? closedLevel)
    {
        SceneObject john = new("John");
        john.Add(new FsmObject { CurrentState = new FsmState("John", state) });
        MapBlocker blocker = new() { Level = "13", StatesWhenUnlocked = [.. openIn?.Split(' ') ?? []], StatesWhenLocked = [.. closedIn?.Split(' ') ?? []] };
        john.Add(blocker);

        Assert.Equal(closedLevel, blocker.GetLockedLevel());
    }

    [Fact]
    public void A_talk_gives_each_speaker_his_lines_in_turn()
    {
        MapMultiBober talk = new() { Lines = "John: a\nJohn: b\nc\nSherif: d" };

        Assert.Equal(["John $a $b", "Tavin $c", "Sherif $d"], talk.Defs.Select(static one => $"{one.BoberType} {string.Join(' ', one.Texts)}"));
        Assert.Equal([Direction.Right, Direction.Left, Direction.Right], talk.Defs.Select(static one => one.Direction));
    }

    [Fact]
    public void Fireworks_end_with_their_map()
    {
        SceneObject sky = new("sky");
        SceneObject[] places = [new("a", sky), new("b", sky), new("c", sky)];
        int ended = 0;
        MapSpawnFireworks fireworks = new()
        {
            FireWorkPrefab = SceneObject.Draft("rocket"), FireworksEmmiters = [.. places], TimeBetweenCreateFireworks = [1, 1], LifetimeFireworks = [9, 9],
        };
        fireworks.CloseCallback = () =>
        {
            ended++;
            fireworks.SpawnFireworks();
        };
        sky.Add(fireworks);
        fireworks.SpawnFireworks();

        m_game.Seconds(1.5);
        Assert.Equal([1, 1, 0], places.Select(static place => place.ChildCount));
        m_game.Seconds(1.6);
        Assert.Equal(1, ended);

        sky.Destroy();
        m_game.Seconds(10);
        Assert.Equal(1, ended);
    }
}
