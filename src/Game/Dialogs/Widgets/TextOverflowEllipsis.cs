/*
 * Compares the width of a text with its box and turns a mark on or off, placing it half the width
 * of the text from the middle.
 */
namespace TavinWendle;

/// <summary>Shows a mark behind a text that is wider than its box.</summary>
[Needs(typeof(UiRect))]
public sealed class TextOverflowEllipsis : Component
{
    private string m_textStr = "";

    [Required, Doc("The text.")] public Text TextObject { get; set; } = null!;
    [Doc("The mark.")] public SceneObject? Ellipsis { get; set; }

    protected override void OnFrame()
    {
        // Measures only after the words have changed, which spares the work in other frames.
        if (TextObject.Value == m_textStr)
        {
            return;
        }
        m_textStr = TextObject.Value;
        float width = TextObject.PreferredSize.X;
        bool isWider = width > Host.Rect!.FullSize.X;
        if (isWider)
        {
            Ellipsis?.LocalPosition = new Vector3(width / 2, 0, 0);
        }
        Ellipsis?.Active = isWider;
    }
}
