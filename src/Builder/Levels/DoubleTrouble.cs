/*
 * Lays a level from one of a fixed list of pairs of obstacles. Lay picks a pair that the level's
 * land allows, puts its goal in front, then runs its two steps on the same draft. A step either
 * lays something through Obstacles or sets the draft's First text.
 */
namespace TavinWendle.Builder.Levels;

/// <summary>Two things in the way that the player knows from earlier levels.</summary>
internal static class DoubleTrouble
{
    /// <summary>
    /// Sorted by FromLand, which the choice in Lay relies on. Trolls and FallingWalls both set
    /// First, so they must not share a pair: the second would overwrite the first.
    /// </summary>
    private static readonly (int FromLand, string Goal, int Count, Func<LevelDraft, bool> First, Func<LevelDraft, bool> Second)[] s_pairs =
    [
        (2, "DestroySoul_WB", 2, Clouds, Walls),
        (2, "DestroySoul_CB", 1, Frogs, Chests),
        (2, "DestroySoul_WB", 2, Trolls, Walls),
        (2, "DestroySoul_WB", 3, FallingWalls, Clouds),
        (2, "DestroySoul_CB", 1, Fog, Chests),
        (2, "Build_A3", 4, Trolls, Clouds),
        (3, "DestroySoul_IB", 2, Ice, Clouds),
        (3, "DestroySoul_IB", 2, Ice, Frogs),
        (4, "DestroySoul_SM", 1, Swamps, Chests),
        (4, "DestroySoul_SM", 1, Swamps, Ice),
        (5, "DestroySoul_CH", 1, Chains, Ice),
        (5, "DestroySoul_CH", 1, Chains, Walls),
        (5, "Build_E4", 2, Sprouts, Trolls),
        (6, "DestroySoul_SM", 1, Swamps, Frogs),
    ];

    /// <summary>
    /// Needs a World of at least 2, since no pair is open before that. The goal has already been
    /// changed when this returns false.
    /// </summary>
    public static bool Lay(LevelDraft level)
    {
        // The smaller of two draws is counted back from the end. With the six pairs of land 2 and
        // even draws, the last comes up 11 times in 36, the first once.
        var known = Array.FindAll(s_pairs, pair => pair.FromLand <= level.Plan.World);
        // The newest ones are met more often.
        (int _, string goal, int count, Func<LevelDraft, bool> first, Func<LevelDraft, bool> second) =
            known[known.Length - 1 - Math.Min(level.Chance.Next(0, known.Length), level.Chance.Next(0, known.Length))];
        // Any earlier goal of this name goes, so that it stands once, with the pair's count.
        level.Goals.RemoveAll(one => one.Name == goal);
        level.Goals.Insert(0, (goal, count));
        // The second step is not run if the first one fails.
        return first(level) && second(level);
    }

    private static bool Clouds(LevelDraft level)
    {
        Obstacles.Clouds(level, 2, 3);
        return true;
    }

    private static bool Walls(LevelDraft level)
    {
        Obstacles.Walls(level, 2, 1);
        return true;
    }

    private static bool Frogs(LevelDraft level)
    {
        Obstacles.Frogs(level, 2);
        return true;
    }

    private static bool Chests(LevelDraft level)
    {
        Obstacles.Chests(level, 1, 2, "A3");
        return true;
    }

    private static bool Trolls(LevelDraft level)
    {
        level.First = "$R(5) B1 $R(9) B1 $R(9) B1 $R(9) B1 $R(30)";
        return true;
    }

    private static bool FallingWalls(LevelDraft level)
    {
        // Gives eight E2_2 with a $R(7) before each and one more at the end.
        level.First = string.Join(' ', Enumerable.Repeat("$R(7) E2_2", 8)) + " $R(7)";
        return true;
    }

    private static bool Fog(LevelDraft level)
    {
        Obstacles.Fog(level, 0.35);
        return true;
    }

    private static bool Ice(LevelDraft level)
    {
        Obstacles.Ice(level, 2, 2, "A3");
        return true;
    }

    private static bool Swamps(LevelDraft level)
    {
        Obstacles.Swamps(level, 1, 4);
        return true;
    }

    /// <summary>
    /// The only step here that can fail; its result decides that of Lay.
    /// </summary>
    private static bool Chains(LevelDraft level) => Obstacles.Chains(level, 2, "Build_A3=\"2\"");

    private static bool Sprouts(LevelDraft level)
    {
        Obstacles.Sprouts(level, 2, 1);
        return true;
    }
}
