using System.Collections.Concurrent;

namespace TavinWendle.Engine;

/// <summary>The component works only beside others; an object without them gets them first.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class NeedsAttribute(params Type[] components) : Attribute
{
    private static readonly ConcurrentDictionary<Type, Type[]> s_known = new();

    public IReadOnlyList<Type> Components { get; } = components;

    internal static Type[] Of(Type component) => s_known.GetOrAdd(component, static type =>
        [.. type.GetCustomAttributes(typeof(NeedsAttribute), inherit: true).Cast<NeedsAttribute>().SelectMany(static needs => needs.Components)]);
}
