using Config;

namespace TavinWendle;

/// <summary>Sells goods, hands them over, and shows them.</summary>
public sealed class PurchaseService
{
    /// <summary>The player has bought something in the store. It stays so.</summary>
    public bool IsPaying
    {
        get => UserManager.Instance.GetValue(UMFields.PURCHASE_SERVICE_KEY);
        set
        {
            if (!IsPaying)
            {
                UserManager.Instance.SetValue(UMFields.PURCHASE_SERVICE_KEY, value);
            }
        }
    }

    /// <summary>What the store asks for a product.</summary>
    public string GetPriceById(string productId) => Localizator.Instance.Get("inapps.no.price.label");

    /// <summary>Takes the coins after a question, and calls back if they were paid.</summary>
    public void PurchaseForGold(int price, Action onSuccess, bool isNeedNotSuccessAction, string analytics)
    {
        if (CurrencyHelper.TryPay(new Price(CurrencyType.Coin, price), false, false, analytics) == PaymentResult.Success)
        {
            onSuccess();
        }
    }

    /// <summary>The goods are booked already; now their counter may tell.</summary>
    public void UpdateGameInventory(CurrencyType currency, int amount, Action? onHideDialog)
    {
        EventDispatcher.Instance.Raise(new UpdateResourceValueEvent { Currency = currency, Total = CurrencyHelper.GetResourceAmount(currency) });
        onHideDialog?.Invoke();
    }
}
