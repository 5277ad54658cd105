namespace TavinWendle;

/// <summary>Below the field the drawer is a row, beside it a column like the slots that it hides.</summary>
[Needs(typeof(UiRect))]
public sealed class DrawerShape : Component
{
    private Vector2 m_below;
    private float m_spacing;

    [Required, Doc("Holds the slots.")]
    public RowOrColumn Page1 { get; set; } = null!;

    [Doc("Width and height beside the field.")]
    public Vector2 Beside { get; set; }

    protected override void OnCreated()
    {
        (m_below, m_spacing) = (Host.Rect!.FullSize, Page1.Spacing);
        Fit();
    }

    protected override void OnFrame()
    {
        if (Page1.IsColumn != BoardCamera.IsWide)
        {
            // It has been pulled out by its own height.
            float height = Host.Rect!.FullSize.Y;
            Fit();
            Host.Rect.AnchoredPosition += new Vector2(0, Host.Rect.FullSize.Y - height);
        }
    }

    private void Fit()
    {
        Page1.IsColumn = BoardCamera.IsWide;
        (Host.Rect!.FullSize, Page1.Spacing) = Page1.IsColumn ? (Beside, 0) : (m_below, m_spacing);
    }
}
