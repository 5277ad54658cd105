/*
 * Keeps the offer of hearts and the line about the next one in step with the player's lives.
 * DialogShopLifeItemCoins decorates itself again at the resource events for hearts, and its button
 * goes off when none is missing. NextHeartLine looks at the remaining time in each frame and
 * writes it when the second changes.
 */
namespace TavinWendle;

/// <summary>Hearts for coins. When all have come back by themselves there is nothing to sell.</summary>
public sealed class DialogShopLifeItemCoins : DialogShopItem
{
    public override void Decoration()
    {
        bool isFull = Goods.Amount == 0;
        Button.Interactable = !isFull;
        base.Decoration();
        // Must follow the base, which sets the visibility of the amount from the offer; here the
        // missing hearts decide.
        Amount?.Host.Active = !isFull;
    }

    public override void OnClick()
    {
        AnalyticsEvents.SendOutOfLivesEvent("coin_click");
        base.OnClick();
    }

    protected override void OnStarted()
    {
        this.Hear<UpdateResourceValueEvent>(changed => OnHeart(changed.Currency));
        this.Hear<UpdateResourceValueCompleteEvent>(changed => OnHeart(changed.Currency));
    }

    private void OnHeart(CurrencyType currency)
    {
        if (currency == CurrencyType.Life)
        {
            Decoration();
        }
    }
}

/// <summary>Says when the next heart comes back by itself.</summary>
[Needs(typeof(Text))]
public sealed class NextHeartLine : Component
{
    /// <summary>
    /// The seconds are never below 0, so -1 differs from the first value and the first frame writes
    /// the text.
    /// </summary>
    private int m_shown = -1;

    protected override void OnFrame()
    {
        int seconds = Math.Max(0, LifeController.Instance.TimeToRestoreNextLife);
        if (seconds == m_shown)
        {
            return;
        }
        m_shown = seconds;
        // 125 seconds become 02:05; at 0 the text says that the lives are full.
        GetComponent<Text>()!.Value = seconds == 0
            ? Translate("refill.lives.dialog.text.alreadyFull")
            : Translate("dialog.shop.life.next").Replace("{0}", $"{seconds / 60:00}:{seconds % 60:00}", StringComparison.Ordinal);
    }
}
