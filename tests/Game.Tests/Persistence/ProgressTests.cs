/*
 * Takes the stored progress through first start, upgrade, damage, replacement, autosave and reset.
 * Tests put a serialized tree or broken text into Preferences under the default key, run
 * UserManagerInitializer.Execute as a game start, then inspect UserManager.Instance or the stored
 * text. Changes reach Preferences late, so a test that compares the stored text first calls
 * ForceSave, switches to Immediate or lets game time pass. Old saves are written in a shorthand
 * that Entries splits, Store turns into typed values and Show produces again from the upgraded
 * tree.
 */
using System.Text.RegularExpressions;
using Config;

namespace TavinWendle.Tests;

public sealed class ProgressTests : IDisposable
{
    /// <summary>
    /// The Preferences key of the progress; inside this class the name hides System.IO.File. Copies
    /// of damaged texts go under this key with a suffix.
    /// </summary>
    private const string File = UserManager.DEFAULT_FILE_PATH;

    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_first_start_makes_a_progress_that_the_next_start_finds()
    {
        UserManagerInitializer.Execute();
        UserManager.ForceSave();
        string stored = Preferences.GetText(File);
        // The expected text stops just before the InstallId value, which differs from install to
        // install; the pattern further down checks its form instead.
        Assert.StartsWith(
            "<item name=\"config\" ><item name=\"Version\" value=\"21\" type=\"Config.IntValue\" />"
            + "<item name=\"GameVersion\" value=\"2.0.007\" type=\"Config.StringValue\" /><item name=\"InstallId\" value=\"", stored);
        Assert.Contains("<item name=\"Map\" ><item name=\"CurrentScene\" value=\"MapEngland\" type=\"Config.StringValue\" /></item>", stored);
        Assert.Matches("^[A-Za-z0-9]{32}$", UserManager.Instance.GetValue(UMFields.INSTALL_ID));

        // The second start has to read what the first one saved. Had it made a new progress, the
        // InstallId would differ and the texts would not match.
        UserManagerInitializer.Execute();
        UserManager.ForceSave();
        Assert.Equal(stored, Preferences.GetText(File));
    }

    /// <summary>What a save of some version holds, and what becomes of it in today's game.</summary>
    public static TheoryData<int, string, string> OldSaves => new()
    {
        { 4, "Map/AvatarPosition=7 Map/BuildingLevel/Mill=i2 Flowers/Rose=True TutorialBoberLevelOneResourceEnough=True",
            "Levels/World_1/AvatarPosition=7 Levels/World_1/Buildings/Mill=i2 Levels/World_1/Flowers/Rose=True Levels/World_1/SpecialBuildingTutorial=True Map/AvatarPosition= Flowers=" },
        { 6, "", "Map/CurrentScene=MapEngland Levels/World_1/AvatarPosition=1 Levels/World_1/LastUnlocked=c0 LegacyEngland=True" },
        { 7, "Levels/World_1/StageCompleted=44:1_45:1", "Levels/World_1/LastUnlocked=c1" },
        { 7, "Levels/World_1/StageCompleted=44:1_45:0", "Levels/World_1/LastUnlocked=c0" },
        { 8, "Levels/World_1/LastUnlocked=i1", "Levels/World_1/LastUnlocked=c1" },
        { 9, "Levels/World_1/LastUnlocked=c1", "Levels/World_1/LastUnlocked=c1" },
        { 10, "Levels/World_3/StageUnlocked=1:1 UserGroup=B", "Levels/World_3/StageUnlocked= UserGroup= LegacyEngland=True" },
        { 13, "Fsm/States/Apiary=Apiary:QuestBober Fsm/States/Windmill=Windmill:QuestBober Fsm/States/John2=John2:Rebuilded",
            "Fsm/States/Apiary=Apiary:QuestBubble Fsm/States/Windmill=Windmill:QuestBubble Fsm/States/John2=John2:Disabled LegacyEngland=" },
        { 14, "SpecialWorld1Carrot=c2", "SpecialWorld1Carrot= SpecialWorld1Saw=c1" },
        { 15, "SpecialWorld1Carrot=c7", "SpecialWorld1Saw=c2" },
        { 16, "SpecialWorld1Carrot=c0", "SpecialWorld1Carrot=c0 SpecialWorld1Saw=" },
        { 17, "SpecialWorld1Carrot=c5", "SpecialWorld1Saw=c10" },
        { 17, "PendingReward=x Iron=c3 PendingClaim/Level=4@1 PendingClaim/Reward=[{'Currency':5,'Amount':{'_v':3}}]",
            "PendingReward= Iron= SpecialWorld1Tools=c1 PendingClaim/Reward=[{'Currency':136,'Amount':{'_v':1}}]" },
        { 17, "PendingReward=x PendingClaim/Level=27-2@1 PendingClaim/Reward=[{'Currency':99,'Amount':{'_v':5}}]",
            "PendingReward= PendingClaim/Reward=[{'Currency':99,'Amount':{'_v':1}}]" },
        { 17, "PendingReward=x PendingClaim/Level=1@1", "PendingReward= PendingClaim=" },
        { 17, "Fsm/States/EnglandIntro=EnglandIntro:Fire Fsm/States/BlackSmith=BlackSmith:WantAnvilHasResources",
            "Fsm/States/EnglandIntro=EnglandIntro:Hi SpecialWorld1Tools=c1" },
        { 18, "ABTests/Tests=a ABTests/Group=b SpecialWorld1Carrot=c2", "ABTests= SpecialWorld1Carrot=c2" },
        { 19, "ABTest/Name=a", "ABTest=" },
        { 20, "Fsm/States/Sailor1=Sailor1:Sailed Fsm/States/Gates=Gates:Disabled", "Levels/World_1/LastUnlocked=c1 Levels/World_3/LastUnlocked=c1" },
    };

    [Theory]
    [MemberData(nameof(OldSaves))]
    public void An_old_save_is_carried_over(int version, string old, string now)
    {
        // GameVersion is today's, so the save is old only by its Version number and the step for a
        // new game version stays out of the result.
        Container save = new();
        save.SetValue("FirstRun", false);
        save.SetValue("Version", version);
        save.SetValue("GameVersion", Versions.GAME);
        foreach ((string path, string value) in Entries(old))
        {
            Store(save, path, value);
        }
        Preferences.SetText(File, save.Serialize("config"));

        UserManagerInitializer.Execute();

        Container progress = UserManager.Instance;
        Assert.Equal(21, progress.GetValue(UMFields.VERSION));
        // Path and value are compared as a pair, so a failure names the path. An entry with
        // nothing after '=' demands that the path is gone, since Show answers "" for a missing
        // one. For version 8, i1 has to come back as c1: the number stays, but its kind changes
        // from plain int to counter.
        Assert.All(Entries(now), entry => Assert.Equal(entry, (entry.Path, Show(progress, entry.Path))));
        Assert.Contains("name=\"Version\" value=\"21\"", Preferences.GetText(File));
    }

    [Fact]
    public void A_new_game_drops_old_updates_once()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        // The update files live in a new temporary folder, which the last line deletes.
        Files.Use(folder);
        UserManagerInitializer.Execute();
        // Turns the saved progress back to an older game. ForceSave has to follow, because the
        // next start reads the stored text.
        UserManager.Instance.SetValue(UMFields.GAME_VERSION, "1.9");
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 70);
        UserManager.ForceSave();
        Files.WriteText("Updates/GameData.bytes", "old");

        UserManagerInitializer.Execute();
        Assert.False(Files.HasFolder("Updates"));
        // The version is brought up to date and the 70 coins are still there, so only the
        // downloaded updates were dropped.
        Assert.Equal((Versions.GAME, 70), (UserManager.Instance.GetValue(UMFields.GAME_VERSION), CurrencyHelper.GetResourceAmount(CurrencyType.Coin)));
        Assert.Equal(Clock.UtcNow, UserManager.Instance.GetValue(UMFields.ANALYTICS_UPDATE_DATE));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Four kinds of damage: text cut off inside a tag, a Coin that is no number, a tree without
    /// Version, and Version 99, which is above the current 21.
    /// </summary>
    [Theory]
    [InlineData("<item name=\"config\" ><item name=\"Coin\" value=\"5\" type=\"Config.Obscu")]
    [InlineData("<item><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /><item name=\"Coin\" value=\"many\" type=\"Config.IntValue\" /></item>")]
    [InlineData("<item><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /></item>")]
    [InlineData("<item><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /><item name=\"Version\" value=\"99\" type=\"Config.IntValue\" /></item>")]
    public void A_damaged_progress_is_kept_aside_and_the_new_one_is_saved(string damaged)
    {
        Preferences.SetText(File, damaged);
        UserManagerInitializer.Execute();
        m_game.Seconds(0.1);
        // Sound is looked for only after another change and more game time, because a change is
        // not yet in the stored text 0.1 seconds later. The saves in between must also leave the
        // ".damaged" copy as it was.
        UserManager.Instance.SetValue(UMFields.SOUND, false);
        m_game.Seconds(0.1);
        UserManager.Instance.SetValue(UMFields.MUSIC, false);
        m_game.Seconds(0.1);
        Assert.Equal(damaged, Preferences.GetText(File + ".damaged"));
        Assert.Contains("name=\"Sound\" value=\"False\"", Preferences.GetText(File));
    }

    [Fact]
    public void A_second_damage_leaves_the_first_kept_text_alone()
    {
        // The first text goes to ".damaged" and the second to ".damaged2". The third pass brings a
        // text that is already kept, so no ".damaged3" appears.
        foreach (string damaged in (string[])["<first", "<second", "<second"])
        {
            Preferences.SetText(File, damaged);
            UserManager.SetDefaultFilePathAndLoad();
            // Drops the loaded manager, so the next pass loads from Preferences as a new start
            // would.
            RunningGame.ForgetSingle<UserManager>();
        }
        Assert.Equal(("<first", "<second"), (Preferences.GetText(File + ".damaged"), Preferences.GetText(File + ".damaged2")));
        Assert.False(Preferences.Has(File + ".damaged3"));
    }

    /// <summary>
    /// Refused are plain words, an empty tree, a Version above the current one, and a tree that has
    /// FirstRun, Version 21 and Lives but nothing more.
    /// </summary>
    [Theory]
    [InlineData("no progress at all")]
    [InlineData("<item name=\"config\" />")]
    [InlineData("<item><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /><item name=\"Version\" value=\"99\" type=\"Config.IntValue\" /></item>")]
    [InlineData("<item><item name=\"FirstRun\" value=\"False\" type=\"Config.BoolValue\" /><item name=\"Version\" value=\"21\" type=\"Config.IntValue\" /><item name=\"Lives\" value=\"5\" type=\"Config.IntValue\" /></item>")]
    public void A_progress_from_elsewhere_replaces_ours_only_if_it_is_one(string data)
    {
        UserManagerInitializer.Execute();
        UserManagerInitializer.ReloadAll();
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), 70);
        UserManager.ForceSave();
        string ours = Preferences.GetText(File);
        Assert.False(UserManagerInitializer.ReplaceCurrentProgressFile(data, regenerateInstallId: true, reloadScene: false));
        // Saving after the refusal writes out the tree in memory, so a refused text that had
        // leaked into it would show in the comparison.
        UserManager.ForceSave();
        Assert.Equal(ours, Preferences.GetText(File));

        // The accepted text is our own save with just the coins changed, so it is complete in
        // every other respect. If the pattern found nothing, the coins would stay at 70 and the
        // last check would fail.
        string other = Regex.Replace(ours, "name=\"Coin\" value=\"70\"", "name=\"Coin\" value=\"80\"");
        Assert.True(UserManagerInitializer.ReplaceCurrentProgressFile(other, regenerateInstallId: false, reloadScene: false));
        Assert.Equal(80, CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
    }

    [Fact]
    public void Changes_are_saved_one_burst_later_and_at_once_when_the_game_is_put_aside()
    {
        UserManagerInitializer.Execute();
        m_game.Seconds(0.1);
        UserManager.Instance.SetValue("a", 1);
        UserManager.Instance.SetValue("b", 1);
        // 0.1 seconds after the change "b" is still only in memory. Switching to Immediate writes
        // what is waiting at once, without a further change.
        m_game.Seconds(0.1);
        Assert.DoesNotContain("name=\"b\"", Preferences.GetText(File));
        UserManager.SetAutoSaveMode(AutoSaveMode.Immediate);
        Assert.Contains("name=\"b\"", Preferences.GetText(File));

        // Back to Delayed, so that "c" waits again and it is ForceSave that writes it.
        UserManager.SetAutoSaveMode(AutoSaveMode.Delayed);
        UserManager.Instance.SetValue("c", 1);
        UserManager.ForceSave();
        Assert.Contains("name=\"c\"", Preferences.GetText(File));
    }

    [Fact]
    public void A_reset_forgets_everything_that_was_ever_saved()
    {
        UserManagerInitializer.Execute();
        string id = UserManager.Instance.GetValue(UMFields.INSTALL_ID);
        // This flag is set in Preferences directly, not in the progress tree, so its absence shows
        // that the reset clears more than the progress. The new InstallId shows that a new
        // progress was made.
        Preferences.SetBool(UMFields.DEBUG_ACTIVE, true);
        UserManagerInitializer.ResetAll();
        Assert.False(Preferences.Has(UMFields.DEBUG_ACTIVE));
        Assert.NotEqual(id, UserManager.Instance.GetValue(UMFields.INSTALL_ID));
    }

    /// <summary>
    /// Splits "path=value" pairs parted by spaces, at the first '=' only. Removing empty entries
    /// lets "" mean no entries; otherwise it would give one part without a value and the index 1
    /// would throw.
    /// </summary>
    private static IEnumerable<(string Path, string Value)> Entries(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
        .Select(entry => entry.Split('=', 2)).Select(parts => (parts[0], parts[1]));

    /// <summary>
    /// Turns shorthand into a typed value: True is a bool, i2 an int, c2 a counter, and the rest is
    /// text, so AvatarPosition=7 is stored as the text "7". A digit must follow the letter, which
    /// keeps words that begin with i or c as text.
    /// </summary>
    private static void Store(Container save, string path, string value)
    {
        switch (value)
        {
            case "True":
                save.SetValue(path, true);
                break;
            case ['i', >= '0' and <= '9', ..]:
                save.SetValue(path, int.Parse(value[1..]));
                break;
            case ['c', >= '0' and <= '9', ..]:
                save.SetValue(path, new CounterInt(int.Parse(value[1..])));
                break;
            default:
                // A space would end the entry, so '_' stands for it: 44:1_45:1 becomes "44:1
                // 45:1". This also breaks the JSON key '_v' into ' v', which the second
                // replacement mends.
                save.SetValue(path, value.Replace('_', ' ').Replace("' v'", "'_v'"));
                break;
        }
    }

    /// <summary>
    /// The reverse of Store for one path. A missing path gives "", which is how the tables say that
    /// something must be gone.
    /// </summary>
    private static string Show(Container tree, string path)
    {
        if (!tree.IsValueExists(path))
        {
            return "";
        }
        // The last part of the path is the key and what precedes it is the owning container;
        // without a slash the tree itself is the owner.
        int slash = path.LastIndexOf('/');
        Container owner = slash < 0 ? tree : tree.GetValue<Container>(path[..slash]);
        // Plain ints and counters get their letters back here, so i1 and c1 stay different in a
        // comparison. Whatever matches no leaf kind shows as "...", so it cannot pass for a
        // missing path.
        return owner.ParamsDictionary[path[(slash + 1)..]] switch
        {
            IntValue leaf => $"i{leaf.CurrentValue}",
            ObscuredIntValue leaf => $"c{leaf.CurrentValue}",
            IGetValueAsObject leaf => $"{leaf.GetValueAsObject()}",
            _ => "...",
        };
    }
}
