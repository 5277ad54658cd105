using System.Xml;
using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Finds misspelt words in pictures and sounds. Whoever draws or plays them would pass over such a word in silence.</summary>
internal static class ArtWords
{
    private const string Filters = "fe";

    private static readonly string[] s_note =
        ["at", "note", "to", "length", "fade", "rise", "volume", "rough", "times", "every", "loose", "voice", "mouth", "octave"];

    private static readonly Dictionary<string, string[]> s_sounds = new()
    {
        ["sound"] = ["scenes", "room", "peak", "vary", "within", "climb", "loop"],
        ["music"] = ["scenes", "tempo", "beats", "order", "room", "swing"],
        ["part"] = ["name", "chords"],
        ["tone"] = s_note, ["pluck"] = s_note, ["noise"] = s_note,
    };

    private static readonly string[] s_shapes = Split("""
        svg g defs use symbol title desc path rect circle ellipse line polyline polygon text tspan image
        linearGradient radialGradient stop clipPath mask pattern filter
        metadata style switch a marker
        """);

    private static readonly string[] s_looks = Split("""
        viewBox width height x y x1 y1 x2 y2 cx cy r rx ry fx fy d points href id class style transform opacity display visibility preserveAspectRatio
        fill fill-opacity fill-rule stroke stroke-width stroke-opacity stroke-linecap stroke-linejoin stroke-miterlimit stroke-dasharray stroke-dashoffset
        clip-path clip-rule clipPathUnits mask maskUnits maskContentUnits filter filterUnits primitiveUnits color-interpolation-filters
        offset stop-color stop-opacity gradientUnits gradientTransform spreadMethod patternUnits patternContentUnits patternTransform
        font-family font-size font-weight font-style text-anchor letter-spacing dx dy
        version baseProfile type media data-name color clip overflow cursor pointer-events vector-effect paint-order isolation enable-background
        color-interpolation color-rendering image-rendering shape-rendering text-rendering word-spacing text-decoration font-variant font-stretch
        marker marker-start marker-mid marker-end markerWidth markerHeight markerUnits refX refY orient
        data-anchor data-line data-shadow data-slice data-open data-detail data-ids data-grey data-text
        """);

    public static void Run(GameContent content, BuildLog log)
    {
        foreach (ShelfFile sound in content.Files.Where(static file => file.Kind == FileKind.Sound))
        {
            foreach (XElement element in sound.Root!.DescendantsAndSelf())
            {
                // Another element is told by whoever plays it.
                CheckAttributes(element, s_sounds.GetValueOrDefault(element.Name.LocalName), log);
            }
        }
        Parallel.ForEach(content.Source.Files.Where(static file => file.Name.EndsWith(".svg", StringComparison.Ordinal)), file => CheckPicture(file, log));
    }

    private static void CheckPicture(SourceFile file, BuildLog log)
    {
        XElement picture;
        try
        {
            picture = ContentFile.Parse(file.Text, file.Path);
        }
        catch (XmlException error)
        {
            log.Add(new ContentFault(new ContentPlace(file.Path, error.LineNumber), error.Message));
            return;
        }
        // Drawing programs keep notes of their own between the shapes.
        foreach (XElement element in picture.DescendantsAndSelf().Where(one => one.Name.Namespace == picture.Name.Namespace && !one.Name.LocalName.StartsWith(Filters, StringComparison.Ordinal)))
        {
            string name = element.Name.LocalName;
            if (name == "image" && element.Attributes().FirstOrDefault(static one => one.Name.LocalName == "href")?.Value is { } link && !link.StartsWith("data:", StringComparison.Ordinal))
            {
                log.Add(new ContentFault(ContentFile.PlaceOf(element), $"the picture only links \"{link}\", which the game doesn't have: embed it"));
            }
            if (!s_shapes.Contains(name))
            {
                log.Add(new ContentFault(ContentFile.PlaceOf(element), $"no picture has <{name}>{Nearest.Hint(name, s_shapes)}"));
            }
            CheckAttributes(element, s_looks, log);
        }
    }

    private static void CheckAttributes(XElement element, string[]? known, BuildLog log)
    {
        foreach (XAttribute attribute in element.Attributes().Where(static one => !one.IsNamespaceDeclaration && one.Name.Namespace == XNamespace.None))
        {
            string name = attribute.Name.LocalName;
            if (known?.Contains(name) == false)
            {
                log.Add(new ContentFault(ContentFile.PlaceOf(element), $"<{element.Name.LocalName}> has no \"{name}\"{Nearest.Hint(name, known)}"));
            }
        }
    }

    private static string[] Split(string words) => words.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
