namespace TavinWendle;

/// <summary>Sorts what lies inside a dialog, but isn't part of its interface, together with the dialog's canvas.</summary>
public sealed class SortingLayerOffsetRootCanvas : Component
{
    private bool m_isProcessed;

    [Doc("Added to the order of the canvas.")] public int SortingOffset { get; set; }
    [Doc("The canvas to go by. Without a word the next one above.")] public Canvas? RootCanvas { get; set; }
    [Doc("Also sorts everything below.")] public bool IsRecursive { get; set; }

    public void Process() => Process(Host);

    protected override void OnEnabled() => Process();

    protected override void OnFrame()
    {
        if (!m_isProcessed)
        {
            Process();
        }
    }

    private void Process(SceneObject thing)
    {
        RootCanvas ??= Host.Parent?.FindParent<Canvas>();
        if (RootCanvas is null)
        {
            return;
        }
        m_isProcessed = true;
        thing.CameraLayer = RootCanvas.Host.CameraLayer;
        int order = RootCanvas.Order + SortingOffset;
        if (thing.GetComponent<Renderer>() is { } renderer)
        {
            renderer.Layer = RootCanvas.Layer;
            renderer.Order = order;
        }
        if (GetComponent<Canvas>() is { } own)
        {
            own.Layer = RootCanvas.Layer;
            own.Order = order;
        }
        if (IsRecursive)
        {
            foreach (SceneObject child in thing.Children)
            {
                Process(child);
            }
        }
    }
}
