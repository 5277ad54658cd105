namespace TavinWendle;

/// <summary>A price in coins or play money. What the player can't afford is red, on a button of paper. That works all the same, and leads to more. A button that is off stays grey.</summary>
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
    private bool m_isPlayMoney;
    private bool m_isDear;
    private (Text Text, Color Color, Color Outline)[] m_usualWords = [];
    private (ButtonSprites? Sprites, Sprite? Face) m_usual;

    private Text Label => GetComponent<Text>()!;

    /// <param name="words">A sentence with the price as {0}, where it isn't shown alone.</param>
    public static void Show(Text label, int price, string words = PriceAlone) => Show(label, price, words, isPlayMoney: false);

    /// <summary>As the store writes it.</summary>
    public static void ShowStorePrice(Text label, string productId) =>
        Show(label, PlayMoney.PriceOf(productId), PurchaseService.Instance.GetPriceById(productId), isPlayMoney: true);

    /// <summary>Coins may come while it is in view. Those that it has just cost don't make it dear.</summary>
    protected override void OnFrame()
    {
        if (m_isDear)
        {
            Renew();
        }
    }

    private bool IsInSentence => !m_isPlayMoney && m_words != PriceAlone;

    private static void Show(Text label, int price, string words, bool isPlayMoney)
    {
        CoinPrice shown = label.GetComponent<CoinPrice>() ?? label.Host.Add<CoinPrice>();
        (shown.m_price, shown.m_words, shown.m_isPlayMoney) = (price, words, isPlayMoney);
        shown.Renew();
        shown.Write();
    }

    private void Renew()
    {
        Button? button = Host.FindParent<Button>();
        bool isDear = button is not { Interactable: false } && m_price > (m_isPlayMoney ? PlayMoney.Left : CurrencyHelper.GetResourceAmount(CurrencyType.Coin));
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
            (text.Color, text.OutlineColor) = isDear ? (text == Label && !IsInSentence ? s_dear : s_words, s_paper) : (color, outline);
        }
        button?.Sprites = isDear ? new ButtonSprites() : m_usual.Sprites!;
        face?.Sprite = isDear ? Library.Current.Sprite(PaperButton) : m_usual.Face;
        Write();
    }

    private void Write() => Label.Value = m_words.Replace(PriceAlone, m_isDear && IsInSentence ? $"<color={Dear}>{m_price}</color>" : $"{m_price}", StringComparison.Ordinal);
}
