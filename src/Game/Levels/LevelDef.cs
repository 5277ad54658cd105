using System.Globalization;

namespace TavinWendle;

/// <summary>One stage of a level.</summary>
public record struct LevelDef(string Id, int Stage)
{
    public override readonly string ToString() => $"{Id}-{Stage}";

    /// <summary>As content writes it: "13:2" for the second stage of 13, or "13" for the first.</summary>
    public static LevelDef Parse(string text) => text.Split(':') is [var id, var stage]
        ? int.TryParse(stage, CultureInfo.InvariantCulture, out int number) ? new(id, number) : throw new FormatException($"\"{text}\" names no stage of a level")
        : new(text, 1);

    /// <summary>Reads the text back. Stages have one digit.</summary>
    public static LevelDef FromString(string text) => new(text[..^2], int.Parse(text[^1..], CultureInfo.InvariantCulture));
}
