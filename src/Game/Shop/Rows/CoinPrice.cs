namespace TavinWendle;

/// <summary>A price in coins or play money. What the player can't afford is red, on a button of paper. A button that is off stays grey.</summary>
[Needs(typeof(Text))]
public sealed class CoinPrice : Component
{
    private const string PriceAlone = "{0}";

    private readonly PaperLook m_paper = new();

    private string m_words = PriceAlone;
    private int m_price;
    private bool m_isPlayMoney;

    private Text Label => GetComponent<Text>()!;

    /// <param name="words">A sentence with the price as {0}, where it isn't shown alone.</param>
    public static void Show(Text label, int price, string words = PriceAlone) => Show(label, price, words, isPlayMoney: false);

    /// <summary>As the store writes it.</summary>
    public static void ShowStorePrice(Text label, string productId) =>
        Show(label, PlayMoney.PriceOf(productId), PurchaseService.Instance.GetPriceById(productId), isPlayMoney: true);

    /// <summary>Coins may come while it is in view. Those that it has just cost don't make it dear.</summary>
    protected override void OnFrame()
    {
        if (m_paper.IsOn)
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
        if (isDear != m_paper.IsOn)
        {
            m_paper.Toggle(button?.Host ?? Host, isDear, IsInSentence ? null : Label);
            Write();
        }
    }

    private void Write() => Label.Value = m_words.Replace(PriceAlone, m_paper.IsOn && IsInSentence ? $"<color={PaperLook.Dear}>{m_price}</color>" : $"{m_price}", StringComparison.Ordinal);
}
