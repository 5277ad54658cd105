/*
 * Turns the store's notifications into goods, retries and notes of orders. A purchase comes as a
 * receipt, from which the order number is kept in m_orders, and as a success, which asks the store
 * to use the product up; a restored one joins at that step. Once the store confirms the
 * consumption, the shop hands over the goods, unless DELIVERED_ORDERS already names the order, and
 * then the purchase is finished. A failed consumption may be tried again; other failures go to the
 * shop.
 */
using System.Text.Json;
using Config;
using QVNSDK;

namespace TavinWendle;

// What the store answers.
public sealed partial class PurchaseController
{
    private const int MostDelivered = 30;

    /// <summary>
    /// All four pieces must stand in an error, in this spelling, before it counts as a sale the
    /// store doesn't know yet.
    /// </summary>
    private static readonly string[] s_notYetKnown = ["Purchase info for", "doesn", "exist.", "consume the item"];

    /// <summary>
    /// Last order number of each product, filled from receipts and gone when the game ends; the
    /// lasting record is DELIVERED_ORDERS.
    /// </summary>
    private readonly Dictionary<string, string> m_orders = [];

    private (string Name, NotificationHandler Handler)[] Handlers() =>
    [
        ("NOTIFICATION_PURCHASE_PRODUCTINFORMATION", notification_purchase_productinformation),
        ("NOTIFICATION_PURCHASE_SUCCEEDED", notification_purchase_succeeded),
        ("NOTIFICATION_PURCHASE_FAILED", notification_purchase_failed),
        ("NOTIFICATION_RESTORE_SUCCEEDED", notification_restore_succeeded),
        ("NOTIFICATION_RESTORE_FAILED", static _ => { }),
        (qvnPurchaseAndroid.NOTIFICATION_BILLING_INITIALIZE_SUCCEEDED, notification_billing_init_succeeded),
        (qvnPurchaseAndroid.NOTIFICATION_BILLING_INITIALIZE_FAILED, static _ => { }),
        (qvnPurchaseAndroid.NOTIFICATION_PURCHASE_CONSUMPTION_SUCCEEDED, notification_consume_succeeded),
        (qvnPurchaseAndroid.NOTIFICATION_PURCHASE_CONSUMPTION_FAILED, notification_consume_failed),
        (qvnPurchaseAndroid.NOTIFICATION_PURCHASE_ASKUSER, notification_askuser),
        (qvnPurchaseAndroid.NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT, notification_purchase_succeeded_with_receipt),
    ];

    private void notification_billing_init_succeeded(string arg)
    {
        // Set first, since UpdatePurchaseState asks for nothing before it.
        IsBillingInitializeSucceeded = true;
        RequestPurchaseStateUpdate();
    }

    private void notification_purchase_productinformation(string arg) => Shop?.RefreshCache(productids);

    private void notification_askuser(string productId) => qvnPurchaseAndroid.completePurchase(productId);

    private void notification_purchase_succeeded_with_receipt(string receipt)
    {
        // Both texts are read before anything is kept, so a receipt that lacks one changes
        // nothing.
        ReadReceipt(receipt, record =>
        {
            (string productId, string orderId) = (TextOf(record, "mSku"), TextOf(record, "mOrderId"));
            AnalyticsEvents.SaveOrderIdToCache(productId, orderId);
            m_orders[productId] = orderId;
            m_pendingPurchaseJsonForFbAnalytics = receipt;
        });
    }

    private void notification_purchase_succeeded(string productId)
    {
        int index = IndexOf(productId);
        processConsumeProductByIndex(index);
        setIsInInventoryByIndex(index, true);
        if (s_nonConsumable.Contains(productId))
        {
            RequestPurchaseStateUpdate();
        }
    }

    private void notification_restore_succeeded(string productId) => processConsumeProductByIndex(IndexOf(productId));

    /// <summary>Now the goods are the player's, once for each order, however often the store says so.</summary>
    private void notification_consume_succeeded(string productId)
    {
        StopAutoretry(productId);
        setIsInInventoryByIndex(IndexOf(productId), false);
        RequestPurchaseStateUpdate();
        string? order = m_orders.GetValueOrDefault(productId);
        if (order is null || !IsDelivered(order))
        {
            // The goods and the note that they were given belong in one save; were they saved
            // apart, a game ending in between would keep only one of them.
            UserManager.SaveTogether(() =>
            {
                Shop?.OnPurchase(productId, true);
                NoteDelivered(order);
            });
            ProcessFbAnalytics();
        }
        // Called for a repeated order too, and last, so that the store keeps the order until the
        // goods are saved.
        qvnPurchaseAndroid.finishPurchase(productId);
    }

    /// <summary>
    /// The text is either a bare product id or a record in JSON that holds one.
    /// </summary>
    private void notification_purchase_failed(string failure) => Shop?.OnPurchase(productids.Contains(failure) ? failure : ReadFailedProduct(failure), false);

    private void notification_consume_failed(string error)
    {
        // Checked from left to right: a try is counted only if the text fits and names a known
        // product. After three tries StartAutoRetry says no, and the shop hears of the failure.
        bool isTriedAgain = Array.TrueForAll(s_notYetKnown, part => error.Contains(part, StringComparison.Ordinal))
            && ExtractProductIdFromNotification(error) is { } productId && StartAutoRetry(productId);
        if (!isTriedAgain)
        {
            Shop?.OnPurchase(error, false);
        }
    }

    private static string ReadFailedProduct(string failure)
    {
        try
        {
            using JsonDocument record = JsonDocument.Parse(failure);
            return record.RootElement.GetProperty("QVN_PURCHASE_OBJECT_USER_INFO_KEY").GetProperty("productInfo").GetProperty("productID").GetString() ?? "";
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Warning($"notification_purchase_failed: cant't parse id: {error.Message}");
            return "";
        }
    }

    private static bool IsDelivered(string order) => UserManager.Instance.GetValue(UMFields.DELIVERED_ORDERS).Split(',').Contains(order);

    private static void NoteDelivered(string? order)
    {
        if (order is not null)
        {
            // Only the newest 30 are kept: with 30 noted, the next one pushes out the oldest.
            string[] orders = [.. UserManager.Instance.GetValue(UMFields.DELIVERED_ORDERS).Split(',', StringSplitOptions.RemoveEmptyEntries).Append(order).TakeLast(MostDelivered)];
            UserManager.Instance.SetValue(UMFields.DELIVERED_ORDERS, string.Join(',', orders));
        }
    }
}
