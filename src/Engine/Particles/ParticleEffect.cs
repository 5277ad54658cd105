using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>A named look for particle systems: settings that many of them share.</summary>
[ContentName("effect")]
public sealed class ParticleEffect : IDescribed<ParticleEffect>
{
    private readonly List<(AuthoredProperty Property, object? Value)> m_settings = [];

    public static ParticleEffect Read(XElement element)
    {
        ParticleEffect effect = new();
        foreach (XAttribute attribute in element.Attributes().Where(static attribute => attribute.Name != "name"))
        {
            string name = attribute.Name.LocalName;
            AuthoredProperty property = Authored.Of(typeof(ParticleSystem)).Find(name)
                ?? throw new FormatException($"particles have no \"{name}\"");
            effect.m_settings.Add((property, ContentValues.Parse(property.Type, attribute.Value)));
        }
        return effect;
    }

    internal void ApplyTo(ParticleSystem particles)
    {
        foreach ((AuthoredProperty property, object? value) in m_settings)
        {
            property.Set(particles, value);
        }
    }
}
