/*
 * Treats several packs as one, adding up their state, progress and size and starting their loading
 * through VariantLoader. Load hands over the packs that are not completed and leaves their order
 * to the loader. The size in megabytes stays unknown until LoadPackSizeAsync has ended well or
 * Load has met a local pack, as both set IsSizeLoaded.
 */
namespace TavinWendle;

/// <summary>A group of packs that are loaded together: a world, or the event game.</summary>
public sealed class BundlePackDef(IEnumerable<string> names)
{
    public List<BundleDef> Bundles { get; } = [.. names.Select(static name => new BundleDef(name))];

    public bool IsSizeLoaded { get; private set; }

    /// <summary>
    /// An empty group counts as completed. Completed and missing packs with none in progress give
    /// Missing, so a half-loaded group at rest is still to be loaded.
    /// </summary>
    public BundleDefState GetState() =>
        Bundles.TrueForAll(static pack => pack.State == BundleDefState.Completed) ? BundleDefState.Completed
        : Bundles.Exists(static pack => pack.State == BundleDefState.Progress) ? BundleDefState.Progress
        : BundleDefState.Missing;

    /// <summary>From 0 to 1.</summary>
    public float GetProgress() => Bundles.Count == 0 ? 1 : Bundles.Sum(static pack => pack.Progress) / Bundles.Count;

    public bool IsCached() => VariantLoader.Instance is null || Bundles.TrueForAll(static pack => pack.IsCached);

    /// <summary>With one decimal; -1 while unknown.</summary>
    public float GetPackSizeInMegabytes() => IsSizeLoaded ? BundleDef.ToMegabytes(Bundles.Sum(static pack => pack.Size)) : -1;

    /// <summary>Loads what is not there yet, one pack after the other.</summary>
    public void Load(Action<BundleLoadResult> callback, bool isSilent)
    {
        BundleLoadResult result = new();
        if (VariantLoader.Instance is not { } loader)
        {
            result.IsOk = true;
            callback(result);
            return;
        }
        if (GetState() != BundleDefState.Completed)
        {
            bool hasLocal = Bundles.Exists(static pack => BundleName.BundleIsLocal(pack.Name));
            // One local pack is enough to count the size of the whole group as known.
            IsSizeLoaded |= hasLocal;
            // The connection is tested just when no pack is local and at least one is not cached;
            // otherwise the loader is asked even without a network.
            if (!hasLocal && !IsCached() && !NetworkUtils.Instance.CheckInternetConnection())
            {
                result.Message = "NetworkUtils.CheckInternetConnection() returns false";
                result.ConnectionProblemDetected = true;
                callback(result);
                return;
            }
        }
        loader.LoadPack(Bundles.FindAll(static pack => pack.State != BundleDefState.Completed), callback, isSilent);
    }

    /// <summary>Asks how much there is to download, once in a run.</summary>
    public IEnumerable<Wait> LoadPackSizeAsync(Action<BundleLoadResult> callback)
    {
        BundleLoadResult result = new() { IsOk = true };
        if (!IsSizeLoaded)
        {
            foreach (BundleDef pack in Bundles)
            {
                // Each pack overwrites the result, so after the inner loop it holds the answer of
                // this pack and a failure ends the round.
                foreach (Wait wait in pack.LoadSizeAsync((answer, _) => result = answer))
                {
                    yield return wait;
                }
                if (!result.IsOk)
                {
                    break;
                }
            }
            // After a failure this stays false, and the next call asks all packs again.
            IsSizeLoaded = result.IsOk;
        }
        callback(result);
    }
}
