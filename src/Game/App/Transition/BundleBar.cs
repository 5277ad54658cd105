/*
 * Asks BundleLoader in each frame how the followed packs are doing, shows the bar while they are
 * in progress, and sets its width. SetKey and ReplaseKey choose the packs; Refresh turns their
 * keys into the texts that the loader takes and keeps those in m_packIds. A derived class picks
 * the type of key and may call Refresh itself rather than wait for the next frame.
 */
namespace TavinWendle;

/// <summary>A bar that shows how far the download of some pack groups has come, and shows itself only meanwhile.</summary>
public abstract class BundleBar<TKey> : Component where TKey : notnull
{
    private List<string> m_packIds = [];
    private Vector2 m_size;

    [Required, Doc("The bar itself.")]
    public SceneObject ProgressGo { get; set; } = null!;

    [Required, Doc("Its width shows the progress.")]
    public UiRect Progress { get; set; } = null!;

    [Doc("Shows how much of how much has arrived.")]
    public IText? ProgressLabel { get; set; }

    [Doc("The groups that it follows.")]
    public List<TKey> TrackingBundles { get; set; } = [];

    [Doc("Width of the gauge at the beginning.")]
    public float Min { get; set; } = 40;

    [Doc("Width of the gauge at the end.")]
    public float Max { get; set; } = 400;

    [Doc("The whole widget, if more than the bar comes and goes. It then hides the label too while the size is unknown.")]
    public SceneObject? View { get; set; }

    /// <summary>The last progress that was read, from 0 to 1.</summary>
    public float Value { get; private set; }

    public void SetKey(TKey key)
    {
        // A key that came twice would raise the count, and the label is written only for a single
        // pack.
        if (!TrackingBundles.Contains(key))
        {
            TrackingBundles.Add(key);
        }
    }

    public void ReplaseKey(TKey key)
    {
        TrackingBundles = [key];
        // Refresh rebuilds the ids only when the counts differ. One key in place of another is
        // still 1 against 1, so the old pack would stay without this.
        m_packIds = [];
    }

    protected override void OnStarted()
    {
        // Keeps the height of the bar, as Refresh changes only X. An override must call the base
        // before Refresh, or the height would be 0.
        m_size = Progress.Size;
        Show(false);
    }

    protected override void OnFrame() => Refresh();

    protected void Refresh()
    {
        if (m_packIds.Count != TrackingBundles.Count)
        {
            m_packIds = TrackingBundles.ConvertAll(static key => $"{key}");
        }
        // With no packs the loader isn't asked at all and the bar stays hidden.
        bool isLoading = m_packIds.Count > 0 && BundleLoader.Instance.GetState(m_packIds) == BundleDefState.Progress;
        Show(isLoading);
        if (!isLoading)
        {
            return;
        }
        Value = BundleLoader.Instance.GetProgress(m_packIds);
        // With 40 and 400, a progress of 0.5 gives 40 + 360 * 0.5 = 220. The clamp keeps the width
        // between the two ends.
        m_size.X = Min + (Max - Min) * Math.Clamp(Value, 0, 1);
        Progress.Size = m_size;
        // The sizes are asked for one pack, so with several the label keeps its text.
        if (ProgressLabel is { } label && m_packIds.Count == 1)
        {
            WriteSize(label, m_packIds[0]);
        }
    }

    private void Show(bool isShown)
    {
        ProgressGo.Active = isShown;
        if (View is not null)
        {
            View.Active = isShown;
        }
    }

    private void WriteSize(IText label, string packId)
    {
        BundleLoader loader = BundleLoader.Instance;
        string fullSize = loader.GetFullSize(packId, false);
        if (View is not null)
        {
            ((Component)label).Host.Active = fullSize.Length > 0;
        }
        label.Value = $"{loader.GetCurrentSize(packId, false)}/{fullSize} {loader.MegabyteLocalizedText}";
    }
}
