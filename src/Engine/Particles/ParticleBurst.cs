using System.Globalization;

namespace TavinWendle.Engine;

/// <summary>Many particles at one moment of an effect. In content <c>0.3:12</c>, or <c>12</c> for its beginning.</summary>
public readonly record struct ParticleBurst(float At, int Count)
{
    public static ParticleBurst Parse(string text)
    {
        int colon = text.IndexOf(':');
        float at = 0;
        return (colon < 0 || float.TryParse(text.AsSpan(0, colon), CultureInfo.InvariantCulture, out at))
            && int.TryParse(text.AsSpan(colon + 1), CultureInfo.InvariantCulture, out int count)
            ? new ParticleBurst(at, count)
            : throw new FormatException($"\"{text}\" is no burst; write \"0.3:12\" or \"12\"");
    }
}
