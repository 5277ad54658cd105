using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace Social;

/// <summary>Plain objects as XML text, and back.</summary>
public static class XmlSerialierHelper
{
    public static string? Serialize(object? value)
    {
        if (value is null)
        {
            return null;
        }
        using Utf8StringWriter text = new();
        using (XmlWriter writer = XmlWriter.Create(text, new XmlWriterSettings { OmitXmlDeclaration = true, Indent = true }))
        {
            new XmlSerializer(value.GetType()).Serialize(writer, value, new XmlSerializerNamespaces([XmlQualifiedName.Empty]));
        }
        return text.ToString();
    }

    public static T? Deserialize<T>(string? text)
    {
        if (string.IsNullOrEmpty(text))
        {
            return default;
        }
        using XmlReader reader = XmlReader.Create(new StringReader(text));
        return (T?)new XmlSerializer(typeof(T)).Deserialize(reader);
    }
}

/// <summary>Tells whoever writes into it that the text will be kept as UTF-8.</summary>
public sealed class Utf8StringWriter() : StringWriter(System.Globalization.CultureInfo.InvariantCulture)
{
    public override Encoding Encoding { get; } = new UTF8Encoding(encoderShouldEmitUTF8Identifier: false);
}
