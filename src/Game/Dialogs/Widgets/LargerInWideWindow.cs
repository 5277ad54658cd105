namespace TavinWendle;

/// <summary>
/// A wide window leaves room above and below most panels. There they are as much larger as its height allows. What the player wants to see
/// above a panel can stay free: then it lies lower. And a panel can lie so that its main button comes where the map has the one that leads on.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class LargerInWideWindow : Component
{
    private const float Air = 20;
    private const float Buttons = 50;
    private const float LargestScale = 1.25f;
    private const float SmallestScale = 0.8f;
    private const float Ribbon = 36;
    private const float WayOnFromRightWhenWide = 148;
    private const float WayOnFromBottomWhenWide = 74;
    private const float WayOnFromBottom = 62;

    private float m_scale = 1;
    private float m_share = 1;

    [Doc("So far something looks out above it, or buttons below.")]
    public float Overhang { get; set; } = 50;

    [Doc("So much stays free below the window's upper edge.")]
    public float Free { get; set; }

    [Doc("The middle of its main button, from the middle of its lower edge: whoever taps on at one place hits it.")]
    public Vector2? MainButton { get; set; }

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
        Vector2 view = canvas.Host.Rect!.FullSize;
        float window = view.Y;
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
        float tooHigh = Free > 0
            ? MathF.Max(0, (((height / 2) + Overhang) * scale) - ((window / 2) - Free))
            : FindWayDownForRibbon(window, height * scale);
        // Slides end with the pivot in the middle of the window.
        Vector2 size = Host.Rect.FullSize * scale;
        Vector2 middle = MainButton is { } button ? FindMiddle(view, size, button * scale, -tooHigh) : new Vector2(0, -tooHigh);
        Host.Rect.Pivot = new Vector2(0.5f) - (middle / size);
    }

    /// <summary>A ribbon touches the window's upper edge only where there is no room below either.</summary>
    private float FindWayDownForRibbon(float window, float height) => Math.Clamp(
        ((height + window) / 2) + MathF.Min(Overhang, Buttons) + Air - window, 0, MathF.Max(0, ((window - height) / 2) - Air));

    /// <summary>As near as the window allows. Upright there is no room to go aside.</summary>
    private Vector2 FindMiddle(Vector2 view, Vector2 size, Vector2 button, float highest)
    {
        bool isWide = BoardCamera.IsWide;
        float aside = isWide ? MathF.Min((view.X / 2) - WayOnFromRightWhenWide - button.X, ((view.X - size.X) / 2) - (Ribbon * m_scale)) : 0;
        float lowest = (size.Y - view.Y) / 2;
        float height = lowest + (isWide ? WayOnFromBottomWhenWide : WayOnFromBottom) - button.Y;
        return new Vector2(aside, Math.Clamp(height, lowest + Air, MathF.Max(lowest + Air, highest)));
    }
}
