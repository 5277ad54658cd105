/*
 * Follows pack groups by plain ids, which SetKey adds once each and ReplaseKey swaps for a single
 * one.
 */
namespace TavinWendle;

/// <summary>The bar on the loading screen while packs are fetched.</summary>
public sealed class CustomBundleLoadingProgressBar : BundleBarWithView
{
    [Doc("Ids of the pack groups.")]
    public List<string> TrackingBundles { get; set; } = [];

    protected override IReadOnlyList<string> PackIds => TrackingBundles;

    public void SetKey(string packId)
    {
        if (!TrackingBundles.Contains(packId))
        {
            TrackingBundles.Add(packId);
        }
    }

    public void ReplaseKey(string packId) => TrackingBundles = [packId];

    protected override void OnStarted()
    {
        // The base start takes the gauge's size and hides the bar; only then can Refresh show the
        // true state without waiting for the next frame.
        base.OnStarted();
        Refresh();
    }
}
