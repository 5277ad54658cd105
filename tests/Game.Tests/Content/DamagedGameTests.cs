namespace TavinWendle.Tests.Content;

public class DamagedGameTests
{
    /// <summary>Whatever file of the game is damaged, the player reads why it can't go on.</summary>
    [Theory]
    [InlineData("res")]
    [InlineData("start")]
    [InlineData("commonmain")]
    [InlineData("graphicsmain.fhd")]
    [InlineData("scenecommon")]
    [InlineData("sceneworld1")]
    [InlineData("zq/icons.data")]
    [InlineData("levels/levels.world.1.metadata")]
    [InlineData("scenemain", true)]
    public void A_damaged_file_is_told_in_one_sentence(string file, bool isOneBit = false)
    {
        using TestInstallation disk = new();
        string damaged = LinkGame(disk);
        byte[] bytes = File.ReadAllBytes(Path.Combine(damaged, file));
        File.Delete(Path.Combine(damaged, file));
        bytes[bytes.Length / 3] ^= 1;
        File.WriteAllBytes(Path.Combine(damaged, file), isOneBit ? bytes : bytes[..(bytes.Length / 2)]);

        HeadlessGame game = disk.Start();
        game.ExpectsErrors = true;
        ShippedFiles.Folder = damaged;
        Device.MemoryMegabytes = 1000;
        Preferences.SetBool("Publisher/Consent", true);
        string? told = null;
        Device.Join(showWords: sentence => told ??= sentence);
        FirstScene.Open();
        for (int i = 0; i < 60 && told is null; i++)
        {
            game.Seconds(0.5);
            Scene.Find<MainScreenController>()?.OnBtnPlayClick();
        }

        Assert.Equal(PlayerNotice.GameIsDamaged, told);
    }
    /// <summary>The disk may only be slow to wake: the game waits as long as the player does.</summary>
    [Fact]
    public void A_game_whose_first_pack_is_away_goes_on_when_it_is_back()
    {
        using TestInstallation disk = new();
        string folder = LinkGame(disk);
        HeadlessGame game = disk.Start();
        game.ExpectsErrors = true;
        ShippedFiles.Folder = folder;
        int told = 0;
        bool hasQuit = false;
        Device.Join(quit: () => hasQuit = true, showWords: _ => told++);
        FirstScene.Open();
        string pack = Path.Combine(folder, "res");
        File.Move(pack, pack + ".away");
        game.Seconds(20);
        Assert.False(VariantLoader.Instance!.IsMainLoaded);

        File.Move(pack + ".away", pack);
        game.Seconds(3);

        Assert.True(VariantLoader.Instance!.IsMainLoaded);
        Assert.Equal((1, false), (told, hasQuit));
    }

    private static string LinkGame(TestInstallation disk)
    {
        string whole = ShippedFiles.Folder;
        string copy = Path.Combine(disk.Folder, "game");
        foreach (string path in Directory.GetFiles(whole, "*", SearchOption.AllDirectories))
        {
            string link = Path.Combine(copy, Path.GetRelativePath(whole, path));
            Directory.CreateDirectory(Path.GetDirectoryName(link)!);
            if (OperatingSystem.IsWindows())
            {
                // Not everybody may make links there.
                File.Copy(path, link);
            }
            else
            {
                File.CreateSymbolicLink(link, path);
            }
        }
        return copy;
    }
}
