/*
 * Holds loaded packs in m_bundles and loads under way in m_running, both by pack name. OnCreated
 * registers the single instance and begins the main packs; OnStarted then runs LoadAtStart, which
 * waits for those same loads and goes on to the shared packs. Requests pass through
 * LoadBundleAsync, which takes a PackLoad from BeginLoad, watches it frame by frame, stores the
 * pack and reports by event and callback. Remove unloads packs and raises an event for each.
 */
namespace TavinWendle;

/// <summary>
/// Loads packs into memory and holds them, from the first scene to the end of the program. Each pack comes from the
/// program's folder, from what was downloaded before, or from the cloud.
/// </summary>
public sealed partial class VariantLoader : Component
{
    /// <summary>Seconds without any progress after which a load has failed.</summary>
    private const int LongestStall = 30;
    /// <summary>
    /// Smaller changes do not count as progress and let the stall go on.
    /// </summary>
    private const float LeastProgress = 0.000001f;
    private const int LeastMemoryForFullQuality = 1200;

    private readonly Dictionary<string, Pack> m_bundles = [];
    /// <summary>
    /// A load begun ahead stays here, finished or not, until LoadBundleAsync picks it up and
    /// removes it.
    /// </summary>
    private readonly Dictionary<string, PackLoad> m_running = [];

    /// <summary>Sharpness of the pictures.</summary>
    public enum QualityPack
    {
        fhd = 0,
        hd = 1,
    }

    /// <summary>Nothing while nobody loads packs; then all of them count as loaded.</summary>
    public static VariantLoader? Instance => RunningGame.HasSingle<VariantLoader>() ? RunningGame.Single<VariantLoader>() : null;

    public QualityPack CurrentQualityPack { get; private set; } = QualityPack.hd;

    /// <summary>
    /// With 1199 megabytes the choice is hd, with 1200 it is fhd.
    /// </summary>
    public static QualityPack GetQualityPack()
    {
        QualityPack quality = Device.MemoryMegabytes < LeastMemoryForFullQuality ? QualityPack.hd : QualityPack.fhd;
        Log.Info($"[QualityPack]: selected pack: {quality}");
        return quality;
    }

    public Pack? GetBundle(string name) => m_bundles.GetValueOrDefault(name);

    public Pack? GetResBundle() => GetBundle(BundleName.RES);

    public Pack[] GetBundles() => [.. m_bundles.Values];

    /// <summary>
    /// Counts just packs in memory; one that is still on its way makes this false.
    /// </summary>
    public bool IsLoadedPack(string packId) => BundleName.GetNames(packId).TrueForAll(m_bundles.ContainsKey);

    public bool IsLoadedPackForScene(Scenes scene) => IsLoadedPack($"{BundleName.KeyByScene(scene)}");

    public void LoadPack(IReadOnlyList<BundleDef> packs, Action<BundleLoadResult> callback, bool isSilent) =>
        Run(LoadPackAsync(packs, callback, isSilent));

    /// <summary>Loads one pack after the other. The first failure ends it; what was loaded before stays.</summary>
    public IEnumerable<Wait> LoadPackAsync(IReadOnlyList<BundleDef> packs, Action<BundleLoadResult> callback, bool isSilent)
    {
        EventDispatcher.Instance.Raise(new BundlePackDownloadStarted { BundleDefs = [.. packs], IsSilent = isSilent });
        // Starts as a success, so an empty list reports success and still raises both events.
        BundleLoadResult result = new() { IsOk = true };
        for (int i = 0; i < packs.Count && result.IsOk; i++)
        {
            yield return Run(LoadBundleAsync(packs[i].Name, answer => result = answer));
        }
        callback(result);
        EventDispatcher.Instance.Raise(new BundlePackDownloadFinished { BundleDefs = [.. packs], IsOk = result.IsOk, IsSilent = isSilent });
    }

    public IEnumerable<Wait> LoadBundleAsync(string name, Action<BundleLoadResult>? callback)
    {
        double start = Clock.RealTime;
        Log.Info("[Loader]-> path: " + name);
        PackLoad load = BeginLoad(name);
        // Taken from the load and not worked out from the name, because BeginLoad may have chosen
        // the cached address.
        string address = load.Address;
        EventDispatcher.Instance.Raise(new StartBundleLoadingEvent { Name = name, Loader = load });
        // The old entry goes first: GetBundle gives null until the load has ended, and a failure
        // leaves no entry behind.
        m_bundles.Remove(name);
        float progress = 0;
        float stall = 0;
        while (!load.IsDone && stall <= LongestStall)
        {
            // Compared with the last value noted, not with the last frame, so very small steps add
            // up until they count.
            if (MathF.Abs(load.Progress - progress) > LeastProgress)
            {
                progress = load.Progress;
                stall = 0;
            }
            // Time counts from the last progress, not from the start: a load that moves every 20
            // seconds may take minutes, while one that stands still for more than 30 is given up.
            stall += Clock.Step;
            yield return Wait.Frame;
        }
        // Must go once the load has ended, or later requests would be handed this old load instead
        // of starting a new one.
        m_running.Remove(name);
        BundleLoadResult result = new();
        if (load.Pack is { } pack)
        {
            result.IsOk = true;
            m_bundles[name] = pack;
            Preferences.SetText(name, address);
            Log.Info($"[Loader]-> bundle loaded: {name} in {Clock.RealTime - start:0.00} from {address}");
        }
        else if (load.Error is { } error)
        {
            result.Message = $"[Loader]-> bundle '{name}', load error: {error}, uri: {address}";
        }
        else
        {
            // Neither pack nor error means that the load has stalled. The flag marks it as a
            // connection problem, for which GiveUpIfDamaged does not end the game.
            load.Abort();
            result.ConnectionProblemDetected = true;
            result.Message = $"[Loader]-> bundle '{name}' load error: Timeout: {LongestStall}s, uri: {address}";
        }
        // Raised after the pack is stored, so listeners can already get it by name. A failure is
        // told by a Loader of null.
        EventDispatcher.Instance.Raise(new CompleteBundleLoadingEvent { Name = name, Loader = result.IsOk ? load : null });
        callback?.Invoke(result);
    }

    /// <summary>Loads what a map needs and tells everybody when it is there.</summary>
    public void LoadBundlesForCurrentMap(Scenes scene, bool isSilent, Action? callback)
    {
        if (scene != Scenes.MapEngland && !BundleLoader.Instance.IsCached(scene))
        {
            // Runs beside the load below, and its answer is ignored here.
            TryLoadSizeForPack($"{BundleName.KeyByScene(scene)}");
        }
        BundleLoader.Instance.Load(scene, result =>
        {
            if (isSilent && !result.IsOk)
            {
                Log.Info($"{scene} can't be fetched ahead: {result}");
            }
            else
            {
                BundleLoadErrorParser.PrintErrorToLog(result);
            }
            // For maps other than MapEngland the callback and the event come after a failure too,
            // so listeners must look at Result. A failed MapEngland gets neither and goes to
            // GiveUpIfDamaged.
            if (result.IsOk || scene != Scenes.MapEngland)
            {
                callback?.Invoke();
                EventDispatcher.Instance.Raise(new BundlesLoadedEvent { TargetScene = scene, Result = result, IsSilent = isSilent });
            }
            else
            {
                GiveUpIfDamaged(result);
            }
        }, isSilent);
    }

    /// <summary>Lets go of the packs of all worlds but this one.</summary>
    public void RemoveBundles(Scenes scene)
    {
        BundleName.Key kept = BundleName.KeyByScene(scene);
        Remove(EnumUtils.GetValues<BundleName.Key>().Where(key => key != kept).SelectMany(BundleName.GetNames));
    }

    public void RemoveBundles(string packId) => Remove(BundleName.GetNames(packId));

    public void TryLoadSizeForPack(string packId) => Run(BundleLoader.Instance.LoadSizeAsync(packId, static _ => { }));

    protected override void OnCreated()
    {
        // A second loader removes its host and returns before it registers or begins a load, so
        // the first keeps its packs.
        if (Instance.Exists())
        {
            Host.Destroy();
            return;
        }
        Host.Keep();
        CurrentQualityPack = GetQualityPack();
        RunningGame.SetSingle(this);

        // They unpack while the rest of the game comes up.
        foreach (string name in s_mainBundles)
        {
            BeginLoad(name);
        }
    }

    protected override void OnStarted() => Run(LoadAtStart());

    // Whoever asks for a pack that is on its way waits for the same load.
    private PackLoad BeginLoad(string name)
    {
        if (!m_running.TryGetValue(name, out PackLoad? load))
        {
            string version = TKBundlesVersionsSettings.VersionOf(name);
            string address = BundleName.GetFullPath(name);
            Log.Info($"[LoadBundle]: full:{address}, path:{name}, hash:{version}");
            string known = BundleName.GetBunldeCachedUrl(name);
            // The cache is asked for address and version together; if it does not hold that pair,
            // the full path is loaded instead.
            if (PackCache.Current.IsKept(known, version))
            {
                address = known;
                Log.Info("[LoadBundle]: load from cache: " + address);
            }
            m_running[name] = load = PackCache.Current.Load(address, version);
        }
        return load;
    }

    private void Remove(IEnumerable<string> names)
    {
        foreach (string name in names)
        {
            // Names that are not in memory are skipped without an event, and loads under way are
            // left alone. The entry is gone before the pack is unloaded, so listeners no longer
            // find it.
            if (m_bundles.Remove(name, out Pack? pack))
            {
                pack.Unload();
                EventDispatcher.Instance.Raise(new RemoveBundleLoadingEvent { Name = name });
            }
        }
    }
}
