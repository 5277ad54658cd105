using System.Text;

namespace TavinWendle;

public static class StringExtentions
{
    /// <summary>How often the text is found, without overlaps.</summary>
    public static int CountSubstrings(this string input, string substringToCount, bool ignoreCase)
    {
        if (substringToCount.Length == 0)
        {
            return 0;
        }
        StringComparison comparison = ignoreCase ? StringComparison.InvariantCultureIgnoreCase : StringComparison.InvariantCulture;
        int count = 0;
        for (int at = 0; (at = input.IndexOf(substringToCount, at, comparison)) >= 0; at += substringToCount.Length)
        {
            count++;
        }
        return count;
    }

    public static string Base64Encode(this string plainText) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plainText));

    public static string Base64Decode(this string base64EncodedData) =>
        Encoding.UTF8.GetString(Convert.FromBase64String(base64EncodedData));
}

public static class IComparableExtension
{
    /// <summary>Between both bounds, without them.</summary>
    public static bool InRange<T>(this T value, T from, T to) where T : IComparable<T> =>
        value.CompareTo(from) > 0 && value.CompareTo(to) < 0;
}
