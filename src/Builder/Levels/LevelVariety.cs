using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace TavinWendle.Builder.Levels;

/// <summary>Names what repeats itself: the same goals all over a land, fields that look alike, long roads without anything new.</summary>
/// <param name="plan">The table of all levels.</param>
/// <param name="levels">What stands in their files, by name.</param>
public sealed partial class LevelVariety(string plan, IReadOnlyDictionary<string, XElement> levels)
{
    /// <summary>How much two fields may have in common.</summary>
    private const double MostInCommon = 0.7;
    private const int MostWithSameGoals = 3;
    private const int StagesWithNews = 20;
    private const int StagesRemembered = 40;

    /// <summary>Answers the level where something repeats itself, and what.</summary>
    public IEnumerable<(XElement Level, string Text)> FindFaults()
    {
        PlannedLevel[] made = [.. PlannedLevel.ReadAll(plan).Where(level => level.World > 0 && levels.ContainsKey(level.File))];
        return [.. FindSameFields(made), .. made.GroupBy(static level => level.World).SelectMany(FindSameGoals), .. FindDullRoads(made)];
    }

    private IEnumerable<(XElement, string)> FindSameFields(PlannedLevel[] made)
    {
        PlannedLevel[] compared = Array.FindAll(made, static level => level.Lesson.Length == 0);
        string[][,] fields = Array.ConvertAll(compared, level => FieldPrint.Read(levels[level.File]));
        FieldPrint[] prints = Array.ConvertAll(fields, FieldPrint.Of);
        for (int i = 0; i < compared.Length; i++)
        {
            FieldPrint[] turned = FieldPrint.AllWays(fields[i]);
            for (int j = i + 1; j < compared.Length; j++)
            {
                double common = 0;
                foreach (FieldPrint one in turned)
                {
                    common = Math.Max(common, one.Common(prints[j]));
                }
                if (common > MostInCommon)
                {
                    yield return (levels[compared[j].File], $"this field and that of {compared[i].File} have {common:0.00} in common; {MostInCommon} is the most");
                }
            }
        }
    }

    private IEnumerable<(XElement, string)> FindSameGoals(IGrouping<int, PlannedLevel> land)
    {
        foreach (IGrouping<string, PlannedLevel> same in land.GroupBy(level => string.Join(" and ", Goals(levels[level.File]).Order(StringComparer.Ordinal))))
        {
            if (same.Count() * MostWithSameGoals > land.Count())
            {
                yield return (levels[same.First().File], $"{same.Count()} of the {land.Count()} levels of this land ask for {same.Key}; a third is the most");
            }
        }
    }

    /// <summary>Along the stories something comes, or comes back, before one has seen it all.</summary>
    private IEnumerable<(XElement, string)> FindDullRoads(PlannedLevel[] made)
    {
        (PlannedLevel Level, HashSet<string> Parts)[] road =
            [.. made.Where(static level => level.Story > 0).OrderBy(static level => level.World).ThenBy(static level => level.Story).Select(level => (level, PartsOf(levels[level.File])))];
        for (int first = 1; first + StagesWithNews <= road.Length; first++)
        {
            if (road[first].Level.World != road[first + StagesWithNews - 1].Level.World)
            {
                continue;
            }
            HashSet<string> before = [.. road[Math.Max(0, first - StagesRemembered)..first].SelectMany(static stage => stage.Parts)];
            if (road[first..(first + StagesWithNews)].All(stage => stage.Parts.IsSubsetOf(before)))
            {
                yield return (levels[road[first].Level.File], $"from here on {StagesWithNews} stages of the story bring nothing that the {StagesRemembered} before them lacked");
                first += StagesWithNews;
            }
        }
    }

    /// <summary>The kinds of goals, whatever their numbers.</summary>
    private static IEnumerable<string> Goals(XElement level)
    {
        XElement goals = level.Element("field")!.Element("building")?.Element("missions") ?? level.Element("missions")!;
        return goals.Attributes().Select(static goal => goal.Name.LocalName).Where(static name => name != nameof(MissionName.MovesLimit));
    }

    /// <summary>Goals, obstacles and bosses. All building sites are one thing.</summary>
    private static HashSet<string> PartsOf(XElement level)
    {
        XElement field = level.Element("field")!;
        HashSet<string> parts = [.. field.Element("building") is null ? Goals(level) : ["building"]];
        parts.UnionWith(field.Descendants().Select(static part => (string?)part.Attribute("type")).OfType<string>());
        parts.UnionWith(field.Elements().Concat(level.Elements()).Where(static part => part.Name.LocalName is "carousel" or "modifiers" or "cellsKiller" or "blackKnight")
            .Select(static part => part.Name.LocalName));
        string pieces = field.Element("cells")!.Value + ' ' + (string?)level.Element("dropSequence")?.Attribute("first");
        parts.UnionWith(SpecialPieces().Matches(pieces).Select(static piece => piece.Value));
        return parts;
    }

    /// <summary>All that doesn't belong to a village, and is no help either.</summary>
    [GeneratedRegex("\\b(?:[BCE][0-9][A-Z0-9_]*|BX|FA|G1|SW|TB)\\b")]
    private static partial Regex SpecialPieces();
}
