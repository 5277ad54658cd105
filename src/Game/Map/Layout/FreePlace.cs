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
        Rect all = boxes.Aggregate(static (one, other) => one.Union(other));
        Rect around = Rect.Between(new Vector2(all.X + ways.X, all.Y + ways.Y), new Vector2(all.Right + ways.Right, all.Top + ways.Top));
        FreePlace near = new([.. ranks.Select(rank => rank.Where(around.Overlaps).ToArray())]);
        return StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y)))
            .OrderBy(static way => way.LengthSquared())
            .MinBy(way => (near.Hidden(0, boxes, way), MathF.Round(near.Hidden(1, boxes, way) / Glimpse), MathF.Round(near.Hidden(2, boxes, way) / Glimpse) + (way.Length() / (2 * Step))));
    }

    /// <summary>How much of what it must, should or may leave free lies below these boxes.</summary>
    public float Hidden(int rank, Rect[] boxes, Vector2 way) => rank < ranks.Length ? boxes.Sum(box => Sights.Covered(box.MoveBy(way), ranks[rank])) : 0;

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(step => Math.Clamp(step * Step, first, last));
}
