/*
 * Keeps the store's order numbers by product in one stored text. Every read parses the whole text
 * and every write replaces it.
 */
using Config;

namespace TavinWendle;

// The store's numbers of orders, kept until the purchase is told.
public static partial class AnalyticsEvents
{
    private const string PairSign = "@@";
    private const string EntrySign = "@@@";

    private static Dictionary<string, string> Orders
    {
        get => UserManager.Instance.GetValue(UMFields.INAP_ORDERS_CACHE, "").DeserializePlainStringToDictionary(PairSign, EntrySign);
        set => UserManager.Instance.SetValue(UMFields.INAP_ORDERS_CACHE, value.SerializeToPlainString(PairSign, EntrySign));
    }

    /// <summary>
    /// Works on a copy and assigns it, because only the setter of Orders writes the text back. An
    /// older order of the same product is overwritten.
    /// </summary>
    public static void SaveOrderIdToCache(string productId, string orderId) =>
        Orders = new Dictionary<string, string>(Orders) { [productId] = orderId };

    public static string LoadOrderIdFromCache(string productId) => Orders.GetValueOrDefault(productId, "");

    public static void DeleteOrderIdFromCache(string productId) =>
        Orders = Orders.Where(entry => entry.Key != productId).ToDictionary();
}
