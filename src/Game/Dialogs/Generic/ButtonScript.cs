namespace TavinWendle;

/// <summary>A button that dialogs fill with words and a colour.</summary>
public sealed class ButtonScript : Component
{
    private static readonly Color s_orangeLine = Color.Parse("#7A3414");
    private static readonly Color s_blueLine = Color.Parse("#1C2C66");

    [Required, Doc("The words.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("What is clicked.")]
    public Button Button { get; set; } = null!;

    [Required, Doc("Loads the pictures.")]
    public ButtonLoader ButtonLoader { get; set; } = null!;

    public void Initialize(DialogButtonDef def)
    {
        UpdateButtonType(def.ButtonType);
        UpdateText(def.Text);
    }

    public void UpdateButtonType(DialogButtonType type)
    {
        switch (type)
        {
            case DialogButtonType.None:
                break;
            case DialogButtonType.Orange:
                Dress("Dialog/btnOrange", s_orangeLine);
                break;
            case DialogButtonType.Blue:
                Dress("Dialog/btnBlue", s_blueLine);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(type), type, null);
        }
    }

    public void UpdateText(string text) => Text.Value = text;

    private void Dress(string picture, Color line)
    {
        ButtonLoader.SourceImage = picture;
        ButtonLoader.HighlitedSprite = picture + "_hover";
        ButtonLoader.PressedSprite = picture + "_pressed";
        Text.OutlineColor = line;
    }
}
