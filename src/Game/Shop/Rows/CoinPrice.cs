namespace TavinWendle;

/// <summary>A price in coins. What the player can't afford is red, on a button of paper. That works all the same, and leads to the coins. A button that is off stays grey.</summary>
[Needs(typeof(Text))]
public sealed class CoinPrice : Component
{
    private const string PaperButton = "Dialog/btnPaper";
    private const string Dear = "#C01E40";
    private const string PriceAlone = "{0}";

    private static readonly Color s_dear = Color.Parse(Dear);
    private static readonly Color s_words = Color.Parse("#7A4A2C");
    private static readonly Color s_paper = Color.Parse("#FFFDF2");

    private string m_words = PriceAlone;
    private int m_price;
    private bool m_isDear;
    private (Text Text, Color Color, Color Outline)[] m_usualWords = [];
    private (ButtonSprites? Sprites, Sprite? Face) m_usual;

    private Text Label => GetComponent<Text>()!;

    /// <param name="words">A sentence with the price as {0}, where it isn't shown alone.</param>
    public static void Show(Text label, int price, string words = PriceAlone)
    {
        CoinPrice shown = label.GetComponent<CoinPrice>() ?? label.Host.Add<CoinPrice>();
        (shown.m_price, shown.m_words) = (price, words);
        shown.Renew();
        shown.Write();
    }

    /// <summary>Coins may come while it is in view. Those that it has just cost don't make it dear.</summary>
    protected override void OnFrame()
    {
        if (m_isDear)
        {
            Renew();
        }
    }

    private void Renew()
    {
        Button? button = Host.FindParent<Button>();
        bool isDear = button is not { Interactable: false } && m_price > CurrencyHelper.GetResourceAmount(CurrencyType.Coin);
        if (isDear == m_isDear)
        {
            return;
        }
        m_isDear = isDear;
        Image? face = button?.GetComponent<Image>();
        if (isDear)
        {
            m_usual = (button?.Sprites, face?.Sprite);
            m_usualWords = [.. (button?.Host.FindAll<Text>(inactive: true) ?? [Label]).Select(static text => (text, text.Color, text.OutlineColor))];
        }
        foreach ((Text text, Color color, Color outline) in m_usualWords)
        {
            (text.Color, text.OutlineColor) = isDear ? (text == Label && m_words == PriceAlone ? s_dear : s_words, s_paper) : (color, outline);
        }
        button?.Sprites = isDear ? new ButtonSprites() : m_usual.Sprites!;
        face?.Sprite = isDear ? Library.Current.Sprite(PaperButton) : m_usual.Face;
        Write();
    }

    private void Write() => Label.Value = m_words.Replace(PriceAlone, m_isDear && m_words != PriceAlone ? $"<color={Dear}>{m_price}</color>" : $"{m_price}", StringComparison.Ordinal);
}
