/*
 * Asks BundleLoader in each frame for the state of the groups in PackIds, and shows the bar and
 * sets its width while they are in progress. Subclasses supply PackIds and can change how the bar
 * is shown and how the size is written; BundleBarWithView does both. OnStarted has to run before
 * Refresh, which relies on the size taken there.
 */
namespace TavinWendle;

/// <summary>A bar that shows how far the download of some pack groups has come, and shows itself only meanwhile.</summary>
public abstract class BundleBar : Component
{
    /// <summary>
    /// Its height stays as it was at the start; only the width is rewritten.
    /// </summary>
    private Vector2 m_size;

    [Required, Doc("The bar itself.")]
    public SceneObject ProgressGo { get; set; } = null!;

    [Required, Doc("Its width shows the progress.")]
    public UiRect Progress { get; set; } = null!;

    [Doc("Shows how much of how much has arrived.")]
    public IText? ProgressLabel { get; set; }

    [Doc("Width of the gauge at the beginning.")]
    public float Min { get; set; } = 40;

    [Doc("Width of the gauge at the end.")]
    public float Max { get; set; } = 400;

    /// <summary>The last progress that was read, from 0 to 1.</summary>
    public float Value { get; private set; }

    protected abstract IReadOnlyList<string> PackIds { get; }

    protected override void OnStarted()
    {
        m_size = Progress.Size;
        Show(false);
    }

    protected override void OnFrame() => Refresh();

    protected void Refresh()
    {
        IReadOnlyList<string> packs = PackIds;
        // An empty list counts as not loading, and the loader isn't asked.
        bool isLoading = packs.Count > 0 && BundleLoader.Instance.GetState(packs) == BundleDefState.Progress;
        Show(isLoading);
        if (!isLoading)
        {
            return;
        }
        Value = BundleLoader.Instance.GetProgress(packs);
        // From 40 to 400, a progress of 0.25 gives 40 + 360 * 0.25 = 130. Clamping keeps the gauge
        // within both ends whatever the loader reports.
        m_size.X = Min + (Max - Min) * Math.Clamp(Value, 0, 1);
        Progress.Size = m_size;
        // Sizes are asked for by a single id, so with several groups the label is left alone.
        if (ProgressLabel is { } label && packs.Count == 1)
        {
            WriteSize(label, packs[0]);
        }
    }

    protected virtual void Show(bool isShown) => ProgressGo.Active = isShown;

    protected virtual void WriteSize(IText label, string packId)
    {
        BundleLoader loader = BundleLoader.Instance;
        string text = $"{loader.GetCurrentSize(packId, false)}/{loader.GetFullSize(packId, false)} {loader.MegabyteLocalizedText}";
        // This runs in each frame of a download, so the label is set only when its text differs.
        if (label.Value != text)
        {
            label.Value = text;
        }
    }
}

/// <summary>A bar inside a widget that is hidden with it, the label too while the size is unknown.</summary>
public abstract class BundleBarWithView : BundleBar
{
    [Required, Doc("The whole widget.")]
    public SceneObject View { get; set; } = null!;

    protected override void Show(bool isShown)
    {
        View.Active = isShown;
        base.Show(isShown);
    }

    protected override void WriteSize(IText label, string packId)
    {
        // An empty full size means that it isn't known yet. The label must also be a Component,
        // since its object is switched through that cast.
        bool isKnown = BundleLoader.Instance.GetFullSize(packId, false).Length > 0;
        ((Component)label).Host.Active = isKnown;
        if (isKnown)
        {
            base.WriteSize(label, packId);
        }
    }
}
