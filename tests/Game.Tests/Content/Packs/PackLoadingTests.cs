namespace TavinWendle.Tests;

public sealed class PackLoadingTests : IDisposable
{
    private static readonly byte[] s_pack = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "packs", "scenemain"));

    private readonly LoopbackServer m_server = new();
    private readonly TestInstallation m_installation = new();
    private readonly List<string> m_heard = [];
    private readonly HeadlessGame m_game;

    public PackLoadingTests()
    {
        m_game = m_installation.Start();
        ShippedFiles.Folder = Directory.CreateDirectory(Path.Combine(m_installation.Folder, "program")).FullName;
        foreach (string pack in "res commonmain graphicsmain.hd scenemain common graphicscommon.hd scenecommon sceneworld1 graphicsworld1.hd".Split(' '))
        {
            File.WriteAllBytes(Path.Combine(ShippedFiles.Folder, pack), s_pack);
        }
        Device.MemoryMegabytes = 1024;
        EventDispatcher.Instance.AddListener<StartBundleLoadingEvent>(e => m_heard.Add(e.Name));
        EventDispatcher.Instance.AddListener<RemoveBundleLoadingEvent>(e => m_heard.Add("-" + e.Name));
        EventDispatcher.Instance.AddListener<BundlesLoadedEvent>(e => m_heard.Add(e.IsCommon ? "common packs" : $"{e.TargetScene} {e.Result!.IsOk}"));
    }

    public void Dispose()
    {
        m_installation.Dispose();
        m_server.Dispose();
    }

    [Fact]
    public void What_all_scenes_share_is_loaded_at_the_start_in_its_order()
    {
        VariantLoader loader = new SceneObject("loader").Add<VariantLoader>();
        m_game.Until(() => loader.GetBundle("scenemain") is not null);
        Assert.Equal("graphicsmain.hd", loader.GetBundle("graphicsmain")!.Name);

        m_game.Until(() => loader.IsMainLoaded);
        Assert.False(loader.IsCommonLoaded);

        // The start screen never comes here, and they don't wait for it for ever.
        Assert.InRange(m_game.Until(() => loader.IsCommonLoaded), 1.9, 2.2);
        Assert.Equal(["res", "commonmain", "graphicsmain", "scenemain", "common", "graphicscommon", "scenecommon", "common packs"], m_heard);
    }

    [Fact]
    public void Single_things_are_taken_out_of_a_pack_by_their_file_names()
    {
        new SceneObject("loader").Add<VariantLoader>();
        TKAssetBundleManager manager = new SceneObject("manager").Add<TKAssetBundleManager>();
        m_game.ExpectsErrors = true;
        bool isOpen = false;
        manager.LoadSceneAsync("scenecommon", "Main", () => isOpen = true, isAdditive: false);
        manager.LoadPrefab("scenecommon", "Nobody", static _ => { });
        m_game.Until(() => isOpen);
        Assert.Contains("[AssetBundleManager] Asset not exist in bundle: Nobody", m_game.TakeErrors().Select(static error => error.Text));
    }

    [Fact]
    public void A_world_is_downloaded_before_it_is_entered_and_a_failure_can_be_tried_again()
    {
        VariantLoader loader = BeginWithCloud();
        CustomBundleLoadingProgressBar bar = ShowBar("World2");
        PutUp("sceneworld2_ANDROID_1095");
        byte[] damaged = [.. s_pack];
        damaged[damaged.Length / 3] ^= 1;
        PutUp("graphicsworld2.hd_ANDROID_1095", damaged);

        loader.LoadBundlesForCurrentMap(Scenes.MapFrance, isSilent: false, callback: null);
        m_installation.WaitFor(() => m_heard.Contains("MapFrance False"));
        Assert.Equal(BundleDefState.Missing, BundleLoader.Instance.GetState(Scenes.MapFrance));
        Assert.False(bar.View!.Active);

        PutUp("graphicsworld2.hd_ANDROID_1095");
        m_server.Gate.Reset();
        loader.LoadBundlesForCurrentMap(Scenes.MapFrance, isSilent: false, callback: null);
        m_installation.WaitFor(() => bar.View!.Active && bar.Value > 0.7f);
        Assert.Equal(40 + 360 * bar.Value, bar.Progress.Size.X, 0.01f);
        m_server.Gate.Set();
        m_installation.WaitFor(() => m_heard.Contains("MapFrance True"));

        Assert.True(loader.IsLoadedPackForScene(Scenes.MapFrance));
        Assert.True(BundleLoader.Instance.IsCached(Scenes.MapFrance));
        m_game.Frame();
        Assert.False(bar.View!.Active);

        m_heard.Clear();
        loader.RemoveBundles(Scenes.MapWorld3);
        Assert.Equal(["-sceneworld2", "-graphicsworld2"], m_heard);

        // The next build looks elsewhere, but what is here need not come again.
        int asked = m_server.Asked.Count;
        ConfigsCache.Instance.GetConfigData("MainConfig").SetValue("BundlesSettings/RemoteHost", "http://nowhere/");
        loader.LoadBundlesForCurrentMap(Scenes.MapFrance, isSilent: false, callback: null);
        m_installation.WaitFor(() => m_heard.Contains("MapFrance True"));
        Assert.Equal(asked, m_server.Asked.Count);
    }

    [Fact]
    public void The_size_of_a_download_is_known_before_it_begins()
    {
        VariantLoader loader = BeginWithCloud();
        PutUp("sceneworld2_ANDROID_1095", new byte[262144]);
        PutUp("graphicsworld2.hd_ANDROID_1095", new byte[5505024]);
        Assert.Equal("", BundleLoader.Instance.GetFullSize(BundleName.Key.World2, true));

        loader.TryLoadSizeForPack("World2");
        m_installation.WaitFor(() => BundleLoader.Instance.GetFullSize(BundleName.Key.World2, false).Length > 0);

        Assert.Equal("5.5 " + BundleLoader.Instance.MegabyteLocalizedText, BundleLoader.Instance.GetFullSize(BundleName.Key.World2, true));
        Assert.All(m_server.Asked, static question => Assert.StartsWith("HEAD", question));
    }

    [Fact]
    public void Nobody_waits_for_a_download_without_a_network()
    {
        VariantLoader loader = BeginWithCloud();
        Device.HasNetwork = false;
        BundleLoadResult? result = null;
        BundleLoader.Instance.Load("World2", answer => result = answer, isSilent: false);
        Assert.True(result!.ConnectionProblemDetected);
        Assert.Empty(m_server.Asked);
    }

    [Fact]
    public void On_a_map_the_next_lands_are_fetched_quietly()
    {
        BeginWithCloud();
        foreach (string pack in (string[])["eventgamecommon.hd", "eventgame1.hd", "sceneworld2", "graphicsworld2.hd", "sceneworld3", "graphicsworld3.hd"])
        {
            PutUp(pack + "_ANDROID_1095");
        }
        Config.UserManager.Instance.SetValue(UMFields.MAP_CURRENT_SCENE, nameof(Scenes.MapFrance));
        SilentBundleUpdateLoader updater = new SceneObject("updater").Add<SilentBundleUpdateLoader>();

        updater.CheckBundleUpdateQueue(Scenes.MapFrance);
        m_installation.WaitFor(() => m_heard.Contains("-graphicsworld3"));

        Assert.Equal(
            ["eventgamecommon", "eventgame1", "sceneworld2", "graphicsworld2", "MapFrance True", "sceneworld3", "graphicsworld3", "MapWorld3 True",
                "-sceneworld3", "-graphicsworld3"], m_heard);
    }

    /// <summary>Sizes of two packs, of which the first has arrived, and what the bar over both shows.</summary>
    [Theory]
    [InlineData(2, 3, "40%", 64)]
    [InlineData(5, 3, "62%", 77.5)]
    [InlineData(3, 5, "38%", 62.5)]
    [InlineData(-1, -1, "0%", 40)]
    public void One_percentage_stands_for_all_downloads(int loaded, int missing, string text, float width)
    {
        BeginWithCloud();
        string pack = Path.Combine(ShippedFiles.Folder, "common");
        File.Move(pack, pack + ".away");
        SceneObject host = SceneObject.Draft("bar");
        BundleLoadingSummaryProgressbar bar = host.Add<BundleLoadingSummaryProgressbar>();
        host.ComeAlive();
        bar.ProgressBar = new SceneObject("view", host);
        bar.Gauge = new SceneObject("gauge", host).Add<UiRect>();
        Text label = new SceneObject("text", host).Add<Text>();
        bar.Text = label;
        m_game.Frame();
        Assert.False(bar.ProgressBar.Active);

        BundleDef first = new("common") { Size = loaded };
        BundleDef second = new("sceneworld3") { Size = missing };
        bar.OnBundlePackDownloadStarted(new BundlePackDownloadStarted { BundleDefs = [first], IsSilent = true });
        Assert.False(bar.ProgressBar.Active);
        bar.OnBundlePackDownloadStarted(new BundlePackDownloadStarted { BundleDefs = [first, second] });
        Assert.True(bar.ProgressBar.Active);
        m_game.Frame();
        Assert.Equal((text, width), (label.Value, bar.Gauge.Size.X));

        bar.OnBundlePackDownloadFinished(new BundlePackDownloadFinished { BundleDefs = [first, second] });
        Assert.False(bar.ProgressBar.Active);
    }

    private VariantLoader BeginWithCloud()
    {
        RunningGame.SetSingle(new ZQProjectVersionSettings());
        ConfigsCache.Instance.GetConfigData("MainConfig").SetValue("BundlesSettings/RemoteHost", m_server.Address);
        VariantLoader loader = new SceneObject("loader").Add<VariantLoader>();
        m_game.Until(() => loader.IsCommonLoaded);
        m_heard.Clear();
        return loader;
    }

    private void PutUp(string file, byte[]? bytes = null) =>
        m_server.Put($"1_0_0_0_0/android/{file}", bytes ?? s_pack);

    private static CustomBundleLoadingProgressBar ShowBar(string packId)
    {
        SceneObject root = SceneObject.Draft("bar");
        CustomBundleLoadingProgressBar bar = root.Add<CustomBundleLoadingProgressBar>();
        root.ComeAlive();
        bar.View = new SceneObject("view", root);
        bar.ProgressGo = new SceneObject("go", bar.View);
        bar.Progress = new SceneObject("gauge", bar.ProgressGo).Add<UiRect>();
        bar.SetKey(packId);
        return bar;
    }
}
