using System.Globalization;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>The tunes of boards and maps are heard for hours, so none of their phrases may come back soon, not even an octave higher.</summary>
public sealed class TunesCheck : IContentCheck
{
    private const string Tunes = "melody_";

    /// <summary>The start screen is left before its tune is over.</summary>
    private const string ShortlyHeard = "melody_main";

    private const int BarsOfPhrase = 8;
    private const double SecondsBetween = 100;

    public void Check(CheckedContent content)
    {
        foreach ((string name, XElement music) in content.Things)
        {
            if (music.Name.LocalName == "music" && name.StartsWith(Tunes, StringComparison.Ordinal) && name != ShortlyHeard && FindFault(music) is { } fault)
            {
                content.Fault(music, fault);
            }
        }
    }

    public static string? FindFault(XElement music)
    {
        float beats = Number(music, "beats", 4);
        double secondsOfBar = beats * 60 / Number(music, "tempo", 100);
        List<string> bars = BarsOf(music, (int)beats * 2);
        for (int away = 1; away <= bars.Count && away * secondsOfBar < SecondsBetween; away++)
        {
            for (int from = 0; from < bars.Count; from++)
            {
                if (Enumerable.Range(from, BarsOfPhrase).All(bar => bars[bar % bars.Count] == bars[(bar + away) % bars.Count]))
                {
                    return FormattableString.Invariant(
                        $"the eight bars from bar {from + 1} on come back after {away * secondsOfBar:0} s; give the tune {SecondsBetween} s of its own");
                }
            }
        }
        return null;
    }

    /// <summary>The melody, which is the first row of each part, in the order in which it is played.</summary>
    private static List<string> BarsOf(XElement music, int stepsOfBar)
    {
        List<string> bars = [];
        foreach (string name in Words((string?)music.Attribute("order")))
        {
            XElement? part = music.Elements("part").FirstOrDefault(part => (string?)part.Attribute("name") == name);
            string[] melody = [.. Words(part?.Elements().FirstOrDefault()?.Value).Where(static word => word != "|").Select(HumOf)];
            int length = Math.Max(melody.Length / stepsOfBar, Words((string?)part?.Attribute("chords")).Length);
            for (int bar = 0; bar < length && melody.Length > 0; bar++)
            {
                bars.Add(string.Join(' ', Enumerable.Range(bar * stepsOfBar, stepsOfBar).Select(step => melody[step % melody.Length])));
            }
        }
        return bars;
    }

    /// <summary>Without the quick note before it and without its octave.</summary>
    private static string HumOf(string word) => word.TrimStart('~').TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');

    private static string[] Words(string? text) => (text ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static float Number(XElement music, string name, float otherwise) =>
        float.TryParse((string?)music.Attribute(name), CultureInfo.InvariantCulture, out float number) ? number : otherwise;
}
