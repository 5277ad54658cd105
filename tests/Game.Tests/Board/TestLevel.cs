/*
 * Builds the XML text of a level from a few short strings, so that a test names only what matters
 * to it. ToString parses the raw items, then adds the grids, the missions and the drop sequence
 * through the small helpers below.
 */
using System.Xml.Linq;

namespace TavinWendle.Tests.Board;

/// <summary>A level file for a test. Rows are written from the top, with "/" between them.</summary>
internal sealed class TestLevel
{
    public string Cells { get; init; } = "00 00 00 / 00 00 00 / 00 00 00";

    /// <summary>Marks cells under fog with "FF".</summary>
    public string? Modifiers { get; init; }
    /// <summary>
    /// Pairs of name and target with one space between them. An empty string or a double space
    /// would leave a part without "=", and Goal would fail on it.
    /// </summary>
    public string Goals { get; init; } = "Build_A6=9";
    public int Moves { get; init; } = 20;

    /// <summary>What it means that the moves are gone.</summary>
    public string MovesAction { get; init; } = "Fail";
    public string MovesTags { get; init; } = "";
    public string First { get; init; } = "A1 A1 A1 A1 A1 A1 A1 A1 A1 A1";
    public string? Second { get; init; }
    public string? Switch { get; init; }
    public string? Seeds { get; init; }

    /// <summary>What comes out of boxes.</summary>
    public string? Boxes { get; init; }

    /// <summary>More items of the level as they stand in its file.</summary>
    public string More { get; init; } = "";

    /// <summary>More items of its field.</summary>
    public string Field { get; init; } = "";

    public override string ToString()
    {
        // More and Field are parsed as XML, so a tag left open throws here, before any board
        // exists.
        XElement level = XElement.Parse($"<item name=\"config\">{More}</item>");
        XElement field = XElement.Parse($"<item name=\"field\">{Field}</item>");
        field.Add(Grid("cells", Cells));
        if (Modifiers is not null)
        {
            field.Add(Grid("modifiers", Modifiers, new XAttribute("mode", "modifiers")));
        }
        level.Add(field, Container("missions", [Goal($"MovesLimit={Moves}"), .. Goals.Split(' ').Select(Goal)]));
        level.Add(Container("dropSequence", Text("first", First), Text("second", Second), Text("switch", Switch), Text("seeds", Seeds), Text("boxWeights", Boxes)));
        return level.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// LINQ to XML skips null content and unpacks nested arrays, so items that were not set simply
    /// do not appear.
    /// </summary>
    private static XElement Container(string name, params object?[] items) => new("item", new XAttribute("name", name), items);

    private static XElement? Text(string name, string? value) =>
        value is null ? null : new XElement("item", new XAttribute("name", name), new XAttribute("value", value), new XAttribute("type", "Config.StringValue"));

    /// <summary>
    /// Only a slash with a space on both sides starts a new row.
    /// </summary>
    private static XElement Grid(string name, string rows, params XAttribute[] more) =>
        new("item", new XAttribute("name", name), new XAttribute("type", "CellsPositionsValue"), more, rows.Replace(" / ", "\n"));

    /// <summary>
    /// Moves count down and other goals count up. Moves = 20 gives current 20, target 0 and
    /// LessOrEqual; Build_A6=9 gives current 0, target 9 and GreaterOrEqual, with Success as its
    /// action.
    /// </summary>
    private XElement Goal(string text)
    {
        string[] parts = text.Split('=');
        bool isMoves = parts[0] == "MovesLimit";
        return new XElement("item", new XAttribute("name", parts[0]), new XAttribute("type", "MissionValue"),
            new XAttribute("currentValue", isMoves ? parts[1] : "0"), new XAttribute("targetValue", isMoves ? "0" : parts[1]),
            new XAttribute("targetOperator", isMoves ? "LessOrEqual" : "GreaterOrEqual"),
            new XAttribute("targetAction", isMoves ? MovesAction : "Success"), new XAttribute("tags", isMoves ? MovesTags : ""));
    }
}
