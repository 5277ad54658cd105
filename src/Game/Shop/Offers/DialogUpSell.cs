namespace TavinWendle;

/// <summary>The sheriff offers more moves for coins.</summary>
public partial class DialogUpSell
{
    private int m_movesCount;
    private Action? m_onClose;
    private Action? m_onBuy;

    /// <summary>How often it was shown in this level.</summary>
    public int CountShowed { get; set; }

    public static DialogUpSell CreateAndShow() => new();

    public DialogUpSell SetMovesCount(int count)
    {
        m_movesCount = count;
        return this;
    }

    public DialogUpSell AddOnCloseCallbac(Action onClose)
    {
        m_onClose = onClose;
        return this;
    }

    public DialogUpSell AddOnBuyCallbac(Action onBuy)
    {
        m_onBuy = onBuy;
        return this;
    }

    public void Show()
    {
        EventDispatcher.Instance.Raise(new SheriffButtonLock { IsLock = true });
        Price price = new(CurrencyType.Coin, GameData.Instanse.InstantSherifMovesPrice);
        string buy = $"{string.Format(Localizator.Instance.Get("dialog.upSell.button.buy"), m_movesCount)} ({price.Amount})";
        StandardDialogsFactory.ShowWithTitleMessageAndTwoButtons(
            Localizator.Instance.Get("dialog.upSell.title"), string.Format(Localizator.Instance.Get("sheriff.bober.warning"), 0), buy, Localizator.Instance.Get("dialog.upSell.button.cancel"),
            () => End(CurrencyHelper.TryPay(price, true, false, "sheriff") == PaymentResult.Success), () => End(false));
    }

    private void End(bool isBought)
    {
        EventDispatcher.Instance.Raise(new SheriffButtonLock { IsLock = false });
        (isBought ? m_onBuy : m_onClose)?.Invoke();
    }
}
