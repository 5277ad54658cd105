using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using TavinWendle.Builder.Art;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>What went wrong while a picture was drawn or a sound played, with the line to mend.</summary>
internal static partial class MakingFault
{
    private static readonly string[] s_tones = ["light", "base", "shade", "line"];

    public static ContentFault OfPicture(string file, Exception error)
    {
        if (error is XmlException { LineNumber: > 0 } broken)
        {
            string where = Uri.TryCreate(broken.SourceUri, UriKind.Absolute, out Uri? source) ? source.LocalPath : file;
            return new ContentFault(new ContentPlace(where, broken.LineNumber), broken.Message);
        }
        Match placed = Placed().Match(error.Message);
        if (!placed.Success)
        {
            return new ContentFault(new ContentPlace(file, 1), error.Message);
        }
        string text = placed.Groups["text"].Value;
        string word = placed.Groups["word"].Value;
        IEnumerable<string> known = text.Contains(" filter ", StringComparison.Ordinal) ? []
            : Kit.Shared.Materials.SelectMany(material => word.Contains('.') ? s_tones.Select(tone => $"{material}.{tone}") : [material, $"{material}-r"]);
        return new ContentFault(new ContentPlace(placed.Groups["file"].Value, int.Parse(placed.Groups["line"].Value)), text + Nearest.Hint(word, known));
    }

    /// <summary>The first part that cannot be played alone either is the one to mend.</summary>
    public static ContentFault OfSound(SourceFile file, FormatException error)
    {
        XElement sound = XElement.Parse(file.Text, LoadOptions.SetLineInfo);
        IXmlLineInfo? wrong = sound.Descendants().Where(static part => part.Name.LocalName != "part").FirstOrDefault(part => FaultOf(Alone(part)) == error.Message);
        return new ContentFault(new ContentPlace(file.Path, (wrong ?? sound).LineNumber), error.Message);
    }

    /// <summary>The same sound or music with nothing in it but this part.</summary>
    private static XElement Alone(XElement part)
    {
        XElement alone = new(part);
        for (XElement? around = part.Parent; around is not null; around = around.Parent)
        {
            alone = new XElement(around.Name, around.Attributes(), alone);
        }
        if (part.Parent!.Attribute("name") is { } name)
        {
            alone.SetAttributeValue("order", name.Value);
        }
        return alone;
    }

    private static string? FaultOf(XElement sound)
    {
        try
        {
            SoundRenderer.Render(sound, "");
            return null;
        }
        catch (FormatException error)
        {
            return error.Message;
        }
    }

    [GeneratedRegex(@"^(?<file>.+)\((?<line>\d+)\): (?<text>.*""(?<word>[^""]+)"".*)$", RegexOptions.ExplicitCapture)]
    private static partial Regex Placed();
}
