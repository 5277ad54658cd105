namespace TavinWendle;

/// <summary>The bar on the loading screen while packs are fetched.</summary>
public sealed class CustomBundleLoadingProgressBar : BundleBar<string>
{
    protected override void OnStarted()
    {
        base.OnStarted();
        Refresh();
    }
}

/// <summary>The bar of what is fetched quietly.</summary>
public sealed class MainBundleLoadingProgressBar : BundleBar<BundleName.Key>;

/// <summary>The bar on a world that is being fetched, among all worlds.</summary>
public sealed class BundleLoadingProgressbar : BundleBar<BundleName.Key>
{
    /// <summary>Opens the list of worlds.</summary>
    public void OnClick() => DialogMiniMap.CreateAndShow(false, Scenes.Unknown);
}
