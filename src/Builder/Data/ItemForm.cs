/*
 * Turns an XML tree into a tree of item elements and returns it as one string. Convert hands the
 * root to Container, which makes items of the attributes through Value and of the children through
 * Child; Child calls Container again for nested elements. Goals, grids and weights get shapes of
 * their own. What cannot be read goes to report and is left out as null, so one run can name
 * several faults.
 */
using System.Text;
using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Writes levels and other data in the form that the game reads: an attribute becomes an item with its type, an element a
/// container. An <c>item</c> passes through as it is.
/// </summary>
internal sealed class ItemForm(Action<ContentFault> report)
{
    /// <summary>Says on a level that a person made it. Only tools read it.</summary>
    private const string Maker = "by";

    /// <summary>
    /// Belongs to one Convert run. It changes the usual action of MovesLimit from Fail to None in
    /// Goal.
    /// </summary>
    private bool m_isSheriffs;

    public string Convert(XElement root)
    {
        // Must come before Container, since the goals that depend on it are written while the tree
        // is walked.
        m_isSheriffs = root.Element("cellsKiller") is not null;
        XElement config = Container("config", root, "");
        return config.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>One text leaf a key.</summary>
    public static string OfTexts(IEnumerable<KeyValuePair<string, string>> texts) =>
        new XElement("item", new XAttribute("name", "config"), texts.Select(static text => Leaf(text.Key, text.Value, "Config.StringValue")))
            .ToString(SaveOptions.DisableFormatting);

    /// <summary>
    /// outer is the name of the container around this one, empty for the root. Value and Child need
    /// both names, because the same key can mean different things in different places.
    /// </summary>
    private XElement Container(string name, XElement element, string outer)
    {
        XElement container = new("item", new XAttribute("name", name));
        HashSet<string> known = [];
        // Attributes go first: where an attribute and a child share a name, the attribute stays
        // and the child is reported.
        foreach (XAttribute attribute in element.Attributes().Where(static one => one.Name != Maker))
        {
            Add(container, known, element, Value(attribute, element, outer, name));
        }
        foreach (XElement child in element.Elements())
        {
            Add(container, known, child, Child(child, outer, name));
        }
        return container;
    }

    /// <summary>
    /// The first item of a name wins; a later one is reported and dropped. Items without a name
    /// count as "", so a container takes only one of them. A null item has been reported by its
    /// maker, and adding it does nothing.
    /// </summary>
    private void Add(XElement container, HashSet<string> known, XElement from, XElement? item)
    {
        if (item is not null && !known.Add((string?)item.Attribute("name") ?? ""))
        {
            Fault(from, $"\"{item.Attribute("name")?.Value}\" stands here twice");
            return;
        }
        container.Add(item);
    }

    private XElement? Child(XElement child, string outer, string container)
    {
        string name = child.Name.LocalName;
        string kind = KindOf(child);
        if (name == "item")
        {
            return new XElement(child);
        }
        // Goals go before the check of known parts: ItemKeys lists no parts for missions, so their
        // children would be refused there.
        if (IsGoals(outer, container))
        {
            return Goal(child, name, (string?)child.Attribute("target") ?? "1");
        }
        // Asks with the names in the source, because the root is called "config" in the output
        // whatever its element is. A null list lets any name through, an empty one refuses all.
        // soul_3_4 is looked up as soul.
        if (ItemKeys.PartsOf(KindOf(child.Parent?.Parent), KindOf(child.Parent)) is { } known && !known.Contains(kind))
        {
            Fault(child, $"nothing reads <{name}> here{Nearest.Hint(kind, known)}");
            return null;
        }
        return (container, kind) switch
        {
            ("field", "cells") => Grid(child, "CellsPositionsValue"),
            ("field", "modifiers") => Grid(child, "CellsPositionsValue", new XAttribute("mode", "modifiers")),
            ("field", "carousel") => Grid(child, "CarouselDefsValue"),
            ("weights", _) => new XElement("item", new XAttribute("name", name), child.Attributes(), new XAttribute("type", "PieceWeightValue")),
            _ => Container(name, child, container),
        };
    }

    private XElement? Value(XAttribute attribute, XElement element, string outer, string container)
    {
        string name = attribute.Name.LocalName;
        if (IsGoals(outer, container))
        {
            return Goal(element, name, attribute.Value, onlyNumber: true);
        }
        // TypeOf takes any key in these two containers as a whole number, so a misspelt currency
        // has to be caught before it.
        if (container is "reward" or "rewardResources" && !Enum.TryParse(name, ignoreCase: true, out CurrencyType _))
        {
            Fault(element, $"nobody can be paid \"{name}\"{Nearest.Hint(name, Enum.GetNames<CurrencyType>())}");
            return null;
        }
        if (ItemKeys.TypeOf(outer, container, name) is { } type)
        {
            // A vector "1 2" becomes "1;2". Other values go through as written, with no check
            // against their type.
            string text = type == "Config.Vector2Value" ? attribute.Value.Replace(' ', ';') : attribute.Value;
            return Leaf(name, text, type);
        }
        Fault(element, $"nothing reads \"{name}\"{Nearest.Hint(name, ItemKeys.Names)}; write an item with name, value and type if it is new");
        return null;
    }

    /// <summary>Without the cell or number behind it.</summary>
    private static string KindOf(XElement? element) => element?.Name.LocalName.Split('_')[0] ?? "";

    /// <summary>
    /// The missions of a fantomHint are plain numbers instead, which TypeOf handles.
    /// </summary>
    private static bool IsGoals(string outer, string container) => container == "missions" && outer != "fantomHint";

    /// <summary>A goal with the usual rule: so many moves at most, so much of all else at least.</summary>
    private XElement? Goal(XElement element, string name, string number, bool onlyNumber = false)
    {
        if (!int.TryParse(number, out int count))
        {
            Fault(element, $"{name}: \"{number}\" is no whole number");
            return null;
        }
        // MovesLimit with 20 starts at 20 and is compared with 0 by LessOrEqual. Another goal with
        // 2 starts at 0 and is compared with 2 by GreaterOrEqual.
        bool isMoves = name == "MovesLimit";
        // A goal written as an attribute shares its element with other goals, so nothing else is
        // read from that element. A goal with an element of its own may override these words.
        string Word(string key, string usual) => onlyNumber ? usual : (string?)element.Attribute(key) ?? usual;
        return new XElement("item", new XAttribute("name", name),
            new XAttribute("currentValue", Word("current", isMoves ? $"{count}" : "0")),
            new XAttribute("targetValue", isMoves ? "0" : $"{count}"),
            new XAttribute("targetOperator", Word("operator", isMoves ? "LessOrEqual" : "GreaterOrEqual")),
            new XAttribute("targetAction", Word("action", !isMoves ? "Success" : m_isSheriffs ? "None" : "Fail")),
            new XAttribute("type", "MissionValue"),
            new XAttribute("tags", Word("tags", "")));
    }

    /// <summary>
    /// Indents and blank lines of the source are dropped. Each row that is left ends in a line
    /// feed, the last one too.
    /// </summary>
    private static XElement Grid(XElement element, string type, params XAttribute[] more)
    {
        StringBuilder lines = new();
        foreach (string line in element.Value.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            lines.Append(line).Append('\n');
        }
        return new XElement("item", new XAttribute("name", element.Name.LocalName), new XAttribute("type", type), more, lines.ToString());
    }

    private static XElement Leaf(string name, string value, string type) =>
        new("item", new XAttribute("name", name), new XAttribute("value", value), new XAttribute("type", type));

    private void Fault(XElement element, string text) => report(new ContentFault(ContentFile.PlaceOf(element), text));
}
