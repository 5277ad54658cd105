using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Config;

/// <summary>The rules of text in saved trees.</summary>
internal static class XmlText
{
    // A player's name may hold signs that XML forbids. They are written as references, and may then be read again.
    private static readonly XmlReaderSettings s_settings = new() { CheckCharacters = false, DtdProcessing = DtdProcessing.Prohibit };

    public static XElement Parse(string text)
    {
        using XmlReader reader = XmlReader.Create(new StringReader(text), s_settings);
        return XElement.Load(reader);
    }

    public static string Escape(string text)
    {
        int first = 0;
        while (first < text.Length && IsPlain(text[first]))
        {
            first++;
        }
        if (first == text.Length)
        {
            return text;
        }
        StringBuilder escaped = new(text, 0, first, text.Length + 16);
        foreach (char sign in text.AsSpan(first))
        {
            _ = sign switch
            {
                '&' => escaped.Append("&amp;"),
                '<' => escaped.Append("&lt;"),
                '>' => escaped.Append("&gt;"),
                '"' => escaped.Append("&quot;"),
                _ when IsPlain(sign) => escaped.Append(sign),
                _ => escaped.Append($"&#x{(int)sign:X};"),
            };
        }
        return escaped.ToString();
    }

    public static string[] Parts(string text, char delimiter, int atLeast)
    {
        string[] parts = text.Split(delimiter);
        return parts.Length >= atLeast ? parts : throw new FormatException($"\"{text}\" needs {atLeast} parts with \"{delimiter}\" between them");
    }

    private static bool IsPlain(char sign) => sign >= ' ' && sign is not ('&' or '<' or '>' or '"' or '\uFFFE' or '\uFFFF');
}
