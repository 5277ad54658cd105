namespace TavinWendle.BackendService;

/// <summary>Somebody who plays along, though no person sits behind him.</summary>
/// <param name="Start">The levels that he had won when the player joined him, counted through all lands.</param>
/// <param name="LevelsPerDay">How fast he goes on.</param>
public sealed record Neighbour(string Name, int Start, double LevelsPerDay)
{
    /// <summary>No player's id has a dot.</summary>
    public string Id { get; } = $"village.{Name.ToLowerInvariant()}";

    /// <summary>The neighbour's face among the game's pictures.</summary>
    public string Picture => $"Friends/{Name.ToLowerInvariant()}";
}

/// <summary>The people of the valley, who are every player's friends. They play on, think of him now and then, and answer.</summary>
public static class Neighbours
{
    private const int Lands = 7;
    private const int LevelsOfLand = 45;

    public static IReadOnlyList<Neighbour> All { get; } =
    [
        new("Ada", 6, 1.7), new("Otto", 3, 0.6), new("Clara", 9, 2.1), new("Bruno", 9, 1.2),
        new("Greta", 13, 0.9), new("Hugo", 17, 1.4), new("Ida", 17, 2.4), new("Emil", 17, 0.8),
        new("Wanda", 22, 1.1), new("Jasper", 26, 0.7), new("Nora", 31, 1.6), new("Felix", 31, 1.0),
        new("Selma", 38, 0.9), new("Tilda", 44, 1.3), new("Anton", 57, 1.1), new("Rosa", 71, 0.8),
        new("Moritz", 104, 0.9), new("Lotte", 150, 1.2), new("Viktor", 208, 0.6), new("Bertha", 281, 0.4),
    ];

    public static Neighbour? Find(string id) => All.FirstOrDefault(one => one.Id == id);

    /// <summary>The level at which he stands after some time. Nobody goes back, whatever the clock says, and the road ends with the last land.</summary>
    public static (int World, string Level) PositionOf(Neighbour neighbour, TimeSpan sinceJoined)
    {
        int won = (int)Math.Clamp(neighbour.Start + neighbour.LevelsPerDay * sinceJoined.TotalDays, neighbour.Start, Lands * LevelsOfLand) - 1;
        int world = won / LevelsOfLand + 1;
        int level = won % LevelsOfLand + 1;
        return (world, world == 1 ? $"{level}" : $"w{world}-{level}");
    }
}
