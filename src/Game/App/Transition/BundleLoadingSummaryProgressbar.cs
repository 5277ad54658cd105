/*
 * Joins the progress of the packs being downloaded into one figure, in which each pack weighs as
 * much as its size. The two events keep m_trackedBundles up to date and show or hide the bar, and
 * OnFrame works out the text and the width from that list.
 */
namespace TavinWendle;

/// <summary>One percentage over all packs that are being downloaded.</summary>
public sealed class BundleLoadingSummaryProgressbar : Component
{
    private const float GAUGE_MIN_W = 40;
    private const float GAUGE_MAX_W = 100;

    private readonly List<BundleDef> m_trackedBundles = [];
    /// <summary>
    /// No real percentage is -1, so the first one is written even if it is 0.
    /// </summary>
    private int m_percent = -1;

    [Required, Doc("Shown during downloads.")]
    public SceneObject ProgressBar { get; set; } = null!;

    [Required, Doc("Its width shows the progress.")]
    public UiRect Gauge { get; set; } = null!;

    [Required, Doc("Shows the progress in percent.")]
    public IText Text { get; set; } = null!;

    public void OnBundlePackDownloadStarted(BundlePackDownloadStarted started)
    {
        // A pack that is already listed would count twice in the sum, and a cached one has nothing
        // left to load.
        m_trackedBundles.AddRange(started.BundleDefs.Where(pack => !m_trackedBundles.Contains(pack) && !pack.IsCached));
        // Silent packs are listed too. They don't bring up the bar, but count in its percentage
        // once another download does.
        if (m_trackedBundles.Count > 0 && !started.IsSilent)
        {
            ProgressBar.Active = true;
        }
    }

    public void OnBundlePackDownloadFinished(BundlePackDownloadFinished finished)
    {
        m_trackedBundles.RemoveAll(finished.BundleDefs.Contains);
        // The bar stays until the last pack is gone, not just those of one download.
        if (m_trackedBundles.Count == 0)
        {
            ProgressBar.Active = false;
        }
    }

    protected override void OnStarted()
    {
        this.Hear<BundlePackDownloadStarted>(OnBundlePackDownloadStarted);
        this.Hear<BundlePackDownloadFinished>(OnBundlePackDownloadFinished);
        ProgressBar.Active = false;
    }

    protected override void OnFrame()
    {
        if (m_trackedBundles.Count == 0)
        {
            return;
        }
        long total = 0;
        float loaded = 0;
        foreach (BundleDef pack in m_trackedBundles)
        {
            // A size that nobody has told yet counts as nothing.
            long size = Math.Max(0, pack.Size);
            total += size;
            loaded += pack.Progress * size;
        }
        // While no size is known the total is 0, and the ratio is 0 instead of a division by zero.
        float ratio = total > 0 ? (float)(long)loaded / total : 0;
        // Sizes 30 and 10 at 0.5 and 1 give 25 of 40, or 62.5, shown as 62% because halves round
        // to the even number.
        int percent = (int)MathF.Round(ratio * 100);
        if (percent != m_percent)
        {
            m_percent = percent;
            Text.Value = $"{percent}%";
        }
        // Uses the unrounded ratio, so the gauge also moves between two percentages: 0.625 gives
        // 40 + 60 * 0.625 = 77.5.
        Gauge.Size = new Vector2(GAUGE_MIN_W + (GAUGE_MAX_W - GAUGE_MIN_W) * ratio, Gauge.Size.Y);
    }
}
