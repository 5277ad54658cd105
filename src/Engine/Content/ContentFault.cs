namespace TavinWendle.Engine;

/// <summary>Where something stands in a text file of content.</summary>
public readonly record struct ContentPlace(string File, int Line)
{
    public override string ToString() => $"{File}({Line})";
}

/// <summary>Something wrong in content: the place and, if there is one, the cure.</summary>
public sealed record ContentFault(ContentPlace Place, string Text)
{
    /// <summary>The template may be finished by one that is made from it or holds it, so alone it proves nothing.</summary>
    public bool MayBeMendedOutside { get; init; }

    /// <summary>A picture, sound or text is missing: the game shows that, and goes on. The build refuses it unless the plan says that it is to come.</summary>
    public bool IsMissingThing { get; init; }

    /// <inheritdoc cref="IsMissingThing"/>
    public static ContentFault Missing(ContentPlace place, string text) => new(place, text) { IsMissingThing = true };

    public override string ToString() => $"{Place}: {Text}";
}

/// <summary>Finds the word that was probably meant.</summary>
public static class Nearest
{
    /// <summary>The end of an error message: <c>; did you mean "A1"?</c>, or nothing if no candidate comes near.</summary>
    public static string Hint(string wrong, IEnumerable<string> candidates) =>
        Of(wrong, candidates) is { } right ? $"; did you mean \"{right}\"?" : "";

    public static string? Of(string wrong, IEnumerable<string> candidates)
    {
        string? best = null;
        int bestDistance = Math.Max(2, wrong.Length / 3) + 1;
        foreach (string candidate in candidates)
        {
            int distance = Distance(wrong, candidate, bestDistance);
            if (distance < bestDistance)
            {
                best = candidate;
                bestDistance = distance;
            }
        }
        return best;
    }

    /// <summary>How many letters must be added, removed or changed; case costs nothing.</summary>
    private static int Distance(string from, string to, int limit)
    {
        if (Math.Abs(from.Length - to.Length) >= limit)
        {
            return limit;
        }
        int[] above = [.. Enumerable.Range(0, to.Length + 1)];
        int[] row = new int[to.Length + 1];
        for (int i = 1; i <= from.Length; i++)
        {
            row[0] = i;
            for (int k = 1; k <= to.Length; k++)
            {
                int change = char.ToUpperInvariant(from[i - 1]) == char.ToUpperInvariant(to[k - 1]) ? 0 : 1;
                row[k] = Math.Min(Math.Min(row[k - 1], above[k]) + 1, above[k - 1] + change);
            }
            (above, row) = (row, above);
        }
        return above[to.Length];
    }
}
