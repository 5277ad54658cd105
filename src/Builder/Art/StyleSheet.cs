using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace TavinWendle.Builder.Art;

/// <summary>
/// Drawing programs gather looks in a style sheet, and many write links in an older way. Several drawings can be put together only if each
/// element has its own looks.
/// </summary>
internal static partial class StyleSheet
{
    private static readonly XName s_oldLink = XNamespace.Get("http://www.w3.org/1999/xlink") + "href";

    public static void PutInto(XElement drawing)
    {
        foreach (XAttribute link in drawing.Descendants().Attributes(s_oldLink).ToList())
        {
            link.Parent!.SetAttributeValue("href", link.Value);
            link.Remove();
        }
        List<XElement> sheets = [.. drawing.Descendants(SvgSource.Svg + "style")];
        (string[] Names, string Looks)[] rules = [.. sheets.SelectMany(static sheet => Rule().Matches(Comment().Replace(sheet.Value, "")))
            .Select(static rule => (rule.Groups["names"].Value.Split(',', StringSplitOptions.TrimEntries), rule.Groups["looks"].Value.Trim().TrimEnd(';') + ";"))];
        sheets.ForEach(static sheet => sheet.Remove());
        foreach (XElement element in rules.Length == 0 ? [] : drawing.Descendants())
        {
            string[] names = ["*", element.Name.LocalName, $"#{element.Attribute("id")?.Value}", .. Words(element.Attribute("class")?.Value).Select(static name => $".{name}")];
            string looks = string.Concat(rules.Where(rule => rule.Names.Intersect(names).Any()).Select(static rule => rule.Looks));
            if (looks.Length > 0)
            {
                element.SetAttributeValue("style", looks + element.Attribute("style")?.Value);
            }
        }
    }

    private static string[] Words(string? text) => (text ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);

    [GeneratedRegex(@"/\*.*?\*/", RegexOptions.Singleline)]
    private static partial Regex Comment();

    [GeneratedRegex(@"(?<names>[^{}]+)\{(?<looks>[^}]*)\}", RegexOptions.ExplicitCapture)]
    private static partial Regex Rule();
}
