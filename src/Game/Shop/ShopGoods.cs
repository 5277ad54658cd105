namespace TavinWendle;

/// <summary>Hands over what was bought: booked at once, shown when the shop is out of the way.</summary>
public static class ShopGoods
{
    private const string Source = "dlg_shop_item";

    /// <summary>Books it. The counters stay what they were, and count up when the goods land.</summary>
    public static void Add(Price goods, string analyticsSource = Source) =>
        CurrencyHelper.AddReward(goods.Currency, goods.Amount, analyticsSource, isUseFallback: false);

    /// <summary>Books it and lets the cloud know.</summary>
    public static void AddAndUpload(Price goods, string analyticsSource = Source)
    {
        Add(goods, analyticsSource);
        Social.SyncController.Instance.OnImportantEvent(true);
    }

    /// <summary>What a booster does on the board, in one line.</summary>
    public static string Explain(CurrencyType booster) => Translate($"shop.does.{CurrencyHelper.CurrencyToPiece(booster)}");

    /// <summary>In a line of words: its picture, what it is called and how many there are.</summary>
    public static string NameOf(Price goods)
    {
        string picture = $"{{{CurrencyHelper.CurrencyToPiece(goods.Currency)}}}";
        string name = BoostersUtils.Settings.GetValueOrDefault(goods.Currency) is { } booster ? Translate(booster.TitleForMainShop) : "";
        string amount = goods.Amount == 1 && name.Length > 0 ? "" : $"x{goods.Amount}";
        return PieceIcons.AddImageInText(string.Join(' ', new[] { picture, name, amount }.Where(static part => part.Length > 0)));
    }

    public static string NameOfMoves(int count) => Translate("dialog.upSell.button.buy").Replace("{0}", $"{count}", StringComparison.Ordinal);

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
