namespace TavinWendle;

/// <summary>The bubble of somebody in the lower corner of a wide window is as small as it must be beside the field.</summary>
[Needs(typeof(UiRect))]
public sealed class LeavesFieldFree : Component
{
    private const float FromEdge = 25;
    private const float LeastScale = 0.6f;

    private Vector2 m_view;

    protected override void OnFrame()
    {
        if (m_view != Camera.Main.ViewSize)
        {
            m_view = Camera.Main.ViewSize;
            UiRect canvas = Host.FindParent<Canvas>()!.Host.Rect!;
            float scale = FieldInWindow.HalfWidthOn(canvas) is { } field ? ((canvas.FullSize.X / 2) - FromEdge - field) / Host.Rect!.FullSize.X : 1;
            Host.Scale = new Vector3(Math.Clamp(scale, LeastScale, 1));
        }
    }
}
