namespace TavinWendle;

/// <summary>Hands over what was bought: booked at once, shown when the shop is out of the way.</summary>
public static class ShopGoods
{
    private const string Source = "dlg_shop_item";

    /// <summary>Books it. The counters go back to what they were, and count up when the goods land.</summary>
    public static void Add(Price goods, string analyticsSource = Source)
    {
        CurrencyHelper.AddResource(goods.Currency, goods.Amount, analyticsSource, isUpdateEvent: true);
        CurrencyHelper.ShowWithout(goods.Currency, goods.Amount);
    }

    /// <summary>Books it and lets the cloud know.</summary>
    public static void AddAndUpload(Price goods, string analyticsSource = Source)
    {
        Add(goods, analyticsSource);
        Social.SyncController.Instance.OnImportantEvent(true);
    }

    /// <summary>What a booster does on the board, in one line.</summary>
    public static string Explain(CurrencyType booster) => Translate($"shop.does.{CurrencyHelper.CurrencyToPiece(booster)}");

    public static void Present(Price goods, Action? onHideDialog = null) =>
        ApplicationController.Instance?.PurchaseService?.UpdateGameInventory(goods.Currency, goods.Amount, onHideDialog);

    /// <summary>One after the other.</summary>
    public static void PresentAll(IEnumerable<Price> goods, Action? onEnd = null) => Present(new Queue<Price>(goods), onEnd);

    private static void Present(Queue<Price> goods, Action? onEnd)
    {
        if (goods.TryDequeue(out Price next))
        {
            Present(next, () => Present(goods, onEnd));
        }
        else
        {
            onEnd?.Invoke();
        }
    }
}
