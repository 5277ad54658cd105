using System.Text.RegularExpressions;
using TavinWendle.Builder.Levels;

namespace TavinWendle.Tests;

public sealed class LevelMakerTests : IDisposable
{
    private readonly string m_root = Directory.CreateTempSubdirectory("levels").FullName;

    public LevelMakerTests()
    {
        string content = Path.Combine(FindProject(), "content");
        Copy(content, "plan/openings.txt");
        Copy(content, "plan/shapes.txt");
        Copy(content, "tables/GameData.xml");
        foreach (string file in Directory.GetFiles(Path.Combine(content, "game/templates/Pieces")))
        {
            Copy(content, $"game/templates/Pieces/{Path.GetFileName(file)}");
        }
        Directory.CreateDirectory(Path.Combine(m_root, "content/levels"));
        File.WriteAllText(Path.Combine(m_root, "content/plan/levels.tsv"), "level\trecipe\tsize\tcomplexity\tboard\treward\n3_1\t07\tsmall\teasy\t4x4\tCoin:5\n");
    }

    private string Level => Path.Combine(m_root, "content/levels/Level_3_1.xml");

    public void Dispose() => Directory.Delete(m_root, recursive: true);

    [Fact]
    public void The_plan_always_gives_the_same_level_and_leaves_those_made_by_hand_alone()
    {
        Make();
        string made = File.ReadAllText(Level);
        Assert.InRange(int.Parse(Regex.Match(made, "MovesLimit=\"(\\d+)\"").Groups[1].Value), 8, 52);
        Assert.Equal(10, Regex.Match(made, "seeds=\"([^\"]+)\"").Groups[1].Value.Split(' ').Distinct().Count());

        Make("anew");
        Assert.Equal(made, File.ReadAllText(Level));

        File.WriteAllText(Level, made.Replace("<level ", "<level by=\"hand\" ").Replace("A1", "A2"));
        Make("anew");
        Assert.Contains("by=\"hand\"", File.ReadAllText(Level));
    }

    /// <summary>A tail of points, a hut after a spent opening, a big pair that waits for the end, and one that only waits for a crystal.</summary>
    [Fact]
    public void Levels_with_a_dull_second_half_are_named()
    {
        string[] rows = ["A1 A1 00 00 00", "00 00 00 00 00", "00 00 00 00 00", "00 00 00 00 00", "00 00 00 00 00"];
        WriteLevel("3_1", rows, "Build_A2=\"1\" Score=\"1200\"");
        WriteLevel("3_2", rows, "Build_A4=\"2\"");
        WriteLevel("3_3", [.. rows[..4], "00 A4 A4 00 00"], "Build_A5=\"1\" Build_A3=\"6\"");
        WriteLevel("3_4", [.. rows[..4], "00 A4 A4 00 00"], "Build_A5=\"1\"");
        File.AppendAllText(Path.Combine(m_root, "content/plan/levels.tsv"), "3_2\t03\tsmall\teasy\t5x5\tCoin:5\n3_3\t03\tsmall\teasy\t5x5\tCoin:5\n3_4\t03\tsmall\teasy\t5x5\tCoin:5\n");
        StringWriter told = new();

        new LevelMeasure(m_root, told).TellPace(["1"]);

        Assert.Equal(["3_1", "3_2", "3_4"], Regex.Matches(told.ToString(), @"^(\d+_\d):", RegexOptions.Multiline).Select(static name => name.Groups[1].Value));
    }

    private static string FindProject()
    {
        string folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content")))
        {
            folder = Path.GetDirectoryName(folder)!;
        }
        return folder;
    }

    private void WriteLevel(string name, string[] rows, string goals) => File.WriteAllText(Path.Combine(m_root, $"content/levels/Level_{name}.xml"),
        $"<level complexity=\"1\">\n  <field> <cells>\n{string.Join('\n', rows)}\n</cells> </field>\n  <missions {goals}/>\n  <dropSequence seeds=\"1\" first=\"$R(61)\"/>\n</level>");

    private void Make(string how = "") => new LevelMaker(m_root, TextWriter.Null, threads: 2).Make([], anew: how == "anew");

    private void Copy(string content, string file)
    {
        string copy = Path.Combine(m_root, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
        File.Copy(Path.Combine(content, file), copy);
    }
}
