using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Finds sounds that the game's code plays by name, and that nobody has made.</summary>
internal static partial class CodeSounds
{
    /// <param name="code">The folder of the game's source; without it there is nothing to find.</param>
    public static void Run(string code, GameContent content, BuildLog log)
    {
        HashSet<string> sounds = [.. content.Files.Where(static file => file.Kind == FileKind.Sound).SelectMany(static file => file.Names)];
        if (!Directory.Exists(code))
        {
            return;
        }
        foreach (string file in Directory.EnumerateFiles(code, "*.cs", SearchOption.AllDirectories))
        {
            foreach ((string sound, int line) in FindIn(File.ReadAllText(file)).Where(one => !sounds.Contains(one.Sound)))
            {
                log.Add(ContentFault.Missing(new ContentPlace(file, line), $"there is no sound \"{sound}\"{Nearest.Hint(sound, sounds)}"));
            }
        }
    }

    internal static IEnumerable<(string Sound, int Line)> FindIn(string source)
    {
        ILookup<string, string> constants = Constant().Matches(source).ToLookup(static one => one.Groups["name"].Value, static one => one.Groups["text"].Value);
        foreach (Group inside in Call().Matches(source).Select(static call => call.Groups["inside"]))
        {
            foreach (Match word in Word().Matches(inside.Value))
            {
                if ((word.Groups["text"] is { Success: true } text ? text.Value : constants[word.Value].FirstOrDefault()) is { } sound)
                {
                    yield return (sound, source.AsSpan(0, inside.Index + word.Index).Count('\n') + 1);
                }
            }
        }
    }

    /// <summary>Up to the bracket that closes it.</summary>
    [GeneratedRegex(@"\bPlay(Sound|SoundLimit|Clip|If)\((?<inside>(?>[^()]+|\((?<open>)|\)(?<-open>))*(?(open)(?!)))\)", RegexOptions.ExplicitCapture)]
    private static partial Regex Call();

    [GeneratedRegex("""const string (?<name>\w+) = "(?<text>\w+)";""", RegexOptions.ExplicitCapture)]
    private static partial Regex Constant();

    [GeneratedRegex("""
        "(?<text>\w+)"|\b\w+\b
        """, RegexOptions.ExplicitCapture)]
    private static partial Regex Word();
}
