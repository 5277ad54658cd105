using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace TavinWendle.Engine;

/// <summary>Reads a text file of content: repeats what stands in <c>each</c>, and knows the line of every element.</summary>
public static class ContentFile
{
    private static readonly string[] s_kinds = [".xml", ".svg", ".txt", ".json"];

    /// <summary>Whether somebody wrote the file as content. Editors and systems leave others beside it.</summary>
    public static bool IsMeant(string path) =>
        Path.GetFileName(path)[0] is not ('.' or '~') && s_kinds.Contains(Path.GetExtension(path), StringComparer.OrdinalIgnoreCase);

    /// <summary>Throws <see cref="XmlException"/> with the line if the text is not well formed.</summary>
    public static XElement Parse(string text, string file)
    {
        XElement root = XDocument.Parse(text, LoadOptions.SetLineInfo).Root!;
        root.Document!.AddAnnotation(new FileName(file));
        Expand(root);
        return root;
    }

    public static ContentPlace PlaceOf(XElement element)
    {
        int line = 0;
        for (XElement? at = element; at is not null && line == 0; at = at.Parent)
        {
            line = at.Annotation<LineNumber>()?.Line ?? ((IXmlLineInfo)at).LineNumber;
        }
        return new ContentPlace(element.Document?.Annotation<FileName>()?.Name ?? "", line);
    }

    /// <summary>The line on which the word stands within the element, or the element's own if it can't be found.</summary>
    public static ContentPlace PlaceOf(XElement element, string word)
    {
        Regex whole = new($@"(?<![\w-]){Regex.Escape(word)}(?![\w-])", RegexOptions.CultureInvariant);
        foreach (XElement part in element.DescendantsAndSelf())
        {
            if (part.Attributes().FirstOrDefault(one => whole.IsMatch(one.Value)) is IXmlLineInfo attribute)
            {
                // What was repeated has only the line of its element.
                return PlaceOf(element) with { Line = attribute.LineNumber > 0 ? attribute.LineNumber : PlaceOf(part).Line };
            }
            foreach (XText text in part.Nodes().OfType<XText>())
            {
                if (whole.Match(text.Value) is { Success: true } found && text is IXmlLineInfo { LineNumber: > 0 } start)
                {
                    return PlaceOf(element) with { Line = start.LineNumber + text.Value.AsSpan(0, found.Index).Count('\n') };
                }
            }
        }
        return PlaceOf(element);
    }

    /// <summary>A line of the element's text, counted from 0, without empty ones.</summary>
    public static ContentPlace PlaceOf(XElement element, int line)
    {
        ContentPlace place = PlaceOf(element);
        return element.Nodes().OfType<XText>().FirstOrDefault() is { } text && text is IXmlLineInfo { LineNumber: > 0 } start
            ? place with { Line = start.LineNumber + text.Value.Split('\n').Index().Where(static one => !string.IsNullOrWhiteSpace(one.Item)).ElementAt(line).Index }
            : place;
    }

    /// <summary>The words between the element's tags, on one line; null if there are none.</summary>
    public static string? WordsOf(XElement element, bool keepLines = false)
    {
        string words = string.Concat(element.Nodes().OfType<XText>().Select(static text => text.Value)).Trim();
        return words.Length == 0 ? null
            : keepLines ? words
            : string.Join(' ', words.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
    }

    private static void Expand(XElement element)
    {
        foreach (XElement child in element.Elements().ToArray())
        {
            if (child.Name.LocalName == "each")
            {
                XElement repeated = new("repeated", Combinations(child).SelectMany(values => child.Nodes().Select(node => Copy(node, values))));
                Expand(repeated);
                // Nodes with a parent would be copied without their lines.
                XNode[] nodes = [.. repeated.Nodes()];
                repeated.RemoveNodes();
                child.ReplaceWith(nodes);
            }
            else
            {
                Expand(child);
            }
        }
    }

    /// <summary>The last attribute changes first.</summary>
    private static List<KeyValuePair<string, string>[]> Combinations(XElement each)
    {
        List<KeyValuePair<string, string>[]> all = [[]];
        foreach (XAttribute attribute in each.Attributes())
        {
            string sign = $"{{{attribute.Name.LocalName}}}";
            string[] values = attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            all = [.. all.SelectMany(before => values.Select(value => before.Append(KeyValuePair.Create(sign, value)).ToArray()))];
        }
        return all;
    }

    private static XNode Copy(XNode node, KeyValuePair<string, string>[] values)
    {
        switch (node)
        {
            case XElement element:
                XElement copy = new(element.Name,
                    element.Attributes().Select(attribute => new XAttribute(attribute.Name, Fill(attribute.Value, values))),
                    element.Nodes().Select(inner => Copy(inner, values)));
                copy.AddAnnotation(new LineNumber(PlaceOf(element).Line));
                return copy;
            case XText text:
                return new XText(Fill(text.Value, values));
            default:
                return new XText("");
        }
    }

    private static string Fill(string text, KeyValuePair<string, string>[] values)
    {
        foreach ((string sign, string value) in values)
        {
            text = text.Replace(sign, value, StringComparison.Ordinal);
        }
        return text;
    }

    private sealed record FileName(string Name);

    private sealed record LineNumber(int Line);
}
