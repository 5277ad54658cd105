namespace TavinWendle.Tests.Map;

public class LandTests
{
    /// <summary>The longest way from one pin to the next: over Millbrook's bridge.</summary>
    private const float Reach = 500;

    [Theory]
    [InlineData(Scenes.MapEngland)]
    [InlineData(Scenes.MapFrance)]
    [InlineData(Scenes.MapWorld3)]
    [InlineData(Scenes.MapWorld4)]
    [InlineData(Scenes.MapWorld5)]
    [InlineData(Scenes.MapWorld6)]
    public void Every_level_of_a_land_has_its_pin_in_reach_of_the_road(Scenes land)
    {
        using TestMap map = new(map: land);
        map.Open();
        // The lesson before the first land is played without a map.
        LevelData[] levels = [.. LevelsController.Instance.Levels.Values.Where(static level => level.Id != "0")];

        Assert.All(levels, level =>
        {
            IEnumerable<LevelData> near = levels.Contains(level.Prev) ? [level.Prev!] : levels.Where(other => other.IsMain && other != level);
            Assert.InRange(near.Min(other => Vector3.Distance(Place(other), Place(level))), 60, Reach);
        });
    }

    [Fact]
    public void The_road_of_a_land_without_stories_is_open()
    {
        using TestMap map = new(map: Scenes.MapFrance);
        map.Open();
        foreach (string level in (string[])["w2-1", "w2-2", "w2-3", "w2-4", "w2-5"])
        {
            Assert.Equal(level, TestMap.Map.PlayerAvatar.CurrentPosition);
            map.Play(level);
            map.Win(level);
            map.FinishRoad();
        }
        Assert.Equal("w2-6", TestMap.Map.PlayerAvatar.CurrentPosition);
    }

    private static Vector3 Place(LevelData level) =>
        MapController.GetLevelButton(level.Id)?.Host.Position ?? throw new InvalidOperationException($"{level.Id} has no pin");
}
