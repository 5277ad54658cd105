using System.Xml.Linq;

namespace TavinWendle.Tests.App;

public class TunesCheckTests
{
    private const string Call = "D4 - - - | E4 - - - | F4 - - - | G4 - - - | ";

    private static readonly Dictionary<string, string> s_parts = new()
    {
        ["A"] = Call + "A4 - - - | B4 - - - | C5 - - - | D5 - - -",
        ["A, other answer"] = Call + "F4 - - - | E4 - - - | D4 - - - | . . . .",
        ["A, higher"] = "D5 - - - | ~E5 - - - | F5 - - - | G5 - - - | A5 - - - | B5 - - - | C6 - - - | D6 - - -",
        ["B"] = "D4 - E4 - | . . . .",
    };

    [Theory]
    [InlineData(60, "A|A", "bar 1 on come back after 16 s")]
    [InlineData(60, "A|B|A|B|B", "bar 1 on come back after 20 s")]
    [InlineData(60, "A|B|A, higher|B|B", "bar 1 on come back after 20 s")]
    [InlineData(60, "B|B|A|B|B|B|B", "bar 13 on come back after 4 s")]
    [InlineData(60, "A|A, other answer", "bar 1 on come back after 32 s")]
    [InlineData(12, "A|A, other answer", null)]
    public void The_phrases_of_a_board_come_back_late(int tempo, string order, string? fault)
    {
        XElement tune = new("music", new XAttribute("tempo", tempo), new XAttribute("beats", 2), new XAttribute("order", ""));
        foreach (string name in order.Split('|'))
        {
            string id = $"p{s_parts.Keys.ToList().IndexOf(name)}";
            tune.SetAttributeValue("order", $"{tune.Attribute("order")!.Value} {id}");
            tune.Add(new XElement("part", new XAttribute("name", id), new XElement("tone", s_parts[name]), new XElement("pluck", "D3 - - -")));
        }
        string? found = TunesCheck.FindFault(tune);
        Assert.True(fault is null ? found is null : found?.Contains(fault, StringComparison.Ordinal), found);
    }
}
