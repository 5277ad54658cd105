namespace TavinWendle;

/// <summary>In a wide window the drawer opens on the right of the field, in place of the boosters' slots.</summary>
[Needs(typeof(UiRect))]
public sealed class DrawerPlace : Component
{
    private const float ScaleBesideField = 1.1f;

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
        float? field = FieldInWindow.HalfWidthOn(canvas);
        Host.Scale = new Vector3(field is null ? 1 : ScaleBesideField);
        Host.Rect!.AnchoredPosition = Host.Rect.AnchoredPosition with { X = field is { } half ? (half + (canvas.FullSize.X / 2)) / 2 : 0 };
    }
}
