namespace TavinWendle;

/// <summary>A button of paper: the player can't afford what stands on it. It works all the same, and leads to more.</summary>
internal sealed class PaperLook
{
    /// <summary>The red of a price that is too high.</summary>
    public const string Dear = "#C01E40";

    private const string PaperButton = "Dialog/btnPaper";

    private static readonly Color s_dear = Color.Parse(Dear);
    private static readonly Color s_words = Color.Parse("#7A4A2C");
    private static readonly Color s_paper = Color.Parse("#FFFDF2");

    private (Text Text, Color Color, Color Outline)[] m_usualWords = [];
    private (ButtonSprites? Sprites, Sprite? Face) m_usual;

    public bool IsOn { get; private set; }

    /// <param name="whole">The button, or a price that stands without one.</param>
    /// <param name="price">The words on it that are nothing but a price.</param>
    public void Toggle(SceneObject whole, bool isOn, Text? price = null)
    {
        if (isOn == IsOn)
        {
            return;
        }
        IsOn = isOn;
        Button? button = whole.GetComponent<Button>();
        Image? face = button?.GetComponent<Image>();
        if (isOn)
        {
            m_usual = (button?.Sprites, face?.Sprite);
            m_usualWords = [.. whole.FindAll<Text>(inactive: true).Select(static text => (text, text.Color, text.OutlineColor))];
        }
        foreach ((Text text, Color color, Color outline) in m_usualWords)
        {
            (text.Color, text.OutlineColor) = isOn ? (text == price ? s_dear : s_words, s_paper) : (color, outline);
        }
        button?.Sprites = isOn ? new ButtonSprites() : m_usual.Sprites!;
        face?.Sprite = isOn ? Library.Current.Sprite(PaperButton) : m_usual.Face;
    }
}
