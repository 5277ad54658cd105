using System.Collections.Concurrent;
using System.Reflection;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>
/// A reader for an element that is neither an object nor a component, such as <c>state</c>. Its class has the element's
/// name in a <see cref="ContentNameAttribute"/> and a constructor without arguments.
/// </summary>
public interface IContentElement
{
    void Read(XElement element, ContentElement place);
}

/// <summary>The object inside which an element stands, and the ways to read what it holds.</summary>
public sealed class ContentElement
{
    private readonly TemplateBuilder m_builder;
    private readonly Reading m_reading;

    internal ContentElement(TemplateBuilder builder, SceneObject host, Reading reading)
    {
        m_builder = builder;
        Host = host;
        m_reading = reading;
    }

    public SceneObject Host { get; }

    /// <summary>Adds the component that the element describes to an object, by default to the one around it.</summary>
    public Component? ReadComponent(XElement element, SceneObject? target = null) =>
        m_builder.ReadComponent(target ?? Host, element, m_reading);

    public void Fault(XElement element, string text) => m_builder.Fault(element, text);
}

internal static class ContentElements
{
    private static readonly ConcurrentDictionary<string, IContentElement?> s_known = new();

    public static IContentElement? Find(string name)
    {
        if (s_known.TryGetValue(name, out IContentElement? known))
        {
            return known;
        }
        Type? type = ComponentTypes.Users().SelectMany(static assembly => assembly.GetTypes())
            .FirstOrDefault(type => typeof(IContentElement).IsAssignableFrom(type)
                && type.GetCustomAttributes<ContentNameAttribute>(false).Any(own => own.Name == name));
        return s_known[name] = type is null ? null : (IContentElement)Activator.CreateInstance(type)!;
    }
}
