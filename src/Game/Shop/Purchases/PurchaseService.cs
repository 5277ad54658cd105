namespace TavinWendle;

/// <summary>Hands over what was bought or won, and shows it.</summary>
public sealed class PurchaseService
{
    /// <summary>The goods are booked already; now their counter may tell.</summary>
    public void UpdateGameInventory(CurrencyType currency, int amount, Action? onHideDialog)
    {
        EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = currency, Total = CurrencyHelper.GetResourceAmount(currency) });
        onHideDialog?.Invoke();
    }
}
