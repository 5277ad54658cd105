using System.Globalization;

namespace TavinWendle.Builder;

/// <summary>Notes by their names: C4 is the middle one, A4 has 440 Hz. A number is a frequency.</summary>
internal static class Pitch
{
    private const string Names = "C D EF G A B";

    public static float Parse(string text)
    {
        if (float.TryParse(text, CultureInfo.InvariantCulture, out float frequency))
        {
            return frequency;
        }
        int tone = text.Length == 0 ? -1 : Names.IndexOf(text[0], StringComparison.Ordinal);
        string rest = text.Length == 0 ? "" : text[1..];
        if (rest.StartsWith('#'))
        {
            tone++;
            rest = rest[1..];
        }
        return tone >= 0 && text[0] != ' ' && int.TryParse(rest, CultureInfo.InvariantCulture, out int octave)
            ? Of(tone + 12 * (octave + 1))
            : throw new FormatException($"\"{text}\" is no note; write \"F#4\" or a frequency");
    }

    /// <summary>The frequency of a half tone; 69 is A4.</summary>
    public static float Of(int halfTone) => 440 * MathF.Pow(2, (halfTone - 69) / 12f);

    /// <summary>The next higher note of D major, the key of the whole game.</summary>
    public static float Above(float frequency)
    {
        int halfTone = (int)MathF.Round(69 + 12 * MathF.Log2(frequency / 440));
        do
        {
            halfTone++;
        }
        while (halfTone % 12 is 0 or 3 or 5 or 8 or 10);
        return Of(halfTone);
    }

    /// <summary>The half tones of a chord such as D, Bm or A7, counted from C: root, third, fifth.</summary>
    public static int[] Chord(string text)
    {
        int length = text.Length > 1 && text[1] == '#' ? 2 : 1;
        int root = text.Length == 0 ? -1 : Names.IndexOf(text[0], StringComparison.Ordinal) + length - 1;
        string kind = text.Length < length ? "" : text[length..];
        return root < 0 ? throw new FormatException($"\"{text}\" is no chord; write \"D\", \"Bm\" or \"Asus\"") : kind switch
        {
            "" => [root, root + 4, root + 7],
            "m" => [root, root + 3, root + 7],
            "sus" => [root, root + 5, root + 7],
            "5" => [root, root + 7, root + 7],
            _ => throw new FormatException($"\"{text}\" is no chord; write \"D\", \"Bm\", \"Asus\" or \"D5\""),
        };
    }
}
