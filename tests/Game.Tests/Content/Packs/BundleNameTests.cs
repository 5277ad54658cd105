namespace TavinWendle.Tests;

public sealed class BundleNameTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("World3", "sceneworld3 graphicsworld3")]
    [InlineData("World10", "sceneworld10 graphicsworld10")]
    [InlineData("eventgame", "eventgamecommon eventgame1")]
    [InlineData("eventgame1", "eventgame1")]
    [InlineData("gameLaunch", "")]
    public void A_group_knows_its_packs(string packId, string names) => Assert.Equal(names, string.Join(' ', BundleName.GetNames(packId)));

    [Theory]
    [InlineData("res", "PACKS/res")]
    [InlineData("graphicsmain", "PACKS/graphicsmain.fhd")]
    [InlineData("graphicsworld1", "PACKS/graphicsworld1.fhd")]
    [InlineData("sceneworld4", "CLOUD/sceneworld4_ANDROID_1095")]
    [InlineData("graphicsworld10", "CLOUD/graphicsworld10.fhd_ANDROID_1095")]
    [InlineData("eventgame1", "CLOUD/eventgame1.fhd_ANDROID_1095")]
    public void A_pack_lies_beside_the_program_or_in_the_cloud(string name, string address)
    {
        RunningGame.SetSingle(new ZQProjectVersionSettings { MajorVersion = "2", MinorVersion = "7", BuildVersion = "1", BuildNumber = 9, RevisionId = "0123456789" });
        ConfigsCache.Instance.GetConfigData("MainConfig").SetValue("BundlesSettings/RemoteHost", "http://host/");

        Assert.Equal(address.Replace("PACKS", ShippedFiles.Folder).Replace("CLOUD", "http://host/2_7_1_9_0123456/android"), BundleName.GetFullPath(name));
    }

    /// <summary>The earlier build has loaded it from an address that led to a pack of its own.</summary>
    [Fact]
    public void A_pack_that_came_with_the_program_is_there_after_an_update()
    {
        ConfigsCache.Instance.GetConfigData("MainConfig").SetValue("BundlesSettings/RemoteHost", "http://host/");
        PackCache.Current.Shipped = Directory.CreateTempSubdirectory("tavin").FullName;
        File.WriteAllText(Path.Combine(PackCache.Current.Shipped, PackCache.ShippedName(BundleName.GetFullPath("eventgame1"), TKBundlesVersionsSettings.VersionOf("eventgame1"))), "");
        Preferences.SetText("eventgame1", "http://host/eventgame1.fhd_ANDROID_1");
        Assert.True(new BundleDef("eventgame1").IsCached);
        Directory.Delete(PackCache.Current.Shipped, recursive: true);
    }

    [Theory]
    [InlineData(Scenes.MapEngland, BundleName.Key.World1)]
    [InlineData(Scenes.MapFrance, BundleName.Key.World2)]
    [InlineData(Scenes.MapWorld8, BundleName.Key.World8)]
    public void Each_map_has_its_world(Scenes scene, BundleName.Key key) => Assert.Equal(key, BundleName.KeyByScene(scene));

    /// <summary>Connection trouble, code and message of a failed load, and the key of what the player reads.</summary>
    [Theory]
    [InlineData(true, -1, null, "")]
    [InlineData(false, 404, "a Socket closed", "")]
    [InlineData(false, 404, "Not Found", ".format")]
    [InlineData(false, -1, "No space left on device", ".no.free.space")]
    [InlineData(false, -1, "something else", "")]
    public void Trouble_is_told_in_words(bool isOffline, long code, string? message, string key)
    {
        string Words(string end) => string.Format(Localizator.Instance.Get("dialog.miniMap.bundle.load.error" + end), code);
        BundleLoadResult result = new() { ConnectionProblemDetected = isOffline, Code = code, Message = message };
        Assert.Equal(Words(key), BundleLoadErrorParser.BuildLocalizedMessage(result));
    }

    /// <summary>A land can come with the program. No connection mends it then.</summary>
    [Fact]
    public void A_damaged_program_is_not_blamed_on_the_connection()
    {
        string land = Path.GetTempFileName();
        PackLoad load = PackCache.Current.Load(land, "1");
        m_game.Until(() => load.IsDone);
        File.Delete(land);

        Assert.Equal(Localizator.Instance.Get(PlayerNotice.PartIsDamaged), BundleLoadErrorParser.BuildLocalizedMessage(new BundleLoadResult { ConnectionProblemDetected = true }));
    }
}
