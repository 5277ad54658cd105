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
    public Vector2 WayFor(Rect[] boxes, Rect ways) => WayFor(way => [.. boxes.Select(box => box.MoveBy(way))], ways);

    /// <summary>The same for boxes that also change their size on the way.</summary>
    public Vector2 WayFor(Func<Vector2, Rect[]> boxes, Rect ways)
    {
        Rect around = boxes(new Vector2(ways.X, ways.Y)).Concat(boxes(new Vector2(ways.Right, ways.Top))).Aggregate(static (one, other) => one.Union(other));
        FreePlace near = new([.. ranks.Select(rank => rank.Where(around.Overlaps).ToArray())]);
        return StepsOf(ways.X, ways.Right).SelectMany(x => StepsOf(ways.Y, ways.Top).Select(y => new Vector2(x, y)))
            .OrderBy(static way => way.LengthSquared())
            .MinBy(way => boxes(way) is var there
                ? (near.CountHidden(there), near.Hidden(0, there), MathF.Round(near.Hidden(1, there) / Glimpse), MathF.Round(near.Hidden(2, there) / Glimpse) + (way.Length() / (2 * Step))) : default);
    }

    /// <summary>Something has found its place. Whatever comes next should leave it free.</summary>
    public void Fill(Rect place) => ranks[1] = [.. ranks[1], place];

    /// <summary>How many things that must be free are hidden.</summary>
    public int CountHidden(Rect[] boxes) => ranks[0].Count(thing => Sights.IsHidden(thing, boxes));

    /// <summary>How much of what it must, should or may leave free lies below these boxes.</summary>
    public float Hidden(int rank, Rect[] boxes) => rank < ranks.Length ? ranks[rank].Sum(thing => Sights.Covered(thing, boxes)) : 0;

    private static IEnumerable<float> StepsOf(float first, float last) =>
        Enumerable.Range((int)(first / Step), (int)(last / Step) - (int)(first / Step) + 1).Select(step => Math.Clamp(step * Step, first, last));
}
