namespace TavinWendle;

/// <summary>Room on the map for what comes where the player happens to be. Everything else has its own place there.</summary>
public static class FreePlace
{
    private const float Step = 10;

    /// <summary>Nobody misses so little of what may be covered. It is worth two steps.</summary>
    private const float Glimpse = 300;

    /// <summary>The shortest way for this box to where it hides least.</summary>
    /// <param name="ways">So far it may go.</param>
    /// <param name="taken">What it must leave free.</param>
    /// <param name="rest">What it covers only where nothing else is left.</param>
    public static Vector2 FindWay(Rect box, Rect ways, IEnumerable<Rect> taken, IEnumerable<Rect> rest)
    {
        Rect around = box.MoveBy(new Vector2(ways.X, ways.Y)).Union(box.MoveBy(new Vector2(ways.Right, ways.Top)));
        (Rect[] wanted, Rect[] others) = ([.. taken.Where(around.Overlaps)], [.. rest.Where(around.Overlaps)]);
        (Vector2 best, (int, float, float) least) = (default, (int.MaxValue, 0, 0));
        foreach (Vector2 way in StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y))).OrderBy(static way => way.LengthSquared()))
        {
            Rect there = box.MoveBy(way);
            float length = way.Length() / (2 * Step);
            (int, float, float) cost = (wanted.Count(thing => Sights.IsHidden(thing, [there])), Sights.Covered(there, wanted), MathF.Round(Sights.Covered(there, others) / Glimpse) + length);
            (best, least) = cost.CompareTo(least) < 0 ? (way, cost) : (best, least);
            if (cost == (0, 0, length))
            {
                // It hides nothing, and the others are farther.
                break;
            }
        }
        return best;
    }

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(step => Math.Clamp(step * Step, first, last));
}
