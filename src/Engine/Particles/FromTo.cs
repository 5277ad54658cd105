using System.Globalization;

namespace TavinWendle.Engine;

/// <summary>A value between two bounds, each as likely; a single number is both. In content <c>0.5 1</c> or <c>1</c>.</summary>
public readonly record struct FromTo(float From, float To)
{
    public float At(float share) => From + (To - From) * share;

    public static implicit operator FromTo(float both) => new(both, both);

    public static FromTo operator *(FromTo range, float by) => new(range.From * by, range.To * by);

    public static FromTo Parse(string text)
    {
        string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return words.Length is 1 or 2
            && float.TryParse(words[0], CultureInfo.InvariantCulture, out float from)
            && float.TryParse(words[^1], CultureInfo.InvariantCulture, out float to)
            ? new FromTo(from, to)
            : throw new FormatException($"\"{text}\" should be one number or two");
    }
}
