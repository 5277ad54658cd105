namespace TavinWendle;

/// <summary>Lies elsewhere in a narrow window, where there is no room beside what the player wants to see.</summary>
[Needs(typeof(UiRect))]
public sealed class NarrowPlace : Component
{
    private Vector2 m_wideAnchor;
    private Vector2 m_widePlace;
    private Vector3 m_wideScale;
    private Vector2 m_wideBox;
    private bool m_isNarrow;

    [Doc("The point of its parent's box at which it hangs there, 0 to 1. Without it, the one of a wide window.")]
    public Vector2? Anchor { get; set; }

    [Doc("Its place there, from that point.")]
    public Vector2 Place { get; set; }

    [Doc("Its size there.")]
    public float Scale { get; set; } = 1;

    [Doc("Its width and height there. Without them, those of a wide window.")]
    public Vector2? Box { get; set; }

    /// <summary>Goes where it belongs in the window as it is now, for whoever can't wait for the next frame.</summary>
    public void Fit()
    {
        if (m_isNarrow == BoardCamera.IsWide)
        {
            m_isNarrow = !m_isNarrow;
            if (Anchor is { } anchor)
            {
                Host.Rect!.AnchorMin = Host.Rect.AnchorMax = m_isNarrow ? anchor : m_wideAnchor;
            }
            if (Box is { } box)
            {
                Host.Rect!.Size = m_isNarrow ? box : m_wideBox;
            }
            Host.Rect!.AnchoredPosition = m_isNarrow ? Place : m_widePlace;
            Host.Scale = m_isNarrow ? new Vector3(Scale) : m_wideScale;
        }
    }

    protected override void OnCreated()
    {
        (m_wideAnchor, m_widePlace, m_wideScale, m_wideBox) = (Host.Rect!.AnchorMin, Host.Rect.AnchoredPosition, Host.Scale, Host.Rect.Size);
        Fit();
    }

    protected override void OnFrame() => Fit();
}
