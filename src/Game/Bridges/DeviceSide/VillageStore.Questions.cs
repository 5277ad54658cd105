/*
 * Answers the wider set of store calls, mostly by doing nothing, saying no or passing on to the
 * calls that take a product id. Open orders are the state that counts here: they are read from
 * Preferences under the order key, and restorePurchase and getVolatileInventory both work from
 * them. Answers that come as notifications follow after Mood.SecondsToAnswer, when the call itself
 * has already returned.
 */
using System.Text.Json;
using QVNSDK;

namespace TavinWendle;

// What the publisher's other games ask a store. Without the name of a product they mean the whole game, which isn't for sale here.
internal sealed partial class VillageStore
{
    private const string UserKey = "Store/User";

    private bool m_isRestoring;

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows Preferences; an id drops out once
    /// finishPurchase deletes its order.
    /// </summary>
    private static IEnumerable<string> Orders => StoreProducts.Prices.Keys.Where(static id => Preferences.Has(OrderKey + id));

    public bool startService() => startUsingService();

    public void resumeUsingService()
    {
    }

    public void stopUsingService()
    {
    }

    public bool acquireProductInformation() => acquireProductInformationForProducts("[]");

    public bool acquireProductInformation(string productId) => acquireProductInformationForProducts($"[\"{productId}\"]");

    public string productInformation() => "{}";

    public bool canStartPurchase() => false;

    public bool isPurchaseActive() => false;

    public bool beginPurchase() => false;

    /// <summary>
    /// The failure carries an empty product id, since no product was named.
    /// </summary>
    public void startPurchase() => Fail("");

    public void startPurchase(string productId) => beginPurchase(productId);

    public void startPurchase(string productId, string details1, string details2, string details3, string additionalDetails) => beginPurchase(productId);

    public bool completePurchase(string productId, string additionalPayload)
    {
        completePurchase(productId);
        return true;
    }

    // A receipt is nobody else's business, and every product can be bought again.
    public void reportPurchaseCompletedSuccessfully(string receipt)
    {
    }

    public void defineConsumableSKUs(string skus)
    {
    }

    public bool isRestoreActive() => m_isRestoring;

    /// <summary>All that was bought and not yet handed over.</summary>
    public void restorePurchase()
    {
        // Stays true until the delayed completion below, so isRestoreActive covers the wait for
        // the answers too.
        m_isRestoring = true;
        foreach (string productId in Orders.ToList())
        {
            restorePurchase(productId);
        }
        // Scheduled after the answers of the loop, with the same delay; with no open orders it is
        // the only notification.
        Tweens.After(Mood.SecondsToAnswer, () =>
        {
            m_isRestoring = false;
            notifications.Send(qvnPurchaseAndroid.NOTIFICATION_RESTORE_COMPLETED);
        }).RealTime();
    }

    public string getCurrentUser() => Preferences.GetText(UserKey);

    public void setCurrentUser(string userId) => Preferences.SetText(UserKey, userId);

    /// <summary>
    /// mPurchaseMap holds a receipt for each open order, mSkuMap a price for each product, bought
    /// or not.
    /// </summary>
    public string getVolatileInventory() => JsonSerializer.Serialize(new Dictionary<string, object>
    {
        ["mPurchaseMap"] = Orders.ToDictionary(static id => id, ReceiptOf),
        ["mSkuMap"] = StoreProducts.Prices.Keys.ToDictionary(static id => id, static id => new Dictionary<string, string> { ["price"] = Written(id) }),
    });

    public bool postCurrentInventory()
    {
        Answer(qvnPurchaseAndroid.NOTIFICATION_POST_CURRENT_INVENTORY_SUCCEEDED, "");
        return true;
    }
}
