using System.Text.RegularExpressions;

namespace TavinWendle;

/// <summary>Cuts objects out of a JSON text, letter for letter.</summary>
public static class JsonHelper
{
    /// <summary>The first object that follows the member name, or nothing.</summary>
    public static string? GetJsonObject(string jsonString, string handle) =>
        Find(jsonString, handle, "") is { Success: true } found ? ObjectAt(jsonString, found.Index + found.Length - 1, out _) : null;

    /// <summary>All objects that follow the member name, or nothing.</summary>
    public static IReadOnlyList<string>? GetJsonObjects(string jsonString, string handle)
    {
        List<string> objects = [];
        for (Match found = Find(jsonString, handle, ""); found.Success; found = found.NextMatch())
        {
            objects.Add(ObjectAt(jsonString, found.Index + found.Length - 1, out _));
        }
        return objects.Count > 0 ? objects : null;
    }

    /// <summary>The objects of the array that follows the member name, or nothing.</summary>
    public static IReadOnlyList<string>? GetJsonObjectArray(string jsonString, string handle)
    {
        Match found = Find(jsonString, handle, @"\[\s*");
        if (!found.Success)
        {
            return null;
        }
        List<string> objects = [];
        int at = found.Index + found.Length - 1;
        while (jsonString[at] != ']')
        {
            if (jsonString[at] == '{')
            {
                objects.Add(ObjectAt(jsonString, at, out at));
            }
            else
            {
                at++;
            }
        }
        return objects;
    }

    private static Match Find(string text, string handle, string before) => Regex.Match(text, $"\"{handle}\"\\s*:\\s*{before}{{");

    // A brace inside a text is no brace.
    private static string ObjectAt(string text, int start, out int end)
    {
        int depth = 0;
        bool isText = false;
        for (end = start; end < text.Length; end++)
        {
            char sign = text[end];
            if (isText)
            {
                end += sign == '\\' ? 1 : 0;
                isText = sign != '"';
                continue;
            }
            isText = sign == '"';
            depth += sign == '{' ? 1 : sign == '}' ? -1 : 0;
            if (depth == 0)
            {
                end++;
                return text[start..end];
            }
        }
        throw new FormatException("the object has no end");
    }
}
