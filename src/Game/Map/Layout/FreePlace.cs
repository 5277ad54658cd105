namespace TavinWendle;

/// <summary>Room on the map for something that comes over it.</summary>
/// <param name="ranks">What it must leave free, then what it should, and at last what it covers only where nothing else is left.</param>
public sealed class FreePlace(params Rect[][] ranks)
{
    private const float Step = 10;

    /// <summary>Nobody misses so little of what may be covered. It is worth two steps.</summary>
    private const float Glimpse = 300;

    /// <summary>The shortest way for all these boxes together to where they hide least.</summary>
    /// <param name="ways">So far they may go.</param>
    public Vector2 WayFor(Rect[] boxes, Rect ways)
    {
        Rect all = Rect.Around(boxes);
        Rect around = all.MoveBy(new Vector2(ways.X, ways.Y)).Union(all.MoveBy(new Vector2(ways.Right, ways.Top)));
        FreePlace near = new([.. ranks.Select(rank => rank.Where(around.Overlaps).ToArray())]);
        (Vector2 best, (int, float, float, float) least) = (default, (int.MaxValue, 0, 0, 0));
        foreach (Vector2 way in StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y))).OrderBy(static way => way.LengthSquared()))
        {
            Rect[] there = [.. boxes.Select(box => box.MoveBy(way))];
            float length = way.Length() / (2 * Step);
            (int, float, float, float) cost = (near.CountHidden(there), near.Hidden(0, there), MathF.Round(near.Hidden(1, there) / Glimpse), MathF.Round(near.Hidden(2, there) / Glimpse) + length);
            if (cost.CompareTo(least) < 0)
            {
                (best, least) = (way, cost);
            }
            if (cost == (0, 0, 0, length))
            {
                // It hides nothing, and the others are farther.
                break;
            }
        }
        return best;
    }

    /// <summary>Something has found its place. Whatever comes next should leave it free.</summary>
    public void Fill(Rect place) => ranks[1] = [.. ranks[1], place];

    /// <summary>How much of what it must, should or may leave free lies below these boxes.</summary>
    public float Hidden(int rank, Rect[] boxes) => rank < ranks.Length ? ranks[rank].Sum(thing => Sights.Covered(thing, boxes)) : 0;

    /// <summary>How many things that must be free are hidden.</summary>
    private int CountHidden(Rect[] boxes) => ranks[0].Count(thing => Sights.IsHidden(thing, boxes));

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(step => Math.Clamp(step * Step, first, last));
}
