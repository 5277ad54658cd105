using System.Drawing;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace TavinWendle.Builder.Art;

/// <summary>
/// A sprite's drawing, made complete: other drawings that it uses are put in, materials swapped,
/// and the gradients and filters of the kit added.
/// </summary>
public sealed partial class SvgSource
{
    public static readonly XNamespace Svg = "http://www.w3.org/2000/svg";

    private readonly List<string> m_files = [];
    private readonly Dictionary<string, XElement> m_kitParts = [];
    private int m_copies;

    private SvgSource()
    {
    }

    public required XElement Root { get; init; }

    /// <summary>All files that the drawing is made of, its own first.</summary>
    public IReadOnlyList<string> Files => m_files;

    /// <param name="name">A file, perhaps with swapped materials behind it: "tent.svg~red=blue~cream=gold".</param>
    public static SvgSource Load(string name)
    {
        List<string> files = [];
        XElement root = Open(name, files);
        SvgSource source = new() { Root = root };
        source.m_files.AddRange(files);
        source.PutInOthers(root, Path.GetDirectoryName(files[0])!, 0);
        source.AddKit();
        return source;
    }

    /// <summary>
    /// The drawing in parts that get a silhouette line each, from back to front. Usually that is one;
    /// in a scene each element with a "data-line" of its own is another.
    /// </summary>
    public IEnumerable<XElement> Layers()
    {
        List<XElement> together = [];
        foreach ((XElement element, string? line) in Root.Elements().Where(e => !IsDefinition(e)).SelectMany(e => Parts(e, null)))
        {
            if (line is null)
            {
                together.Add(element);
                continue;
            }

            if (together.Count > 0)
            {
                yield return Layer(together, null);
                together.Clear();
            }

            yield return Layer([element], line);
        }

        if (together.Count > 0)
        {
            yield return Layer(together, null);
        }
    }

    // Takes a group apart if something in it has a line of its own. Who uses a drawing decides about
    // its line; only what has none, such as a glow, stays without.
    private static IEnumerable<(XElement Element, string? Line)> Parts(XElement element, string? line)
    {
        string? own = element.Attribute("data-line")?.Value;
        line = own == "0" ? own : line ?? own;
        if (!element.Descendants().Attributes("data-line").Any())
        {
            yield return (element, line);
            yield break;
        }

        foreach ((XElement part, string? partLine) in element.Elements().Where(e => !IsDefinition(e)).SelectMany(e => Parts(e, line)))
        {
            yield return (new XElement(element.Name, element.Attributes(), element.Elements().Where(IsDefinition), part), partLine);
        }
    }

    private XElement Layer(IReadOnlyCollection<XElement> elements, string? line)
    {
        IEnumerable<XElement> definitions = Root.Elements().Where(IsDefinition);
        XElement layer = new(Root.Name, Root.Attributes(), definitions, elements);
        layer.SetAttributeValue("data-line", line ?? Root.Attribute("data-line")?.Value);
        HashSet<string> used = [.. layer.Descendants().Attributes()
            .Select(attribute => Reference().Match(attribute.Value).Groups[1].Value)];
        layer.AddFirst(new XElement(Svg + "defs", used.Where(m_kitParts.ContainsKey).Select(id => m_kitParts[id])));
        return layer;
    }

    private static bool IsDefinition(XElement element) =>
        element.Name.LocalName is "defs" or "clipPath" or "linearGradient" or "radialGradient" or "mask" or "pattern";

    private static XElement Open(string name, List<string> files)
    {
        // The folders above it may have this sign in their names, too.
        string[] parts = Path.GetFileName(name).Split('~');
        string file = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(name)!, parts[0]));
        files.Add(file);
        XElement root = XElement.Load(file, LoadOptions.SetLineInfo);
        StyleSheet.PutInto(root);
        Dictionary<string, string> swaps = parts[1..].Select(swap => swap.Split('=')).ToDictionary(s => s[0], s => s[1]);
        foreach (XAttribute attribute in root.Descendants().Attributes())
        {
            attribute.Value = Swap(attribute, swaps);
            if (attribute.Name.LocalName is "fill" or "stroke" or "stop-color" or "flood-color")
            {
                attribute.Value = Colour(attribute.Value)
                    ?? throw new XmlException($"{file}({((IXmlLineInfo)attribute.Parent!).LineNumber}): the kit has no colour \"{attribute.Value}\"");
            }
        }

        return root;
    }

    /// <summary>What the rasteriser understands, or null: it would draw any other word in black.</summary>
    private static string? Colour(string value) =>
        Tone().Match(value) is { Success: true } tone ? Kit.Shared.Colour(tone.Groups[1].Value, tone.Groups[2].Value)
        : Plain().IsMatch(value) || Color.FromName(value.Replace("grey", "gray", StringComparison.OrdinalIgnoreCase)) is { IsKnownColor: true, IsSystemColor: false } ? value : null;

    private static string Swap(XAttribute attribute, Dictionary<string, string> swaps)
    {
        if (attribute.Name == "href" && attribute.Parent!.Name.LocalName == "use" && !attribute.Value.StartsWith('#'))
        {
            return attribute.Value + string.Concat(swaps.Select(swap => $"~{swap.Key}={swap.Value}"));
        }

        string value = Reference().Replace(attribute.Value, match =>
        {
            string name = match.Groups[1].Value;
            bool round = name.EndsWith("-r", StringComparison.Ordinal);
            return swaps.TryGetValue(round ? name[..^2] : name, out string? other) ? $"url(#{other}{(round ? "-r" : "")})" : match.Value;
        });
        return Tone().Replace(value, match =>
            swaps.TryGetValue(match.Groups[1].Value, out string? other) ? $"{other}.{match.Groups[2].Value}" : match.Value);
    }

    private void PutInOthers(XElement root, string folder, int depth)
    {
        foreach (XElement use in root.Descendants(Svg + "use").ToList())
        {
            string? href = use.Attribute("href")?.Value;
            if (href is null || href.StartsWith('#'))
            {
                continue;
            }

            if (depth > 8)
            {
                throw new XmlException($"{m_files[0]}: {href} uses itself");
            }

            List<string> files = [];
            string[] swaps = href.Split('~');
            string[] parts = swaps[0].Split('#');
            swaps[0] = Path.Combine(folder, parts[0]);
            XElement other = Open(string.Join('~', swaps), files);
            PutInOthers(other, Path.GetDirectoryName(files[0])!, depth + 1);
            m_files.AddRange(files.Except(m_files));
            MakeNamesOwn(other);
            XElement content = parts.Length == 1
                ? new XElement(Svg + "g", other.Elements())
                : other.Descendants().First(e => e.Attribute("id")?.Value.EndsWith("_" + parts[1], StringComparison.Ordinal) == true);
            use.ReplaceWith(new XElement(Svg + "g", use.Attributes().Where(a => a.Name != "href"), content));
        }
    }

    private void MakeNamesOwn(XElement drawing)
    {
        string mark = $"u{++m_copies}_";
        HashSet<string> own = [.. drawing.Descendants().Attributes("id").Select(id => id.Value)];
        foreach (XAttribute attribute in drawing.Descendants().Attributes())
        {
            if (attribute.Name == "id")
            {
                attribute.Value = mark + attribute.Value;
            }
            else if (attribute.Name == "href" && own.Contains(attribute.Value.TrimStart('#')))
            {
                attribute.Value = "#" + mark + attribute.Value[1..];
            }
            else
            {
                attribute.Value = Reference().Replace(attribute.Value, match =>
                    own.Contains(match.Groups[1].Value) ? $"url(#{mark}{match.Groups[1].Value})" : match.Value);
            }
        }
    }

    // The rasteriser mixes up two elements of equal size that share a filter, so each gets its own copy.
    private void AddKit()
    {
        HashSet<string> own = [.. Root.Descendants().Attributes("id").Select(id => id.Value)];
        foreach (XAttribute attribute in Root.Descendants().Attributes().ToList())
        {
            Match reference = Reference().Match(attribute.Value);
            string name = reference.Groups[1].Value;
            if (!reference.Success || own.Contains(name))
            {
                continue;
            }

            bool filter = attribute.Name == "filter";
            XElement? definition = filter ? Kit.Shared.Filter(name) : Kit.Shared.Gradient(name);
            if (definition is null)
            {
                IXmlLineInfo line = attribute.Parent!;
                throw new XmlException($"{m_files[0]}({line.LineNumber}): the kit has no {attribute.Name} \"{name}\"");
            }

            string id = filter ? $"{name}_{m_kitParts.Count}" : name;
            attribute.Value = $"url(#{id})";
            definition.SetAttributeValue("id", id);
            m_kitParts.TryAdd(id, definition);
        }
    }

    [GeneratedRegex(@"url\(#([^)]+)\)")]
    private static partial Regex Reference();

    [GeneratedRegex(@"^([a-z-]+)\.(light|base|shade|line)$")]
    private static partial Regex Tone();

    [GeneratedRegex(@"^(none|inherit|currentColor|url\(#[^)]+\)|rgb\([^)]+\)|#([0-9a-fA-F]{3}|[0-9a-fA-F]{6}))$")]
    private static partial Regex Plain();
}
