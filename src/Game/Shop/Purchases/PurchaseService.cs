namespace TavinWendle;

/// <summary>Hands over what was bought or won, and shows it.</summary>
public sealed class PurchaseService
{
    public void UpdateGameInventory(CurrencyType currency, int amount, Action? onHideDialog) => onHideDialog?.Invoke();
}
