using System.Reflection;

namespace Tarnwick.Core;

/// <summary>Enumeration values from texts.</summary>
public static class EnumUtils
{
    /// <summary>The value that the text names: in any letter case, as a list with commas, or as a number.</summary>
    public static T ParseEnum<T>(string value) where T : struct, Enum => Enum.Parse<T>(value, ignoreCase: true);

    /// <summary>True only for a name exactly as it is declared.</summary>
    public static bool TryParse<T>(string text, out T value) where T : struct, Enum
    {
        ArgumentNullException.ThrowIfNull(text);
        value = default;
        return Array.IndexOf(Enum.GetNames<T>(), text) >= 0 && Enum.TryParse(text, out value);
    }

    public static IEnumerable<T> GetValues<T>() where T : struct, Enum => Enum.GetValues<T>();

    /// <summary>The one attribute of this kind on the member that has the value.</summary>
    public static TAttribute? GetAttribute<TAttribute>(Enum value) where TAttribute : Attribute
    {
        FieldInfo member = value.GetType().GetField(value.ToString())
            ?? throw new ArgumentException($"no member of {value.GetType().Name} has the value {value}", nameof(value));
        object[] found = member.GetCustomAttributes(typeof(TAttribute), inherit: false);
        return found.Length <= 1
            ? (TAttribute?)found.FirstOrDefault()
            : throw new InvalidOperationException($"{value} has more than one {typeof(TAttribute).Name}");
    }
}
