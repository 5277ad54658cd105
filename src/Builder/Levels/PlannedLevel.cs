using System.Globalization;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>What the plan asks of one level.</summary>
/// <param name="Story">Its place among the stages that the story of its land asks for; 0 if it asks for none.</param>
/// <param name="Shape">The outline that somebody wants for it; nothing lets the tool choose.</param>
internal sealed record PlannedLevel(string Name, string Recipe, bool IsLarge, int Complexity, int Width, int Height, string Reward, string Building, string Lesson, int Story, string Shape)
{
    private static readonly string[] s_complexities = ["", "easy", "medium", "hard"];
    private static readonly string[] s_sizes = ["small", "large"];

    public string File => $"Level_{Name}";

    public int World { get; } = new LevelDefComparable($"Level_{Name}").World;

    public bool IsSideQuest { get; } = !new LevelDefComparable($"Level_{Name}").IsMain;

    /// <summary>Every second level offers a booster for a video, the others two boosters at a sale.</summary>
    public bool OffersVideo => int.Parse(Name.Split('_')[0].Split('-', 'w')[^1], CultureInfo.InvariantCulture) % 2 == 0;

    /// <summary>The stage's place in the plan, from 0.</summary>
    public int Index { get; init; }

    /// <summary>Reads the table of all levels, in the order in which their lands list them.</summary>
    public static List<PlannedLevel> ReadAll(string file) =>
        [.. System.IO.File.ReadLines(file).Skip(1).Select(static (line, index) => Read([.. line.Split('\t'), "", "", "", "", ""]) with { Index = index })];

    /// <summary>Words that no tool would understand.</summary>
    public static IEnumerable<ContentFault> FindFaults(string file)
    {
        int line = 1;
        foreach (string[] cells in System.IO.File.ReadLines(file).Skip(1).Select(static text => text.Split('\t')))
        {
            line++;
            (string Word, IEnumerable<string> Known)[] words =
                [(cells.ElementAtOrDefault(2) ?? "", s_sizes), (cells.ElementAtOrDefault(3) ?? "", s_complexities.Skip(1))];
            foreach ((string word, IEnumerable<string> known) in words.Where(static one => !one.Known.Contains(one.Word)))
            {
                yield return new ContentFault(new ContentPlace(file, line), $"the plan knows no \"{word}\"{Nearest.Hint(word, known)}");
            }
        }
    }

    private static PlannedLevel Read(string[] cells)
    {
        int[] size = [.. cells[4].Split('x').Select(static side => int.Parse(side, CultureInfo.InvariantCulture))];
        return new PlannedLevel(cells[0], cells[1], cells[2] == "large", Array.IndexOf(s_complexities, cells[3]), size[0], size[1], cells[5], cells[6], cells[7],
            cells[8].Length > 0 ? int.Parse(cells[8], CultureInfo.InvariantCulture) : 0, cells[9]);
    }
}
