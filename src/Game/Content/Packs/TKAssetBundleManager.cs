/*
 * Finds things in packs by file name and hands them to callbacks. Each request first runs
 * LoadBundleAndCacheNames, which has VariantLoader load the pack if it is not in memory and then
 * lists its names in m_cachedBundlesMap. FindName turns file name and extension into the whole
 * name, and Load takes the thing from the pack or the library. Scenes skip that list and are
 * looked up in the pack directly. When something is missing the callback is not called, so callers
 * must not wait for it alone.
 */
namespace TavinWendle;

/// <summary>Where the manager of single things in packs is found.</summary>
public sealed class TKAssetBundleService : ZQService<TKAssetBundleService, TKAssetBundleManager>;

/// <summary>Takes single things out of packs by their file names, wherever they lie inside.</summary>
public sealed class TKAssetBundleManager : Component
{
    private const string TemplateFile = ".xml";
    private const string PictureFile = ".png";
    private const float SecondsToSettle = 1;

    /// <summary>By pack: the whole names of its things, by their file names.</summary>
    private readonly Dictionary<string, Dictionary<string, string>> m_cachedBundlesMap = [];

    /// <summary>Endings of pack names, such as "hd", of which the first that exists counts.</summary>
    public IReadOnlyList<string> CurrentVariants { get; set; } = [];

    /// <summary>
    /// The variants are set before the pause begins, so lookups made during that second use them
    /// already.
    /// </summary>
    public void Init(IReadOnlyList<string> variants, Action? callback)
    {
        CurrentVariants = variants;
        Run(Initialize(callback));
    }

    public IEnumerable<Wait> Initialize(Action? callback)
    {
        Host.Keep();
        yield return Wait.Seconds(SecondsToSettle);
        callback?.Invoke();
    }

    public void LoadPrefab(string bundle, string asset, Action<SceneObject> callback) => LoadObject(bundle, asset, TemplateFile, callback);

    public void LoadSprite(string bundle, string asset, Action<Sprite> callback) => LoadObject(bundle, asset, PictureFile, callback);

    public void LoadObject<T>(string bundle, string asset, string extension, Action<T> callback) where T : class =>
        Run(LoadObjectCoroutine(bundle, asset, extension, callback));

    /// <summary>
    /// The callback runs just on success. An unknown name is logged by FindName, and a thing that
    /// is missing or not a T is logged here.
    /// </summary>
    public IEnumerable<Wait> LoadObjectCoroutine<T>(string bundle, string asset, string extension, Action<T> callback) where T : class
    {
        yield return Run(LoadBundleAndCacheNames(bundle));
        if (FindName(bundle, asset, extension) is not { } name)
        {
            yield break;
        }
        if (Load(bundle, name, extension) is T loaded)
        {
            callback(loaded);
        }
        else
        {
            Log.Error("[AssetBundleManager] Asset not loaded: " + asset);
        }
    }

    /// <summary>A sheet holds all pictures whose names begin with its own.</summary>
    public IEnumerable<Wait> LoadAllObjectsCoroutine(string bundle, string asset, string extension, Action<object[]> callback)
    {
        yield return Run(LoadBundleAndCacheNames(bundle));
        if (FindName(bundle, asset, extension) is { } name)
        {
            // The slash keeps similar sheets apart: "ui/icons" takes "ui/icons/coin" but not
            // "ui/icons2/coin". Other extensions yield the one named thing, and whatever fails to
            // load is dropped from the array.
            IEnumerable<string> names = extension == PictureFile ? Find(bundle)!.SpriteIds.Where(id => id == name || id.StartsWith(name + "/", StringComparison.Ordinal)) : [name];
            callback([.. names.Select(each => Load(bundle, each, extension)).OfType<object>()]);
        }
    }

    /// <summary>
    /// Both names are cut to their last part before they are compared, so "icons/coin" and "coin"
    /// ask for the same sprite. The first match counts.
    /// </summary>
    public void LoadSpriteFromSpriteSheet(string bundle, string sheet, string sprite, Action<Sprite?> callback) =>
        Run(LoadAllObjectsCoroutine(bundle, sheet, PictureFile, all =>
        {
            if (all.OfType<Sprite>().FirstOrDefault(each => LastPart(each.Name) == LastPart(sprite)) is { } found)
            {
                callback(found);
            }
            else
            {
                Log.Error("[AssetBundleManager] sprite not founded: " + sprite);
            }
        }));

    /// <summary>Added to the open scene, or in its place.</summary>
    public void LoadSceneAsync(string bundle, string scene, Action? callback, bool isAdditive) =>
        Run(LoadSceneAsyncCoroutine(bundle, scene, callback, isAdditive));

    /// <summary>
    /// The scene name goes to the pack as given, without the lookup by file name. If the pack or
    /// the scene is not there, this ends without calling back.
    /// </summary>
    public IEnumerable<Wait> LoadSceneAsyncCoroutine(string bundle, string scene, Action? callback, bool isAdditive)
    {
        yield return Run(LoadBundleAndCacheNames(bundle));
        if (Find(bundle)?.Contains(scene) != true)
        {
            yield break;
        }
        if (isAdditive)
        {
            // The list is completed before the first thing comes alive, so none of them wakes in a
            // half-built scene.
            Library.Current.BuildScene(scene)?.ToList().ForEach(static thing => thing.ComeAlive());
        }
        else
        {
            yield return Scene.Load(scene);
        }
        callback?.Invoke();
    }

    /// <summary>
    /// Must have ended before FindName is asked. A pack that fails to load gets no entry in the
    /// map, so the next request tries to load it again.
    /// </summary>
    public IEnumerable<Wait> LoadBundleAndCacheNames(string bundle)
    {
        if (m_cachedBundlesMap.ContainsKey(bundle))
        {
            yield return Wait.Frame;
            yield break;
        }
        if (Find(bundle) is null && VariantLoader.Instance is { } loader)
        {
            BundleLoadResult? result = null;
            yield return Run(loader.LoadBundleAsync(bundle, answer => result = answer));
            // The result is set by now, since LoadBundleAsync calls back on success, error and
            // stall alike.
            Log.Check(result!.IsOk, $"[AssetBundleManager] Loading Bundle Error: {result.Message}");
        }
        if (Find(bundle) is { } pack)
        {
            Dictionary<string, string> names = m_cachedBundlesMap[bundle] = [];
            // Templates and pictures share one table and are told apart by the ending: the
            // template "ui/shop/Button" is listed as "Button.xml", a picture of that name as
            // "Button.png". Other endings are not listed, so FindName finds nothing for them.
            foreach ((string name, string extension) in pack.Names.Select(static name => (name, TemplateFile)).Concat(pack.SpriteIds.Select(static id => (id, PictureFile))))
            {
                // Where two things of a kind share a file name, the first one listed keeps it.
                names.TryAdd(LastPart(name) + extension, name);
            }
        }
    }

    /// <summary>
    /// Without a slash the index is -1, so the cut starts at 0 and the whole name remains.
    /// </summary>
    private static string LastPart(string name) => name[(name.LastIndexOf('/') + 1)..];

    /// <summary>
    /// Looks just at packs in memory, the plain name first: with the variants "hd" and "fhd", "map"
    /// is sought as "map", "map.hd" and "map.fhd".
    /// </summary>
    private Pack? Find(string bundle) =>
        CurrentVariants.Select(variant => $"{bundle}.{variant}").Prepend(bundle).Select(static name => VariantLoader.Instance?.GetBundle(name)).FirstOrDefault(static pack => pack is not null);

    private object? Load(string bundle, string name, string extension) => extension == PictureFile ? Find(bundle)?.Sprite(name) : Library.Current.Template(name);

    private string? FindName(string bundle, string asset, string extension)
    {
        string? name = m_cachedBundlesMap.GetValueOrDefault(bundle)?.GetValueOrDefault(asset + extension);
        if (name is null)
        {
            Log.Error("[AssetBundleManager] Asset not exist in bundle: " + asset);
            Log.Error("[AssetBundleManager] Bundle not loaded");
        }
        return name;
    }
}
