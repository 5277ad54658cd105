using System.Text;

namespace TavinWendle.Builder.Levels;

/// <summary>A level before anybody has played it.</summary>
internal sealed class LevelDraft(PlannedLevel plan, Field field, SubtractiveGenerator chance)
{
    /// <summary>As many pieces as the longest try needs.</summary>
    public const string AnyPieces = "$R(61)";

    public PlannedLevel Plan { get; } = plan;

    public Field Field { get; } = field;

    public SubtractiveGenerator Chance { get; } = chance;

    public string Remark { get; set; } = "";

    /// <summary>Goals with their numbers: "Build_A4=1 Build_A3=5".</summary>
    public List<(string Name, int Count)> Goals { get; set; } = [];

    /// <summary>Goals that belong to the building beside the board.</summary>
    public string? Building { get; set; }

    public string First { get; set; } = AnyPieces;

    public string? Weights { get; set; }

    public string? BoxWeights { get; set; }

    public bool HasGiftBoxes { get; set; }

    public int FilledPercent { get; set; }

    /// <summary>What the sheriff or the black knight does.</summary>
    public string? Boss { get; set; }

    /// <summary>The level as its file holds it.</summary>
    public string Write(int movesLimit, IReadOnlyList<int> seeds)
    {
        StringBuilder text = new();
        text.AppendLine($"<!-- {Remark} -->");
        text.AppendLine($"<level complexity=\"{Plan.Complexity}\"{Flag("isUseGbox", HasGiftBoxes)}{Flag("isSideQuest", Plan.IsSideQuest)}{(FilledPercent > 0 ? $" autoFillPercent=\"{FilledPercent}\"" : "")}>");
        text.Append("  <field> <cells>\n").Append(Rows(cell => Field[cell])).Append("  </cells>");
        if (Field.Cells.Any(cell => Field.Fog[cell.x, cell.y]))
        {
            text.Append(" <modifiers>\n").Append(Rows(cell => Field.Fog[cell.x, cell.y] ? "FF" : "00")).Append("  </modifiers>");
        }
        if (Field.Belt is { } belt)
        {
            text.Append(" <carousel>\n").Append(Rows(cell => belt[cell.x, cell.y])).Append("  </carousel>");
        }
        string[] more = [.. Field.Souls, .. Building is null ? Array.Empty<string>() : [$"<building> <missions {Building}/> </building>"]];
        text.AppendLine(more.Length == 0 ? " </field>" : $"\n    {string.Join("\n    ", more)}\n  </field>");
        text.AppendLine($"  <missions MovesLimit=\"{movesLimit}\"{string.Concat(Goals.Select(static goal => $" {goal.Name}=\"{goal.Count}\""))}/>{Reward()}");
        if (Boss is not null)
        {
            text.AppendLine($"  {Boss}");
        }
        string seedText = seeds.Count > 0 ? $" seeds=\"{string.Join(' ', seeds)}\"" : "";
        text.AppendLine($"  <dropSequence{seedText} first=\"{First}\"{Text("weights", Weights)}{Text("boxWeights", BoxWeights)}/>");
        if (Plan.Lesson.Length == 0)
        {
            text.AppendLine($"  <upsell attempts=\"3 6 9\"{(Plan.OffersVideo ? " mode=\"VideoAd\"" : "")}/> <fantomHint attempts=\"2 5\" moves=\"5\"/>");
        }
        return text.Append("</level>\n").ToString().ReplaceLineEndings("\n");
    }

    private static string Flag(string name, bool isSet) => isSet ? $" {name}=\"true\"" : "";

    private static string Text(string name, string? value) => value is null ? "" : $" {name}=\"{value}\"";

    private string Reward() => Plan.Reward.Length == 0 ? ""
        : $" <reward {string.Join(' ', Plan.Reward.Split(' ').Select(static price => $"{price.Split(':')[0]}=\"{price.Split(':')[1]}\""))}/>";

    private string Rows(Func<CellPoint, string> read)
    {
        StringBuilder rows = new();
        for (int y = Field.Height - 1; y >= 0; y--)
        {
            rows.Append("      ").AppendJoin(' ', Enumerable.Range(0, Field.Width).Select(x => read(new CellPoint(x, y)))).Append('\n');
        }
        return rows.ToString();
    }
}
