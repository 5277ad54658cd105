namespace TavinWendle.Tests.Map;

public class LandTests
{
    /// <summary>The longest way from one pin to the next: over Millbrook's bridge.</summary>
    private const float Reach = 500;

    [Theory]
    [InlineData(Scenes.MapEngland)]
    [InlineData(Scenes.MapFrance)]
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

    private static Vector3 Place(LevelData level) =>
        MapController.GetLevelButton(level.Id)?.Host.Position ?? throw new InvalidOperationException($"{level.Id} has no pin");
}
