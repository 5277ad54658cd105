namespace TavinWendle;

// What every scene needs is loaded while the splash and the start screen stand.
public sealed partial class VariantLoader
{
    private const string CacheVersion = "Assets/AssetPacks/";
    private const int LastVersionOfOldCache = 608;

    private const float PauseBetweenTries = 1;
    private const int TriesInSilence = 5;

    private static readonly string[] s_mainBundles = [BundleName.COMMON_MAIN, BundleName.GRAPHICS_MAIN, BundleName.SCENE_MAIN];

    private static readonly string[] s_commonBundles = [BundleName.COMMON, BundleName.GRAPHICS_COMMON, BundleName.SCENE_COMMON];

    /// <summary>Most seconds that the other packs wait for the start screen to stand, so that it has the machine to itself.</summary>
    private const float LongestPauseAfterMain = 2;

    /// <summary>The start screen can be shown.</summary>
    public bool IsMainLoaded { get; private set; }

    /// <summary>Everything that all scenes share is there.</summary>
    public bool IsCommonLoaded { get; private set; }

    private IEnumerable<Wait> LoadAtStart()
    {
        Log.Info("[Loader]-> load bundles...");
        UpdateCacheVersion();
        double start = Clock.RealTime;
        for (int tries = 0; GetResBundle() is null; tries++)
        {
            if (tries > 0)
            {
                yield return Wait.Seconds(PauseBetweenTries);
            }
            yield return Run(LoadBundleAsync(BundleName.RES, null));
            if (tries == 0 && GetResBundle() is null)
            {
                Log.Error($"[Loader]-> bundle res not loaded. version:{ZQVersion.Get?.CurrentVersion} caching:True");
            }
            if (tries == TriesInSilence && GetResBundle() is null)
            {
                Device.Tell(PlayerNotice.GameIsDamaged);
            }
        }
        foreach (string name in s_mainBundles)
        {
            yield return Run(LoadBundleAsync(name, GiveUpIfDamaged));
        }
        IsMainLoaded = true;
        Log.Info($"[Loader]-> isMainLoaded:{IsMainLoaded} in {Clock.RealTime - start:0.00}");
        Log.Info("cloud path: " + BundleName.GetCloudPath());
        string first = Scene.Name;
        for (double end = Clock.RealTime + LongestPauseAfterMain; Scene.Name == first && Clock.RealTime < end;)
        {
            yield return Wait.Frame;
        }
        BeginCommon();
        foreach (string name in s_commonBundles)
        {
            yield return Run(LoadBundleAsync(name, GiveUpIfDamaged));
        }
        IsCommonLoaded = true;
        Log.Info($"[Loader]-> isCommonLoaded:{IsCommonLoaded} in {Clock.RealTime - start:0.00}");
        Log.Info("[Loader]-> load completed");
        EventDispatcher.Instance.Raise(new BundlesLoadedEvent { IsCommon = true });
    }

    /// <summary>Without the first packs no window can be shown; where another one is damaged, the game goes on and says so.</summary>
    public static void OnDamaged(string pack)
    {
        if (s_mainBundles.Concat(InstalledPacks.First).Contains(pack.Split('.')[0]))
        {
            Device.GiveUp(PlayerNotice.GameIsDamaged);
        }
        else
        {
            PlayerNotice.Tell(PlayerNotice.PartIsDamaged);
        }
    }

    /// <summary>What every scene shares came with the program: no second try mends it.</summary>
    private static void GiveUpIfDamaged(BundleLoadResult result)
    {
        if (!result.IsOk && !result.ConnectionProblemDetected)
        {
            Log.Warning(result.Message ?? "");
            Device.GiveUp(PlayerNotice.GameIsDamaged);
        }
    }

    // All unpack side by side, and with them the map that the start screen asks for next.
    private void BeginCommon()
    {
        _ = Enum.TryParse(Config.UserManager.Instance.GetValue(UMFields.MAP_CURRENT_SCENE, ""), out Scenes map);
        foreach (string name in s_commonBundles.Concat(BundleLoader.Instance.IsCached(map) ? BundleName.GetNames(BundleName.KeyByScene(map)) : []))
        {
            BeginLoad(name);
        }
    }

    // Very old downloads are of no use any more.
    private static void UpdateCacheVersion()
    {
        int version = Preferences.GetInt(CacheVersion);
        if (version == Versions.BUNDLE)
        {
            return;
        }
        if (version <= LastVersionOfOldCache)
        {
            PackCache.Current.Clear();
        }
        Preferences.SetInt(CacheVersion, Versions.BUNDLE);
    }
}
