using System.Text.RegularExpressions;
using TavinWendle.Tests.Map;

namespace TavinWendle.Tests;

/// <summary>What becomes of a player whose saved game was damaged, entry by entry.</summary>
[Collection(LongestFirst.LongGames)]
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
    public void Whatever_one_value_says_the_map_opens_and_can_be_played()
    {
        const int Kinds = 4;
        string whole = Play();
        // Each damage has a game and a thread of its own, and each entry suffers two kinds.
        Entry().Matches(whole).SelectMany(static (entry, index) => new[] { (entry, index % Kinds), (entry, (index + 1) % Kinds) }).AsParallel().ForAll(damage =>
        {
            (Match entry, int kind) = damage;
            TestInstallation disk = new();
            using (disk.Start())
            {
                Preferences.SetText(File, whole[..entry.Index] + s_damages[kind](entry.Value) + whole[(entry.Index + entry.Length)..]);
            }
            using TestMap map = new(disk);
            map.FinishRoad();

            Assert.Empty(InputController.Instance.InputBlockers);
            Assert.True(NewPlayer.IsCurtainOpen, $"the loading screen stays after damage {kind} of {entry.Value}");
        });
    }

    [Fact]
    public void One_flipped_bit_costs_nothing()
    {
        string whole = Play();
        using TestInstallation disk = new();
        HeadlessGame game = disk.Start();
        Preferences.SetText(File, whole);
        UserManagerInitializer.Execute();
        Config.UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 777);
        Config.UserManager.ForceSave();
        string stored = Preferences.GetText(File);
        Random random = new(1);
        for (int i = 0; i < 200; i++)
        {
            char[] signs = stored.ToCharArray();
            signs[random.Next(signs.Length)] ^= (char)(1 << random.Next(7));
            Preferences.SetText(File, new string(signs));
            RunningGame.ForgetSingle<Config.UserManager>();
            UserManagerInitializer.Execute();
            Assert.Equal(777, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
            Config.UserManager.ForceSave();
        }
    }

    /// <summary>A disk or a power cut may take the newest text and its copy at once; the last one with which a map stood is older.</summary>
    [Theory]
    [InlineData("", 700)]
    [InlineData("%&/(", 700)]
    [InlineData("half", 777)]
    [InlineData("up to a story's name", 777)]
    [InlineData(null, 700)]
    public void What_the_newest_texts_have_lost_comes_from_the_last_good_one(string? left, int coins)
    {
        string whole = Play();
        using TestInstallation disk = new();
        HeadlessGame game = disk.Start();
        Preferences.SetText(File, whole.Replace("<item name=\"Version\"", "<item name=\"Coin\" value=\"700\" type=\"Config.ObscuredIntValue\" /><item name=\"Version\""));
        RunningGame.ForgetSingle<Config.UserManager>();
        UserManagerInitializer.Execute();
        Config.UserManager.KeepGood();
        Config.UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 777);
        Config.UserManager.ForceSave();
        Dictionary<string, string> expected = Entries(Preferences.GetText(File));
        string stored = Preferences.GetText(File);
        const string Story = "\"EnglandIntro\"";
        string rest = left switch
        {
            "half" => stored[..(stored.Length / 2)],
            "up to a story's name" => stored[..(stored.IndexOf(Story) + Story.Length)],
            _ => left ?? "",
        };
        foreach (string file in (string[])[File, File + ".copy"])
        {
            if (left is null)
            {
                Preferences.Delete(file);
            }
            else
            {
                Preferences.SetText(file, rest);
            }
        }
        RunningGame.ForgetSingle<Config.UserManager>();
        UserManagerInitializer.Execute();

        Assert.Equal(coins, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
        Dictionary<string, string> found = Entries($"{Config.UserManager.Instance.Serialize("config")}");
        Assert.DoesNotContain(expected, one => one.Key != "Coin" && found.GetValueOrDefault(one.Key) != one.Value);
    }

    [Fact]
    public void What_cannot_even_be_read_is_told_and_kept()
    {
        using TestInstallation disk = new();
        disk.Start();
        Config.UserManager.ForceSave();
        foreach (string file in Directory.GetFiles(disk.Folder, "progress*", SearchOption.AllDirectories))
        {
            System.IO.File.Delete(file);
            Directory.CreateDirectory(file);
        }

        disk.Start();
        Assert.Equal([PlayerNotice.ProgressIsLost], PlayerNotice.TakeAll());
        Config.UserManager.ForceSave();

        disk.Start();
        Assert.Empty(PlayerNotice.TakeAll());
        Assert.NotEmpty(Directory.GetDirectories(disk.Folder, "progress*.unreadable", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_full_disk_is_told_once_and_again_when_it_was_free_meanwhile()
    {
        using TestInstallation disk = new();
        disk.Start();
        Config.UserManager.ForceSave();
        string blocked = Directory.GetFiles(disk.Folder, "progress%2exml.pref", SearchOption.AllDirectories).Single() + ".new";
        int seconds = 0;

        // Nothing can be written where a folder is.
        Directory.CreateDirectory(blocked);
        Assert.Equal([PlayerNotice.DiskTakesNothing], Save());
        Assert.Empty(Save());
        Directory.Delete(blocked);
        Assert.Empty(Save());
        Directory.CreateDirectory(blocked);
        Assert.Equal([PlayerNotice.DiskTakesNothing], Save());
        Directory.Delete(blocked);
        Save();
        Assert.False(PlayerNotice.Holds(PlayerNotice.DiskTakesNothing));

        string[] Save()
        {
            Config.UserManager.Instance.SetValue(UMFields.PLAY_TIME, ++seconds);
            Config.UserManager.ForceSave();
            return PlayerNotice.TakeAll();
        }
    }

    [Fact]
    public void That_nothing_can_be_saved_is_told_also_while_there_is_nothing_new_to_save()
    {
        using TestInstallation disk = new();
        disk.Start();
        Config.UserManager.ForceSave();
        disk.Start();
        PlayerNotice.Tell(PlayerNotice.DiskTakesNothing);
        Config.UserManager.ForceSave();
        Assert.Equal([PlayerNotice.DiskTakesNothing], PlayerNotice.TakeAll());
    }

    /// <summary>What lies under the progress, its copy, and the last one that has opened. The later version may still mend what is cut.</summary>
    [Theory]
    [InlineData(true, "later", "later", "own")]
    [InlineData(true, "later cut", "later", "own")]
    [InlineData(true, "later cut", "later cut", "own")]
    [InlineData(true, "later cut", "", "")]
    [InlineData(true, "", "", "later")]
    [InlineData(false, "own", "own", "own")]
    [InlineData(false, "own cut", "own cut", "own")]
    public void A_game_that_a_later_version_has_saved_is_known(bool isLater, params string[] saved)
    {
        using TestInstallation disk = new();
        disk.Start();
        Config.UserManager.ForceSave();
        string own = Preferences.GetText(File);
        Config.UserManager.Instance.SetValue(UMFields.VERSION, Versions.USER_PROGRESS + 1);
        Config.UserManager.ForceSave();
        string later = Preferences.GetText(File);
        foreach ((string suffix, string kind) in new[] { "", ".copy", ".good" }.Zip(saved))
        {
            string text = kind.StartsWith("later") ? later : kind.Length > 0 ? own : "";
            Preferences.SetText(File + suffix, kind.EndsWith("cut") ? text[..^100] : text);
        }
        Assert.Equal(isLater, Config.UserManager.IsOfLaterGame);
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

    /// <summary>All but the installation's name, which a mended progress gets anew: its player's account may hold more than it.</summary>
    private static Dictionary<string, string> Entries(string text) => Entry().Matches(text)
        .Where(static entry => Name().Match(entry.Value).Groups[1].Value != UMFields.INSTALL_ID.Path)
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
