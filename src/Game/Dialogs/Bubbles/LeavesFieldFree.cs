namespace TavinWendle;

/// <summary>The bubble of somebody in the lower corner of a wide window is as small as it must be beside the field.</summary>
[Needs(typeof(UiRect))]
public sealed class LeavesFieldFree : Component
{
    private const float FromEdge = 25;

    private Vector2 m_view;

    protected override void OnFrame()
    {
        if (m_view != Camera.Main.ViewSize)
        {
            m_view = Camera.Main.ViewSize;
            Host.Scale = new Vector3(FieldInWindow.ScaleBeside(Host.FindParent<Canvas>()!.Host.Rect!, Host.Rect!.FullSize.X, FromEdge));
        }
    }
}
