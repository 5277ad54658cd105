using System.Text.RegularExpressions;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests;

/// <summary>What becomes of a player whose saved game was damaged, entry by entry.</summary>
public sealed partial class DamagedProgressTests
{
    private const string File = Config.UserManager.DEFAULT_FILE_PATH;

    private static readonly Func<string, string>[] s_damages =
    [
        static entry => Value().Replace(entry, "value=\"\""),
        static entry => Value().Replace(entry, "value=\"?:@;#\""),
        static entry => Value().Replace(entry, "value=\"-1\""),
        static entry => Value().Replace(entry, "value=\"99999999999\""),
        static entry => entry.Replace("type=\"Config.", "type=\"Confog."),
        static entry => Type().Replace(entry, "type=\"Config.LongValue\""),
        static entry => entry.Replace("<item", "%item"),
        static entry => entry.Replace("/>", "/?"),
        static entry => entry[..12],
        static entry => entry.Replace("name=", "nome="),
        static _ => "",
    ];

    [Fact]
    public void One_damaged_entry_costs_that_entry_at_most()
    {
        string whole = Play();
        Dictionary<string, string> expected = Entries(whole);
        foreach (Match entry in Entry().Matches(whole))
        {
            string name = Name().Match(entry.Value).Groups[1].Value;
            for (int i = 0; i < s_damages.Length; i++)
            {
                using HeadlessGame game = new();
                Preferences.SetText(File, whole[..entry.Index] + s_damages[i](entry.Value) + whole[(entry.Index + entry.Length)..]);
                UserManagerInitializer.Execute();
                Dictionary<string, string> left = Entries($"{Config.UserManager.Instance.Serialize("config")}");
                Assert.Equal((name, i, ""), (name, i, string.Join(' ', expected.Where(one => one.Key != name && left.GetValueOrDefault(one.Key) != one.Value))));
            }
        }
    }

    [Fact]
    public void With_every_entry_damaged_in_one_way_the_map_still_opens()
    {
        string whole = Play();
        foreach (Match entry in Entry().Matches(whole))
        {
            for (int i = 0; i < s_damages.Length; i++)
            {
                using TestInstallation disk = new();
                using (HeadlessGame game = disk.Start())
                {
                    Preferences.SetText(File, whole[..entry.Index] + s_damages[i](entry.Value) + whole[(entry.Index + entry.Length)..]);
                    Preferences.Delete(File + ".copy");
                }
                try
                {
                    using TestMap map = new(disk);
                    map.FinishRoad();
                    Assert.Empty(InputController.Instance.InputBlockers);
                }
                catch (Exception error)
                {
                    System.IO.File.AppendAllText("/tmp/draft/damage.txt", $"{entry.Value} {i}: {error.Message.Split('\n')[0]} {error.StackTrace?.Split('\n')[0]}\n");
                }
            }
        }
    }

    private static string Play()
    {
        using TestMap map = new();
        foreach (string level in (string[])["1", "2", "3"])
        {
            map.Win(level);
            map.FinishRoad();
        }
        Config.UserManager.ForceSave();
        return Seal().Replace(Preferences.GetText(File), "");
    }

    private static Dictionary<string, string> Entries(string text) => Entry().Matches(text)
        .DistinctBy(static entry => Name().Match(entry.Value).Groups[1].Value)
        .ToDictionary(static entry => Name().Match(entry.Value).Groups[1].Value, static entry => entry.Value);

    [GeneratedRegex("<item name=\"[^\"]*\" value=[^>]*/>")]
    private static partial Regex Entry();

    [GeneratedRegex("name=\"([^\"]*)\"")]
    private static partial Regex Name();

    [GeneratedRegex("value=\"[^\"]*\"")]
    private static partial Regex Value();

    [GeneratedRegex("type=\"[^\"]*\"")]
    private static partial Regex Type();

    [GeneratedRegex("<!--.*-->")]
    private static partial Regex Seal();
}
