namespace TavinWendle;

public static class ListExtentions
{
    /// <summary>A new list in random order.</summary>
    public static List<T> Shuffle<T>(this IReadOnlyList<T> list) => list.Shuffle(new SubtractiveGenerator());

    /// <summary>A new list in an order drawn from the generator: one number for each element.</summary>
    public static List<T> Shuffle<T>(this IReadOnlyList<T> list, SubtractiveGenerator rnd)
    {
        if (list.Count < 2)
        {
            return [.. list];
        }
        int[] keys = new int[list.Count];
        for (int i = 0; i < keys.Length; i++)
        {
            keys[i] = rnd.Next();
        }
        // Equal keys must keep their order, which Sort does not promise.
        return [.. Enumerable.Range(0, keys.Length).OrderBy(i => keys[i]).Select(i => list[i])];
    }

    public static void Swap<T>(this IList<T> list, int index1, int index2)
    {
        T first = list[index1];
        T second = list[index2];
        list[index1] = second;
        list[index2] = first;
    }

    public static string SerializeToPlainString(this IReadOnlyList<string> list, string delimiter) => string.Join(delimiter, list);

    /// <summary>The parts of the text without the empty ones.</summary>
    public static List<string> DeserializePlainStringToList(this string? src, string delimiter) =>
        src is null ? [] : [.. src.Split(delimiter, StringSplitOptions.RemoveEmptyEntries)];
}

public static class HashSetExtentions
{
    public static string SerializeToPlainString(this HashSet<string> set, string delimiter) => string.Join(delimiter, set);

    public static HashSet<string> DeserializePlainStringToHashSet(this string? src, string delimiter) =>
        [.. src.DeserializePlainStringToList(delimiter)];
}
