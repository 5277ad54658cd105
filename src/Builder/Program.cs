using System.Globalization;
using TavinWendle.Builder.Art;
using TavinWendle.Builder.Levels;

namespace TavinWendle.Builder;

public static class Program
{
    private const string Help = """
        build                          makes the packs whose content changed
        check [words|pictures|maps|World4 ...]
                                       lists every fault, also words that don't fit, pictures that are cut off, languages
                                       that lack something, rows that deal the same piece again and again, what lies over
                                       faces, levels and words on a map, and names that differ only in case; all of it, or
                                       only these kinds and lands
        reference                      prints all elements, components and what can be set on them
        look <name> <out.png> [seconds ...] [WIDTHxHEIGHT] [language]
                                       draws a template, a scene or a level such as Level_3_1, after so many seconds;
                                       also a story: "Bridge:Rebuilded" as a map opens with it, "Bridge:ResourcesEnought>Rebuilding"
                                       as it goes from one state to the next, "Bridge:Hi@12" with the levels won before the 12th
                                       a language is written like de-DE
        draw <file.svg ...> <out.png>  draws sprites side by side
        balance [rows] <level.xml ...> lets programs play levels, and sets limits and seeds that fit; "rows" keeps the limits
        measure [land|level ...]       lets programs play levels as players do, and names those that hold somebody up; changes nothing
        pace [land|level ...]          names levels with nothing to look forward to after their opening, and those that end with
                                       gathering points; changes nothing
        purse                          counts the coins of players who buy moves whenever they lose; changes nothing
        levels [land|recipe:NN|level ...] [anew]
                                       makes the planned levels that have no file yet; "anew" also those that no person made
        fields <level.xml ...> <out.png>
                                       draws the fields of levels side by side
        listen <folder> <file.xml ...> writes sounds and music as WAV files to the folder
        """;

    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        switch (arguments)
        {
            case ["build"]:
                return new ContentBuild(Root(), Console.Out).Run() ? 0 : 1;
            case ["check", ..]:
                return new ContentBuild(Root(), Console.Out).Check(arguments[1..]) ? 0 : 1;
            case ["reference"]:
                Reference.Print(Console.Out);
                return 0;
            case ["look", _, _, ..]:
                return Look.Draw(Root(), arguments[1], arguments[2], arguments[3..]) ? 0 : 1;
            case ["draw", _, _, ..]:
                ContactSheet.Draw(arguments[1..]);
                return 0;
            case ["balance", "rows", _, ..]:
                new LevelBalance(Root(), Console.Out).Fit(arguments[2..], keepsLimits: true);
                return 0;
            case ["balance", _, ..]:
                new LevelBalance(Root(), Console.Out).Fit(arguments[1..], keepsLimits: false);
                return 0;
            case ["measure", ..]:
                new LevelMeasure(Root(), Console.Out).Run(arguments[1..]);
                return 0;
            case ["pace", ..]:
                new LevelMeasure(Root(), Console.Out).TellPace(arguments[1..]);
                return 0;
            case ["purse"]:
                new LevelMeasure(Root(), Console.Out).CountCoins();
                return 0;
            case ["levels", ..]:
                new LevelMaker(Root(), Console.Out, Environment.ProcessorCount).Make([.. arguments.Skip(1).Where(static word => word != "anew")], arguments.Contains("anew"));
                return 0;
            case ["fields", _, _, ..]:
                new LevelSheet(Root()).Draw(arguments[1..^1], arguments[^1]);
                return 0;
            case ["listen", _, _, ..]:
                SoundSheet.Write(arguments[1..]);
                return 0;
            default:
                Console.WriteLine(Help);
                return 2;
        }
    }

    /// <summary>The folder of the whole project: this one or one above.</summary>
    private static string Root()
    {
        string? folder = Directory.GetCurrentDirectory();
        while (folder is not null && !Directory.Exists(Path.Combine(folder, "content")))
        {
            folder = Path.GetDirectoryName(folder);
        }
        return folder ?? Directory.GetCurrentDirectory();
    }
}
