namespace TavinWendle;

/// <summary>Takes out of the shop what nobody could buy, so that the rest of it opens.</summary>
internal static class SellableGoods
{
    public static void Keep(GameData data)
    {
        foreach (ProductData product in data.Products.Concat(data.Offers))
        {
            product.Purchases.RemoveAll(static offer => IsFaulty(offer.Title, FindFault(offer)));
        }
        data.Packs.RemoveAll(static pack => IsFaulty(pack.Title, FindFault(pack.PurchaseId)));
    }

    private static string? FindFault(PurchaseData offer) =>
        offer.Purchase is { Currency: CurrencyType.Unknown } or { Amount: < 1 } ? "gives nothing"
        : offer.PurchaseId.Length > 0 ? FindFault(offer.PurchaseId)
        : offer.Price is { Currency: CurrencyType.Coin, Amount: > 0 } ? null : "has no price";

    private static string? FindFault(string productId) => StoreProducts.Prices.ContainsKey(productId) ? null : $"is unknown to the store as \"{productId}\"";

    private static bool IsFaulty(string title, string? fault)
    {
        if (fault is not null)
        {
            Log.Warning($"the offer \"{title}\" {fault}, so the shop leaves it out", "GameData");
        }
        return fault is not null;
    }
}
