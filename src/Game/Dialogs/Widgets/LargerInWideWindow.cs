namespace TavinWendle;

/// <summary>
/// A wide window leaves room above and below most panels. There they are as much larger as its height allows. What the player wants to see
/// above a panel can stay free: then it lies lower.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class LargerInWideWindow : Component
{
    private const float Air = 20;
    private const float Buttons = 50;
    private const float LargestScale = 1.25f;
    private const float SmallestScale = 0.8f;

    private float m_scale = 1;
    private float m_share = 1;

    [Doc("So far something looks out above it, or buttons below.")]
    public float Overhang { get; set; } = 50;

    [Doc("So much stays free below the window's upper edge.")]
    public float Free { get; set; }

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
        if (Host.FindParent<Canvas>() is not { } canvas)
        {
            return;
        }
        float window = canvas.Host.Rect!.FullSize.Y;
        float height = Host.Rect!.FullSize.Y;
        float largest = BoardCamera.IsWide ? LargestScale : 1;
        float scale = Free > 0
            ? Math.Clamp((window - Free - Air) / (Overhang + height + Buttons), SmallestScale, largest)
            : Math.Clamp(((window / 2) - Air) / ((height / 2) + Overhang), 1, largest);
        if (scale != m_scale)
        {
            m_scale = scale;
            Host.Scale = new Vector3(m_scale * m_share);
        }
        if (Free > 0)
        {
            // Slides end with the pivot in the middle of the window.
            float tooHigh = MathF.Max(0, (((height / 2) + Overhang) * scale) - ((window / 2) - Free));
            Host.Rect.Pivot = new Vector2(0.5f, 0.5f + (tooHigh / (height * scale)));
        }
    }
}
