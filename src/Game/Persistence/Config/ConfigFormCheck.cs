using System.Xml.Linq;
using TavinWendle.Engine;

namespace Config;

/// <summary>Reads every level and setting once as the game does: known types, readable values, no name twice.</summary>
public sealed class ConfigFormCheck : IContentCheck
{
    public void Check(CheckedContent content)
    {
        foreach (CheckedData file in content.Data.Values.Where(static file => file.Source.Name.LocalName is "level" or "config"))
        {
            Check(content, file.Source, XElement.Parse(file.Stored));
        }
    }

    /// <summary>Each item by itself, so that all faults are found at once.</summary>
    private static void Check(CheckedContent content, XElement where, XElement container)
    {
        foreach (XElement item in container.Elements("item"))
        {
            string? type = (string?)item.Attribute("type");
            if (type is null)
            {
                Check(content, Inside(where, item), item);
                continue;
            }
            try
            {
                Factory.Read(item);
            }
            catch (TavinWendle.UnknownWordException error)
            {
                content.Fault(Inside(where, item), error.Message, error.Word);
            }
            catch (TavinWendle.UnequalRowException error)
            {
                content.FaultInLine(Inside(where, item), error.Message, error.Line);
            }
            catch (Exception error)
            {
                content.Fault(Inside(where, item), $"{(string?)item.Attribute("name")}: {error.Message}");
            }
        }
    }

    /// <summary>The element from which the item was made, if it is one, so that the line is right.</summary>
    private static XElement Inside(XElement where, XElement item) =>
        where.Elements().FirstOrDefault(element => element.Name.LocalName == (string?)item.Attribute("name")) ?? where;
}
