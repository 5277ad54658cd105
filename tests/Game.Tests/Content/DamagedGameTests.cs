namespace TavinWendle.Tests.Content;

public class DamagedGameTests
{
    /// <summary>Whatever file of the game is damaged, the player reads why it can't go on.</summary>
    [Theory]
    [InlineData("res")]
    [InlineData("start")]
    [InlineData("commonmain")]
    [InlineData("graphicsmain.hd")]
    [InlineData("scenecommon")]
    [InlineData("sceneworld1")]
    [InlineData("zq/icons.data")]
    [InlineData("levels/levels.world.1.metadata")]
    [InlineData("scenemain", true)]
    public void A_damaged_file_is_told_in_one_sentence(string file, bool isOneBit = false)
    {
        string whole = ShippedFiles.Folder;
        using TestInstallation disk = new();
        string damaged = Path.Combine(disk.Folder, "game");
        foreach (string path in Directory.GetFiles(whole, "*", SearchOption.AllDirectories))
        {
            string link = Path.Combine(damaged, Path.GetRelativePath(whole, path));
            Directory.CreateDirectory(Path.GetDirectoryName(link)!);
            File.CreateSymbolicLink(link, path);
        }
        byte[] bytes = File.ReadAllBytes(Path.Combine(whole, file));
        File.Delete(Path.Combine(damaged, file));
        bytes[bytes.Length / 3] ^= 1;
        File.WriteAllBytes(Path.Combine(damaged, file), isOneBit ? bytes : bytes[..(bytes.Length / 2)]);

        HeadlessGame game = disk.Start();
        game.ExpectsErrors = true;
        ShippedFiles.Folder = damaged;
        Device.MemoryMegabytes = 1000;
        Device.HasNetwork = true;
        Preferences.SetBool("Publisher/Consent", true);
        string? told = null;
        Device.Join(showLastWords: sentence => told ??= sentence);
        FirstScene.Open();
        for (int i = 0; i < 60 && told is null; i++)
        {
            game.Seconds(0.5);
            Scene.Find<MainScreenController>()?.OnBtnPlayClick();
        }

        Assert.Equal(PlayerNotice.GameIsDamaged, told);
    }
}
