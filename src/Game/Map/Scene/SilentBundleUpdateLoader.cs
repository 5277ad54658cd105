namespace TavinWendle;

/// <summary>
/// Fetches what the player is about to need while he is on a map: the worlds up to the next one and the event game.
/// Only the downloads are kept; what was loaded for them is let go at once.
/// </summary>
public sealed class SilentBundleUpdateLoader : Component
{
    private Queue<Scenes> m_bundlesToUpdate = [];
    private Queue<string> m_genericBundlesToUpdate = [];

    private static bool MayDownload => NetworkUtils.Instance.CheckInternetConnection() && Device.HasNetwork;

    /// <summary>Lists what is missing around this map and fetches the first of it.</summary>
    public void CheckBundleUpdateQueue(Scenes scene)
    {
        if (MapUtils.GetMapInfo(scene) is not { } current)
        {
            return;
        }
        m_bundlesToUpdate = new Queue<Scenes>(MapUtils.GetMapInfos()
            .Where(world => world.Index <= current.Index + 1 && !BundleLoader.Instance.IsCached(world.Scene)).Select(static world => world.Scene));
        m_genericBundlesToUpdate = new Queue<string>(BundleName.SilentUpdateBundlePacks.Where(static pack => !BundleLoader.Instance.IsCached(pack)));
        UpdateNextBundle();
    }

    public void UpdateNextBundle()
    {
        if (m_genericBundlesToUpdate.TryDequeue(out string? pack))
        {
            Log.Warning("[SilentBundleUpdate] try update generic bundle pack: " + pack);
            if (MayDownload)
            {
                BundleLoader.TryLoadSizeForPack(pack);
                BundleLoader.Instance.Load(pack, _ =>
                {
                    UpdateNextBundle();
                    Log.Warning("[SilentBundleUpdate] updated generic bundle pack: " + pack);
                }, isSilent: true);
            }
        }
        else if (m_bundlesToUpdate.TryDequeue(out Scenes scene))
        {
            Log.Warning($"[SilentBundleUpdate] update next world: {scene}");
            if (MayDownload)
            {
                VariantLoader.Instance?.LoadBundlesForCurrentMap(scene, isSilent: true, callback: null);
            }
        }
    }

    protected override void OnCreated() => Host.Keep();

    protected override void OnEnabled()
    {
        Scene.Loaded += OnSceneLoaded;
        this.HearWhileOn<BundlesLoadedEvent>(OnBundlesLoaded);
    }

    protected override void OnDisabled()
    {
        Scene.Loaded -= OnSceneLoaded;
    }

    private void OnSceneLoaded(string name)
    {
        if (name.StartsWith("Map", StringComparison.Ordinal))
        {
            CheckBundleUpdateQueue(ScenesManager.GetSceneEnumFromString(name));
        }
    }

    private void OnBundlesLoaded(BundlesLoadedEvent loaded)
    {
        if (loaded is { IsSilent: true, Result.IsOk: true })
        {
            Log.Warning($"[SilentBundleUpdate] update complete: {loaded.TargetScene} isCommon: {loaded.IsCommon}");
            VariantLoader.Instance?.RemoveBundles(ScenesManager.Instance.GetCurrentMapScene());
            UpdateNextBundle();
        }
    }
}
