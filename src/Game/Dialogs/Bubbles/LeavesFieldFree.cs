namespace TavinWendle;

/// <summary>The bubble of somebody in the lower corner of a wide window is as small as it must be beside the field.</summary>
[Needs(typeof(UiRect))]
public sealed class LeavesFieldFree : Component
{
    private const float FromEdge = 25;

    private (Vector2 View, float Width) m_fitted;

    protected override void OnFrame()
    {
        (Vector2 View, float Width) now = (Camera.Main.ViewSize, Host.Rect!.FullSize.X);
        if (m_fitted != now)
        {
            m_fitted = now;
            Host.Scale = new Vector3(FieldInWindow.ScaleBeside(Host.FindParent<Canvas>()!.Host.Rect!, now.Width, FromEdge));
        }
    }
}
