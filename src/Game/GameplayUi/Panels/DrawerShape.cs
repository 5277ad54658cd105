namespace TavinWendle;

/// <summary>Below the field the drawer is a row, beside it a column like the slots that it hides.</summary>
[Needs(typeof(UiRect))]
public sealed class DrawerShape : Component
{
    [Required, Doc("Holds the slots.")]
    public RowOrColumn Page1 { get; set; } = null!;

    [Doc("Width and height beside the field.")]
    public Vector2 Beside { get; set; }

    protected override void OnCreated()
    {
        if (BoardCamera.IsWide)
        {
            Page1.IsColumn = true;
            Page1.Spacing = 0;
            Host.Rect!.FullSize = Beside;
        }
    }
}
