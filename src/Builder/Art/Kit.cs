/*
 * Supplies the SVG building blocks of the sprites by name: colours, gradients and filters. Read
 * fills three tables from the embedded Kit.xml once, when Shared is first used, and the lookups
 * afterwards only read them. Gradient and Filter build a new element in the SVG namespace on each
 * call and give it no id, so the caller has to name it before anything can refer to it. Unknown
 * names yield null instead of an error.
 */
using System.Globalization;
using System.Xml.Linq;

namespace TavinWendle.Builder.Art;

/// <summary>The materials, volumes and blurs that every sprite is drawn with.</summary>
public sealed class Kit
{
    /// <summary>
    /// Lazy lets one thread read while others wait, which matters because sprites may be rendered
    /// in parallel.
    /// </summary>
    private static readonly Lazy<Kit> s_shared = new(Read);

    /// <summary>
    /// Each row holds the colours in the order light, base, shade, line; Colour and Gradient pick
    /// them by position.
    /// </summary>
    private readonly Dictionary<string, string[]> m_materials = [];
    /// <summary>
    /// Six numbers each: reach of the shade, reach of the light, width of the line, opacity of the
    /// shade, opacity of the light, and blur of the light as a share of its reach.
    /// </summary>
    private readonly Dictionary<string, double[]> m_volumes = [];
    /// <summary>
    /// Kept with the "b" in front, as Filter is asked for them: 3 in the XML is "b3" here.
    /// </summary>
    private readonly HashSet<string> m_blurs = [];

    public static Kit Shared => s_shared.Value;

    public IReadOnlyCollection<string> Materials => m_materials.Keys;

    /// <summary>One of the four colours of a material, or null if there is no such colour.</summary>
    public string? Colour(string material, string tone)
    {
        int index = Array.IndexOf(["light", "base", "shade", "line"], tone);
        return index >= 0 && m_materials.TryGetValue(material, out string[]? colours) ? colours[index] : null;
    }

    /// <summary>The gradient for a fill: "wood" or, for balls, "wood-r".</summary>
    public XElement? Gradient(string name)
    {
        bool round = name.EndsWith("-r", StringComparison.Ordinal);
        if (!m_materials.TryGetValue(round ? name[..^2] : name, out string[]? colours))
        {
            return null;
        }

        XNamespace svg = SvgSource.Svg;
        XElement gradient = round
            ? new XElement(svg + "radialGradient", Attributes("cx .36 cy .3 fx .36 fy .3 r .75"))
            : new XElement(svg + "linearGradient", Attributes("x1 .25 y1 0 x2 .7 y2 1"));
        // The three stops take light, base and shade by index; the fourth colour, the line, stays
        // out of the gradient.
        string[] offsets = ["0", round ? ".5" : ".45", "1"];
        gradient.Add(offsets.Select((offset, i) =>
            new XElement(svg + "stop", new XAttribute("offset", offset), new XAttribute("stop-color", colours[i]))));
        return gradient;
    }

    public XElement? Filter(string name)
    {
        // Volumes are looked up first, so a volume that bears the name of a blur hides it.
        if (m_volumes.TryGetValue(name, out double[]? volume))
        {
            return Volume(volume);
        }

        if (!m_blurs.Contains(name))
        {
            return null;
        }

        // The blur spreads beyond the shape, so the region reaches 80% past each side: 80 + 100 +
        // 80 = 260. The number goes in as the XML wrote it.
        return Parse($"""
            <filter x="-80%" y="-80%" width="260%" height="260%" color-interpolation-filters="sRGB">
            <feGaussianBlur stdDeviation="{name[1..]}"/></filter>
            """);
    }

    private static XElement Volume(double[] of)
    {
        (double shade, double light, double line) = (of[0], of[1], of[2]);
        // A blurred, darkened copy becomes the line. Its alpha is 8a - .9, so up to .1125 it
        // vanishes and from .2375 on it is solid. With width 0 these steps and the merge node that
        // names their result must both be left out.
        string outline = line == 0 ? "" : FormattableString.Invariant($"""
            <feGaussianBlur in="SourceGraphic" stdDeviation="{line}" result="b"/>
            <feComponentTransfer in="b" result="line"><feFuncR type="linear" slope=".42" intercept=".02"/>
            <feFuncG type="linear" slope=".286"/><feFuncB type="linear" slope=".336" intercept=".05"/>
            <feFuncA type="linear" slope="8" intercept="-.9"/></feComponentTransfer>
            """);
        // The shape's alpha is moved up and left and blurred; what of the shape it no longer
        // covers is the shaded rim at the lower right. The light works the other way round. A
        // reach of 2 moves the shade by -2 and -2.6 and blurs it by 1.5. The numbers need the
        // invariant culture, as SVG knows no decimal comma.
        return Parse(FormattableString.Invariant($"""
            <filter x="-25%" y="-25%" width="150%" height="150%" color-interpolation-filters="sRGB">{outline}
            <feOffset in="SourceAlpha" dx="{-shade}" dy="{-1.3 * shade}" result="o"/>
            <feGaussianBlur in="o" stdDeviation="{.75 * shade}" result="ob"/>
            <feComposite in="SourceAlpha" in2="ob" operator="out" result="s"/>
            <feFlood flood-color="#5a1f5e" flood-opacity="{of[3]}" result="f"/>
            <feComposite in="f" in2="s" operator="in" result="shade"/>
            <feOffset in="SourceAlpha" dx="{light}" dy="{1.35 * light}" result="q"/>
            <feGaussianBlur in="q" stdDeviation="{of[5] * light}" result="qb"/>
            <feComposite in="SourceAlpha" in2="qb" operator="out" result="t"/>
            <feFlood flood-color="#fffbd8" flood-opacity="{of[4]}" result="g"/>
            <feComposite in="g" in2="t" operator="in" result="lite"/>
            <feMerge>{(line == 0 ? "" : "<feMergeNode in=\"line\"/>")}<feMergeNode in="SourceGraphic"/>
            <feMergeNode in="shade"/><feMergeNode in="lite"/></feMerge></filter>
            """));
    }

    private static Kit Read()
    {
        Kit kit = new();
        using Stream file = typeof(Kit).Assembly.GetManifestResourceStream("Kit.xml")!;
        XElement root = XElement.Load(file);
        foreach (string[] row in Rows(root, "materials"))
        {
            kit.m_materials[row[0]] = row[1..];
        }

        foreach (string[] row in Rows(root, "volumes"))
        {
            kit.m_volumes[row[0]] = [.. row[1..].Select(n => double.Parse(n, CultureInfo.InvariantCulture))];
        }

        kit.m_blurs.UnionWith(Words(root.Element("blurs")!.Value).Select(n => "b" + n));
        return kit;
    }

    /// <summary>
    /// One entry per line with its name first. Blank lines yield no words and are dropped; a
    /// carriage return at the end goes as white space.
    /// </summary>
    private static IEnumerable<string[]> Rows(XElement root, string name) =>
        root.Element(name)!.Value.Split('\n').Select(Words).Where(row => row.Length > 0);

    private static string[] Words(string text) =>
        text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    private static IEnumerable<XAttribute> Attributes(string pairs) =>
        Words(pairs).Chunk(2).Select(pair => new XAttribute(pair[0], pair[1]));

    /// <summary>
    /// The filter texts carry no namespace, so each element is moved into that of SVG; otherwise a
    /// renderer would not know them as filters.
    /// </summary>
    private static XElement Parse(string filter)
    {
        XElement element = XElement.Parse(filter);
        foreach (XElement part in element.DescendantsAndSelf())
        {
            part.Name = SvgSource.Svg + part.Name.LocalName;
        }

        return element;
    }
}
