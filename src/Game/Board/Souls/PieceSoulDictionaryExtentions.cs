/*
 * Copies and re-keys maps of souls. Clone duplicates each soul but reuses the key objects.
 */
namespace TavinWendle;

public static class PieceSoulDictionaryExtentions
{
    public static Dictionary<object, PieceSoul> Clone(this Dictionary<object, PieceSoul> souls)
    {
        Dictionary<object, PieceSoul> copy = new(souls.Count);
        foreach ((object key, PieceSoul soul) in souls)
        {
            copy.Add(key, soul.Clone());
        }

        return copy;
    }

    public static void RenameKeyTo(this Dictionary<object, PieceSoul> souls, object from, object to)
    {
        // A missing key changes nothing; a soul already stored under the new key is replaced.
        if (souls.Remove(from, out PieceSoul? soul))
        {
            souls[to] = soul;
        }
    }
}
