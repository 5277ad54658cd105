namespace TavinWendle;

/// <summary>The words of a bubble, in which pieces can stand as pictures.</summary>
public sealed class TutorialText : Component
{
    private const float SpacingWithPictures = 0.4f;

    [Required, Doc("The words.")] public Text Message { get; set; } = null!;

    public void SetText(string text)
    {
        string shown = PieceIcons.AddImageInText(text);
        Message.LineSpacing = shown != text ? Message.FontSize * SpacingWithPictures : 0;
        Message.Value = shown;
    }
}
