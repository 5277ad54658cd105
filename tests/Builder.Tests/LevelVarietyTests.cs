using System.Xml.Linq;
using TavinWendle.Builder.Levels;

namespace TavinWendle.Tests;

public sealed class LevelVarietyTests : IDisposable
{
    private readonly string m_plan = Path.GetTempFileName();

    public void Dispose() => File.Delete(m_plan);

    /// <summary>A field that lies on its side is the same field.</summary>
    [Theory]
    [InlineData("A1 A2 00\n00 00 00\n-- 00 A3", "A3 00 --\n00 00 00\n00 A2 A1", "", true)]
    [InlineData("A1 A2 00\n00 00 00\n-- 00 A3", "-- 00 A1\n00 00 A2\nA3 00 00", "", true)]
    [InlineData("A1 A2 00\n00 00 00\n-- 00 A3", "A2 00 A1\n00 A1 00\n00 00 00", "", false)]
    [InlineData("A1 A2 00\n00 00 00\n-- 00 A3", "A1 A2 00\n00 00 00\n-- 00 A3", "a lesson", false)]
    public void Two_fields_must_differ(string one, string other, string lesson, bool isFault)
    {
        Plan("1_1", $"2_1\t\t{lesson}");

        Assert.Equal(isFault, FindFaults(Level(one, "Build_A3"), Level(other, "Score")).Exists(static text => text.Contains("in common")));
    }

    [Theory]
    [InlineData("Build_A3 Build_A3 Score Build_A4", true)]
    [InlineData("Build_A3 Score Build_A4", false)]
    public void A_third_of_a_land_may_ask_for_the_same(string goals, bool isFault)
    {
        string[] all = goals.Split(' ');
        Plan([.. all.Select(static (_, index) => $"{index + 1}_1")]);

        Assert.Equal(isFault, FindFaults([.. all.Select(static goal => Level("00 00 00", goal))]).Exists(static text => text.Contains("a third is the most")));
    }

    /// <summary>Twenty-one stages ask for the same; a wall stands in one of them, or in none.</summary>
    [Theory]
    [InlineData(0, true)]
    [InlineData(10, false)]
    public void A_story_brings_something_new_now_and_then(int wall, bool isFault)
    {
        Plan([.. Enumerable.Range(1, 21).Select(static number => $"{number}_1\t\t\t{number}")]);

        XElement[] levels = [.. Enumerable.Range(1, 21).Select(number => Level(number == wall ? "00 E2 00" : "00 00 00", "Score"))];

        Assert.Equal(isFault, FindFaults(levels).Exists(static text => text.Contains("bring nothing")));
    }

    private static XElement Level(string cells, string goal) =>
        XElement.Parse($"<level><field><cells>\n{cells}\n</cells></field><missions MovesLimit=\"9\" {goal}=\"1\"/><dropSequence first=\"A1\"/></level>");

    /// <param name="levels">The name of each level, then its building, its lesson and its place in the story.</param>
    private void Plan(params string[] levels) => File.WriteAllLines(m_plan,
        levels.Select(static level => level.Split('\t')).Select(static cells => $"{cells[0]}\t03\tsmall\teasy\t3x3\t\t{string.Join('\t', cells[1..])}").Prepend("level"));

    private List<string> FindFaults(params XElement[] levels) =>
        [.. new LevelVariety(m_plan, levels.Select(static (level, index) => ($"Level_{index + 1}_1", level)).ToDictionary()).FindFaults().Select(static fault => fault.Text)];
}
