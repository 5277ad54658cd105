namespace TavinWendle;

/// <summary>
/// The bubble of somebody in the lower corner covers no cell. In a wide window it is as narrow and small as it must be beside the field; in an
/// upright one its speaker stands deeper, up to his chin, and is smaller if that isn't enough.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class LeavesFieldFree : Component
{
    private const float FromEdge = 25;
    private const float UpToChin = 115;
    private const float Least = 0.7f;
    private const float SecondsToDuck = 0.2f;
    private const float LegibleScale = 0.85f;

    private (Vector2 View, Vector2 Size, float Speaker) m_fitted;
    private float m_share = 1;

    [Doc("Whoever speaks it, if he may stand deeper.")]
    public UiRect? Speaker { get; set; }

    protected override void OnFrame()
    {
        UiRect bubble = Host.Rect!;
        float size = BoberStage.Size;
        (Vector2 View, Vector2 Size, float Speaker) now = (Camera.Main.ViewSize, bubble.FullSize, Speaker is null ? 1 : size);
        if (m_fitted != now)
        {
            m_fitted = now;
            UiRect canvas = Host.FindParent<Canvas>()!.Host.Rect!;
            GetComponent<FitsWords>()?.Widest = FieldInWindow.RoomBeside(canvas, FromEdge) / LegibleScale;
            Host.Scale = new Vector3(FieldInWindow.ScaleBeside(canvas, now.Size.X, FromEdge));
            float top = bubble.AnchoredPosition.Y + (now.Size.Y * Host.Scale.Y);
            float room = (FieldInWindow.LowerEdgeOn(canvas) ?? float.PositiveInfinity) / now.Speaker;
            float share = Math.Clamp(room / (top - UpToChin), Least, 1);
            // He reaches as far out of the window as before, and the bubble doesn't.
            bubble.AnchoredPosition = bubble.AnchoredPosition with { X = bubble.AnchoredPosition.X * m_share / share };
            m_share = share;
            float depth = Math.Clamp((top * m_share) - room, 0, UpToChin * m_share) * now.Speaker;
            Speaker?.MoveTo(new Vector2(0, -depth), SecondsToDuck, Axes.Y);
        }
        size *= m_share;
        Speaker?.Host.Scale = new Vector3(MathF.CopySign(size, Speaker.Host.Scale.X), size, size);
    }
}
