namespace TavinWendle;

/// <summary>The bar on a world that is being fetched, among all worlds.</summary>
public sealed class BundleLoadingProgressbar : BundleBar
{
    private WorldKeys m_keys = new([]);

    [Doc("The worlds.")]
    public List<BundleName.Key> TrackingBundles { get => m_keys.Keys; set => m_keys = new WorldKeys(value); }

    protected override IReadOnlyList<string> PackIds => m_keys.PackIds;

    public void SetKey(BundleName.Key key) => m_keys = m_keys.With(key);

    public void ReplaseKey(BundleName.Key key) => m_keys = new WorldKeys([key]);

    /// <summary>Opens the list of worlds.</summary>
    public void OnClick()
    {
    }
}

/// <summary>The bar of what is fetched quietly.</summary>
public sealed class MainBundleLoadingProgressBar : BundleBarWithView
{
    private WorldKeys m_keys = new([]);

    [Doc("The worlds.")]
    public List<BundleName.Key> TrackingBundles { get => m_keys.Keys; set => m_keys = new WorldKeys(value); }

    protected override IReadOnlyList<string> PackIds => m_keys.PackIds;

    public void SetKey(BundleName.Key key) => m_keys = m_keys.With(key);

    public void ReplaseKey(BundleName.Key key) => m_keys = new WorldKeys([key]);
}

/// <summary>Worlds that a bar follows, with the ids of their groups.</summary>
internal sealed record WorldKeys(List<BundleName.Key> Keys)
{
    public IReadOnlyList<string> PackIds { get; } = BundleLoader.ConvertToStrings(Keys);

    public WorldKeys With(BundleName.Key key) => Keys.Contains(key) ? this : new WorldKeys([.. Keys, key]);
}
