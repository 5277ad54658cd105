using System.Collections.Concurrent;
using System.Reflection;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>
/// Something that content describes in an element of its own, such as an animator. A property of such a type takes the
/// name of the file, or the element itself inside the component. The root of such a file has the type's
/// <see cref="ContentNameAttribute"/>.
/// </summary>
public interface IDescribed<TSelf> where TSelf : IDescribed<TSelf>
{
    /// <summary>Throws <see cref="FormatException"/> with a message for whoever wrote the element.</summary>
    static abstract TSelf Read(XElement element);
}

internal static class Described
{
    private static readonly ConcurrentDictionary<string, Type?> s_roots = new();

    /// <summary>What a file with this root describes.</summary>
    public static Type? Find(string root) => s_roots.GetOrAdd(root, static name =>
        ComponentTypes.Users().SelectMany(static assembly => assembly.GetTypes())
            .FirstOrDefault(type => Is(type) && type.GetCustomAttributes<ContentNameAttribute>(false).Any(own => own.Name == name)));

    public static bool Is(Type type) => !type.IsGenericTypeDefinition && type.GetInterfaces().Any(part =>
        part.IsGenericType && part.GetGenericTypeDefinition() == typeof(IDescribed<>) && part.GetGenericArguments()[0] == type);

    public static object Read(Type type, XElement element)
    {
        MethodInfo read = typeof(Described).GetMethod(nameof(ReadAs), BindingFlags.Static | BindingFlags.NonPublic)!.MakeGenericMethod(type);
        return read.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [element], null)!;
    }

    private static T ReadAs<T>(XElement element) where T : IDescribed<T> => T.Read(element);
}
