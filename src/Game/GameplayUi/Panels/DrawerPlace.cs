namespace TavinWendle;

/// <summary>In a wide window the drawer opens on the left of the field, as large as there is room.</summary>
[Needs(typeof(UiRect))]
public sealed class DrawerPlace : Component
{
    private const float WidthOfDrawer = 660;
    private const float Frame = 20;

    private Vector2 m_view;

    protected override void OnFrame()
    {
        if (m_view != Camera.Main.ViewSize)
        {
            m_view = Camera.Main.ViewSize;
            Place(Host.Parent!.Rect!);
        }
    }

    private void Place(UiRect canvas)
    {
        float scale = FieldInWindow.ScaleBeside(canvas, WidthOfDrawer, Frame);
        Host.Scale = new Vector3(scale);
        Host.Rect!.AnchoredPosition = Host.Rect.AnchoredPosition with { X = FieldInWindow.HalfWidthOn(canvas) is null ? 0 : ((WidthOfDrawer * scale) - canvas.FullSize.X) / 2 };
    }
}
