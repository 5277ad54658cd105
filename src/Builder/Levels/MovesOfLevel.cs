using System.Globalization;
using System.Text.RegularExpressions;

namespace TavinWendle.Builder.Levels;

/// <summary>The limit of moves in a level's file: the level's own, not one among the goals of a building or a chain.</summary>
internal static partial class MovesOfLevel
{
    /// <summary>Nothing if the file leaves it to the tool.</summary>
    public static int? Find(string source) =>
        Limit().Match(source) is { Success: true } limit ? int.Parse(limit.Groups[1].Value, CultureInfo.InvariantCulture) : null;

    public static string Set(string source, int moves) => Find(source) is null
        ? Goals().Replace(source, $"<missions MovesLimit=\"{moves}\"$1", 1)
        : Limit().Replace(source, $"MovesLimit=\"{moves}\"");

    [GeneratedRegex("(?<=\\n  <missions[^>]*?)MovesLimit=\"(\\d+)\"")]
    private static partial Regex Limit();

    /// <summary>The level's goals stand by themselves on a line.</summary>
    [GeneratedRegex("(?<=\\n  )<missions([ /])")]
    private static partial Regex Goals();
}
