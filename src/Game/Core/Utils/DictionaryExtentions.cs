namespace TavinWendle;

public static class DictionaryExtentions
{
    public static string SerializeToPlainString(
        this IReadOnlyDictionary<string, string> map, string keyValueDelimiter, string pairsDelimiter) =>
        string.Join(pairsDelimiter, map.Select(pair => pair.Key + keyValueDelimiter + pair.Value));

    /// <summary>The map that the text holds. One damaged pair gives an empty map.</summary>
    public static Dictionary<string, string> DeserializePlainStringToDictionary(
        this string? src, string keyValueDelimiter, string pairsDelimiter)
    {
        Dictionary<string, string> map = [];
        foreach (string pair in (src ?? "").Split(pairsDelimiter, StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = pair.Trim().Split(keyValueDelimiter, StringSplitOptions.RemoveEmptyEntries);
            if (parts.Length < 2 || !map.TryAdd(parts[0], parts[1]))
            {
                return [];
            }
        }
        return map;
    }

    /// <summary>Adds all entries. A key that is already there is an error.</summary>
    public static void AddRange<TKey, TValue>(this Dictionary<TKey, TValue> target, IEnumerable<KeyValuePair<TKey, TValue>> source)
        where TKey : notnull
    {
        foreach ((TKey key, TValue value) in source)
        {
            target.Add(key, value);
        }
    }
}
