using System.Xml;
using System.Xml.Linq;

namespace Config;

/// <summary>Makes saved text readable.</summary>
public static class XmlPrinter
{
    /// <summary>The same XML with one element a line, or nothing if it is none.</summary>
    public static string Ident(string xml)
    {
        try
        {
            return XmlText.Parse(xml).ToString();
        }
        catch (XmlException)
        {
            return "";
        }
    }
}
