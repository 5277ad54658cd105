namespace TavinWendle.Builder.Levels;

/// <summary>Two things in the way that the player knows from earlier levels.</summary>
internal static class DoubleTrouble
{
    private static readonly (int FromLand, Func<LevelDraft, bool> First, Func<LevelDraft, bool> Second)[] s_pairs =
    [
        (2, Clouds, Walls),
        (2, Frogs, Chests),
        (2, Trolls, Walls),
        (2, FallingWalls, Clouds),
        (2, Fog, Chests),
        (2, Trolls, Clouds),
        (3, Ice, Clouds),
        (3, Ice, Frogs),
        (4, Swamps, Chests),
        (4, Swamps, Ice),
        (5, Chains, Ice),
        (5, Chains, Walls),
        (5, Sprouts, Trolls),
        (6, Swamps, Frogs),
    ];

    public static bool Lay(LevelDraft level)
    {
        (int, Func<LevelDraft, bool> First, Func<LevelDraft, bool> Second)[] known = Array.FindAll(s_pairs, pair => pair.FromLand <= level.Plan.World);
        // The newest ones are met more often.
        int chosen = known.Length - 1 - Math.Min(level.Chance.Next(0, known.Length), level.Chance.Next(0, known.Length));
        return known[chosen].First(level) && known[chosen].Second(level);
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

    private static bool Chains(LevelDraft level) => Obstacles.Chains(level, 2, "Build_A3=\"2\"");

    private static bool Sprouts(LevelDraft level)
    {
        Obstacles.Sprouts(level, 2, 1);
        return true;
    }
}
