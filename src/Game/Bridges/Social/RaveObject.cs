/*
 * Holds the text format that the records share, and the helpers that write and read it. A derived
 * class overrides Serialize with Write and Deserialize with Pieces; Read creates an empty record
 * and lets it fill itself, and DeserializeList does that for each part of a list. Values are not
 * escaped, so a field must not contain a delimiter of the text it travels in, nor be the word NULL
 * itself.
 */
using System.Globalization;
using System.Text;

namespace RAVESDK;

/// <summary>
/// A record that crosses the bridge as one text: each field followed by the delimiter of its class, and "NULL" for one that
/// is absent. Lists and dictionaries have delimiters of their own, so they can stand inside a record.
/// </summary>
public class RaveObject
{
    /// <summary>
    /// Marks a number field that was present but empty; SafeConvertFloat returns it.
    /// </summary>
    public const float ERROR_FLOAT = float.NegativeInfinity;

    private const string Absent = "NULL";

    public static string delimiter => "<RaveObject>";
    public static string stringListDelimiter => "<ListRaveString>";
    public static string stringDictDelimiter => "<DictRaveString>";

    public virtual string Serialize() => "";

    public virtual void Deserialize(string? item)
    {
    }

    public static string SafeAppend(string s, string? toAppend, string delim) => s + (toAppend ?? Absent) + delim;

    public static string?[] SafeSplit(string? s, string delim)
    {
        ArgumentNullException.ThrowIfNull(s);
        // Only a piece that is exactly "NULL" becomes null; an empty piece stays an empty string.
        return Array.ConvertAll(s.Split(delim), static piece => piece == Absent ? null : piece);
    }

    public static string SerializeList<T>(List<T>? list) where T : RaveObject =>
        list is null ? Absent : string.Join(ListDelimiter<T>(), list.Select(static item => item.Serialize()));

    /// <summary>
    /// Null and empty differ: null gives "NULL", an empty list gives "".
    /// </summary>
    public static string SerializeList(List<string?>? list) =>
        list is null ? Absent : string.Join(stringListDelimiter, list.Select(static text => text ?? Absent));

    public static string SerializeDict(Dictionary<string, string?> dict) =>
        string.Join(stringDictDelimiter, dict.SelectMany(static entry => new[] { entry.Key, entry.Value ?? Absent }));

    public static List<T> DeserializeList<T>(string? listString) where T : RaveObject, new()
    {
        if (IsNothing(listString))
        {
            return [];
        }
        return [.. listString!.Split(ListDelimiter<T>(), StringSplitOptions.RemoveEmptyEntries).Select(Read<T>)];
    }

    /// <summary>
    /// Absent and empty entries are dropped, so a list of "a", null and "b" comes back as "a" and
    /// "b", and positions may shift.
    /// </summary>
    public static List<string> DeserializeList(string? listString) =>
        IsNothing(listString) ? [] : [.. SafeSplit(listString, stringListDelimiter).OfType<string>().Where(static text => text.Length > 0)];

    public static Dictionary<string, string?> DeserializeDict(string? dictString)
    {
        Dictionary<string, string?> dict = [];
        string?[] pieces = IsNothing(dictString) ? [] : SafeSplit(dictString, stringDictDelimiter);
        // Keys and values alternate: four pieces a, 1, b, NULL give a=1 and b=null. A last piece
        // without a partner is ignored.
        for (int i = 0; i + 1 < pieces.Length; i += 2)
        {
            // Assigning by index lets a later duplicate key replace the earlier one.
            dict[pieces[i] ?? throw new FormatException("a dictionary has an entry without a key")] = pieces[i + 1];
        }
        return dict;
    }

    /// <summary>An empty field has no number at all; one that is absent counts as 0.</summary>
    public static float SafeConvertFloat(string? s) => s is "" or Absent ? ERROR_FLOAT : ToNumber(s);

    public static bool StringToBool(string? s) => s is "True" or "true";

    public static string BoolToString(bool b) => b ? "True" : "False";

    /// <summary>
    /// Puts the delimiter behind the last text too, and writes a null as nothing rather than
    /// "NULL".
    /// </summary>
    public static string StringListToString(List<string?> strings, string delim)
    {
        StringBuilder text = new();
        strings.ForEach(item => text.Append(item).Append(delim));
        return text.ToString();
    }

    /// <summary>
    /// Must use the same culture as ToText, or decimal separators would be misread.
    /// </summary>
    internal static float ToNumber(string? text) =>
        text is null ? 0 : float.Parse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.CurrentCulture);

    internal static T Read<T>(string? text) where T : RaveObject, new()
    {
        T record = new();
        record.Deserialize(text);
        return record;
    }

    /// <summary>For fields that may be absent as a whole.</summary>
    internal static T? ReadOrNothing<T>(string? text) where T : RaveObject, new() => text is null or Absent ? null : Read<T>(text);

    /// <summary>
    /// Keeps seven significant digits: 12345678 becomes 1.234568E+07 where the decimal separator is
    /// a point.
    /// </summary>
    private protected static string ToText(float number) => number.ToString("G7", CultureInfo.CurrentCulture);

    private protected static string Write(string delim, params string?[] fields) =>
        string.Concat(fields.Select(field => SafeAppend("", field, delim)));

    private protected static string?[] Pieces(string? item, string delim, int fields)
    {
        string?[] pieces = SafeSplit(item, delim);
        // More pieces are allowed, since the closing delimiter leaves an empty one and
        // RaveMergeUser adds its key.
        return pieces.Length >= fields ? pieces : throw new FormatException($"{pieces.Length} pieces where {delim} has {fields} fields");
    }

    /// <summary>
    /// For RaveScore, "&lt;RaveObject&gt;" becomes "&lt;ListRaveScore&gt;". The class name is thus
    /// part of the format, and renaming a record class changes its lists.
    /// </summary>
    private static string ListDelimiter<T>() => delimiter.Replace(nameof(RaveObject), $"List{typeof(T).Name}", StringComparison.Ordinal);

    private static bool IsNothing(string? text) => text is null or "" or Absent;
}
