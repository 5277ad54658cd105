namespace TavinWendle;

/// <summary>
/// The bubble of somebody in the lower corner covers no cell. In a wide window it is as small as it must be beside the field; in an
/// upright one its speaker stands deeper.
/// </summary>
[Needs(typeof(UiRect))]
public sealed class LeavesFieldFree : Component
{
    private const float FromEdge = 25;
    private const float Deepest = 130;
    private const float SecondsToDuck = 0.2f;

    private (Vector2 View, Vector2 Size, float Speaker) m_fitted;

    [Doc("Whoever speaks it, if he may stand deeper.")]
    public UiRect? Speaker { get; set; }

    protected override void OnFrame()
    {
        UiRect bubble = Host.Rect!;
        float size = BoberStage.Size;
        Speaker?.Host.Scale = new Vector3(MathF.CopySign(size, Speaker.Host.Scale.X), size, size);
        (Vector2 View, Vector2 Size, float Speaker) now = (Camera.Main.ViewSize, bubble.FullSize, Speaker is null ? 1 : size);
        if (m_fitted != now)
        {
            m_fitted = now;
            UiRect canvas = Host.FindParent<Canvas>()!.Host.Rect!;
            Host.Scale = new Vector3(FieldInWindow.ScaleBeside(canvas, now.Size.X, FromEdge));
            float top = (bubble.AnchoredPosition.Y + (now.Size.Y * Host.Scale.Y)) * now.Speaker;
            float depth = Math.Clamp(top - (FieldInWindow.LowerEdgeOn(canvas) ?? top), 0, Deepest);
            Speaker?.MoveTo(new Vector2(0, -depth), SecondsToDuck, Axes.Y);
        }
    }
}
