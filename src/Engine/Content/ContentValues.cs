using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace TavinWendle.Engine;

/// <summary>
/// Turns the words of content into values: the type of the property says what a word is. A type of its own takes part
/// with a static <c>Parse(string)</c> or a conversion from text.
/// </summary>
public static class ContentValues
{
    private static readonly ConcurrentDictionary<Type, Func<string, object>?> s_parsers = new();
    private static readonly char[] s_blanks = [' ', '\t', '\r', '\n'];

    /// <summary>Throws <see cref="FormatException"/> with a message for whoever wrote the text.</summary>
    public static object? Parse(Type type, string text)
    {
        if (Nullable.GetUnderlyingType(type) is { } inner)
        {
            return text.Length == 0 ? null : Parse(inner, text);
        }
        if (ItemType(type) is { } item)
        {
            return MakeList(type, [.. text.Split(s_blanks, StringSplitOptions.RemoveEmptyEntries).Select(word => Parse(item, word))]);
        }
        Func<string, object> parser = s_parsers.GetOrAdd(type, FindParser)
            ?? throw new FormatException($"a {type.Name} cannot be written as text");
        return parser(text);
    }

    public static bool CanParse(Type type) =>
        s_parsers.GetOrAdd(Nullable.GetUnderlyingType(type) ?? ItemType(type) ?? type, FindParser) is not null;

    /// <summary>What a list holds; null for anything that is no list.</summary>
    public static Type? ItemType(Type type)
    {
        if (type.IsArray)
        {
            return type.GetElementType();
        }
        return type.IsGenericType && type.GetGenericArguments().Length == 1 && typeof(IEnumerable).IsAssignableFrom(type)
            ? type.GetGenericArguments()[0]
            : null;
    }

    /// <summary>A list of the property's own type.</summary>
    public static object MakeList(Type type, IReadOnlyList<object?> items)
    {
        Type item = ItemType(type)!;
        if (type.IsArray)
        {
            Array array = Array.CreateInstance(item, items.Count);
            for (int i = 0; i < items.Count; i++)
            {
                array.SetValue(items[i], i);
            }
            return array;
        }
        IList list = (IList)Activator.CreateInstance(type.IsInterface ? typeof(List<>).MakeGenericType(item) : type)!;
        foreach (object? one in items)
        {
            list.Add(one);
        }
        return list;
    }

    private static Func<string, object>? FindParser(Type type)
    {
        if (type == typeof(string))
        {
            return static text => text.Replace("\\n", "\n", StringComparison.Ordinal);
        }
        if (type == typeof(bool))
        {
            return static text => bool.TryParse(text, out bool value) ? value : throw new FormatException($"\"{text}\" is neither true nor false");
        }
        if (type.IsEnum)
        {
            return text => ParseName(type, text);
        }
        if (type.IsPrimitive || type == typeof(decimal))
        {
            return text => ParseNumber(type, text);
        }
        if (type == typeof(Vector2))
        {
            return static text => Numbers(text, 1, 2) is [float x, .. float[] more] ? new Vector2(x, more.Length > 0 ? more[0] : x) : default;
        }
        if (type == typeof(Vector3))
        {
            return static text => Numbers(text, 2, 3) is [float x, float y, .. float[] more] ? new Vector3(x, y, more.Length > 0 ? more[0] : 0) : default;
        }
        if (type == typeof(Sprite))
        {
            return static text => Library.Current.Sprite(text);
        }
        if (type == typeof(object))
        {
            return static text => text;
        }
        return FindOwnParser(type);
    }

    private static Func<string, object>? FindOwnParser(Type type)
    {
        const BindingFlags ownStatic = BindingFlags.Static | BindingFlags.Public;
        MethodInfo? method = type.GetMethod("Parse", ownStatic, [typeof(string)])
            ?? type.GetMethods(ownStatic).FirstOrDefault(method => method.Name == "op_Implicit"
                && method.ReturnType == type && method.GetParameters()[0].ParameterType == typeof(string));
        if (method is not null && method.ReturnType == type)
        {
            return text => Invoke(method, [text]);
        }
        method = type.GetMethod("Parse", ownStatic, [typeof(string), typeof(IFormatProvider)]);
        return method is null ? null : text => Invoke(method, [text, CultureInfo.InvariantCulture]);
    }

    private static object Invoke(MethodInfo method, object[] arguments)
    {
        try
        {
            return method.Invoke(null, arguments)!;
        }
        catch (TargetInvocationException error) when (error.InnerException is { } inner)
        {
            throw inner as FormatException ?? new FormatException(inner.Message, inner);
        }
    }

    private static object ParseName(Type type, string text)
    {
        string[] names = Enum.GetNames(type);
        string[] words = text.Split(s_blanks, StringSplitOptions.RemoveEmptyEntries);
        bool isSet = type.IsDefined(typeof(FlagsAttribute), false);
        foreach (string word in words)
        {
            if (!names.Contains(word, StringComparer.Ordinal))
            {
                throw new FormatException($"there is no {type.Name} \"{word}\"{Nearest.Hint(word, names)}");
            }
        }
        return words.Length == 1 || (isSet && words.Length > 0)
            ? Enum.Parse(type, string.Join(',', words))
            : throw new FormatException($"\"{text}\" is not one {type.Name}");
    }

    private static object ParseNumber(Type type, string text)
    {
        try
        {
            return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            string kind = type == typeof(float) || type == typeof(double) || type == typeof(decimal) ? "number" : "whole number";
            throw new FormatException($"\"{text}\" is no {kind}", error);
        }
    }

    /// <summary>Numbers with blanks or commas between them.</summary>
    public static float[] Numbers(string text, int atLeast, int atMost)
    {
        string[] words = text.Split([.. s_blanks, ','], StringSplitOptions.RemoveEmptyEntries);
        float[] numbers = [.. words.Select(static word => (float)ParseNumber(typeof(float), word))];
        return numbers.Length >= atLeast && numbers.Length <= atMost
            ? numbers
            : throw new FormatException($"\"{text}\" should be {(atLeast == atMost ? $"{atLeast}" : $"{atLeast} to {atMost}")} numbers");
    }
}
