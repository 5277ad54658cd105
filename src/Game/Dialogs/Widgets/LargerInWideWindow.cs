namespace TavinWendle;

/// <summary>A wide window leaves room above and below most panels. There they are as much larger as its height allows.</summary>
[Needs(typeof(UiRect))]
public sealed class LargerInWideWindow : Component
{
    private const float Air = 20;
    private const float LargestScale = 1.25f;

    private float m_scale = 1;
    private float m_share = 1;

    [Doc("So far something looks out above it, or buttons below.")]
    public float Overhang { get; set; } = 50;

    /// <summary>The part of that size in which it shows, for a panel that pops up.</summary>
    public float Share
    {
        get => m_share;
        set
        {
            m_share = value;
            Host.Scale = new Vector3(m_scale * m_share);
        }
    }

    // Before it finds the place where it waits above the window.
    protected override void OnCreated() => Fit();

    protected override void OnFrame() => Fit();

    private void Fit()
    {
        float scale = BoardCamera.IsWide && Host.FindParent<Canvas>() is { } canvas
            ? Math.Clamp(((canvas.Host.Rect!.FullSize.Y / 2) - Air) / ((Host.Rect!.FullSize.Y / 2) + Overhang), 1, LargestScale)
            : 1;
        if (scale != m_scale)
        {
            m_scale = scale;
            Host.Scale = new Vector3(m_scale * m_share);
        }
    }
}
