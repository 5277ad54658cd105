using System.Globalization;

namespace TavinWendle;

/// <summary>One stage of a level.</summary>
public record struct LevelDef(string Id, int Stage)
{
    public override readonly string ToString() => $"{Id}-{Stage}";

    /// <summary>Reads the text back. Stages have one digit.</summary>
    public static LevelDef FromString(string text) => new(text[..^2], int.Parse(text[^1..], CultureInfo.InvariantCulture));
}
