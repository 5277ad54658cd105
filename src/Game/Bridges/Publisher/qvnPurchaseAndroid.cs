/*
 * Drives the store of the device: starting and stopping the service, beginning, completing,
 * restoring and consuming purchases, and reading what the store knows. Calls go to the same
 * wrapper class as those of qvnPurchase. Answers in JSON are parsed into dictionaries of strings,
 * with ReadFields as the common last step, so callers never see a JsonElement. The constants name
 * the notifications and the two parts of the inventory. qvnSimplePurchase, for subscriptions, only
 * throws.
 */
using System.Text.Json;
using TavinWendle;

namespace QVNSDK;

/// <summary>Purchases in the store of this device, from the question to the delivery.</summary>
public static class qvnPurchaseAndroid
{
    /// <summary>
    /// Each of these constants has its own name as its value, through nameof. Renaming one
    /// therefore changes the text that listeners register under, and it would no longer match a
    /// sender that uses the old text.
    /// </summary>
    public const string NOTIFICATION_PURCHASE_ASKUSER = nameof(NOTIFICATION_PURCHASE_ASKUSER);
    public const string NOTIFICATION_PURCHASE_NOTALLOWED = nameof(NOTIFICATION_PURCHASE_NOTALLOWED);
    public const string NOTIFICATION_PURCHASE_STARTED = nameof(NOTIFICATION_PURCHASE_STARTED);
    public const string NOTIFICATION_PURCHASE_REVOKED = nameof(NOTIFICATION_PURCHASE_REVOKED);
    public const string NOTIFICATION_RESTORE_COMPLETED = nameof(NOTIFICATION_RESTORE_COMPLETED);
    public const string NOTIFICATION_PURCHASE_CANCELLED = nameof(NOTIFICATION_PURCHASE_CANCELLED);
    public const string NOTIFICATION_PURCHASE_GETUSERID_SUCCEEDED = nameof(NOTIFICATION_PURCHASE_GETUSERID_SUCCEEDED);
    public const string NOTIFICATION_BILLING_INITIALIZE_SUCCEEDED = nameof(NOTIFICATION_BILLING_INITIALIZE_SUCCEEDED);
    public const string NOTIFICATION_BILLING_INITIALIZE_FAILED = nameof(NOTIFICATION_BILLING_INITIALIZE_FAILED);
    public const string NOTIFICATION_PURCHASE_PRODUCTINFORMATION_FAILED = nameof(NOTIFICATION_PURCHASE_PRODUCTINFORMATION_FAILED);
    public const string NOTIFICATION_PURCHASE_CONSUMPTION_SUCCEEDED = nameof(NOTIFICATION_PURCHASE_CONSUMPTION_SUCCEEDED);
    public const string NOTIFICATION_PURCHASE_CONSUMPTION_FAILED = nameof(NOTIFICATION_PURCHASE_CONSUMPTION_FAILED);
    public const string NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT = nameof(NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT);
    public const string NOTIFICATION_POST_CURRENT_INVENTORY_SUCCEEDED = nameof(NOTIFICATION_POST_CURRENT_INVENTORY_SUCCEEDED);
    public const string NOTIFICATION_POST_CURRENT_INVENTORY_FAILED = nameof(NOTIFICATION_POST_CURRENT_INVENTORY_FAILED);
    public const string QVNSETTING_FULLGAMEPURCHASE_KEY = nameof(QVNSETTING_FULLGAMEPURCHASE_KEY);
    public const string kPurchaseKeyPrefix = "PURCHASEKEY-";
    /// <summary>
    /// This and kSkuMapName are the keys of the dictionary from getVolatileInventory. They differ
    /// from the names in the device's JSON, mPurchaseMap and mSkuMap, so one can't stand in for the
    /// other.
    /// </summary>
    public const string kPurchaseMapName = "PurchaseMap";
    public const string kSkuMapName = "SkuMap";

    private const string Device = qvnPurchase.Device;

    public enum qvnStoreType
    {
        google = 0,
        amazon = 1,
    }

    /// <summary>
    /// Gives the store as text; nothing here turns it into a qvnStoreType.
    /// </summary>
    public static string getAppstoreName() => DeviceBridge.Call<string>(Device, "getAppstoreName");

    public static void setupService() => DeviceBridge.Call(Device, "setupService");

    public static bool startUsingService() => DeviceBridge.Call<bool>(Device, "startUsingService");

    public static void resumeUsingService() => DeviceBridge.Call(Device, "resumeUsingService");

    public static void reportPurchaseCompletedSuccessfully(string receipt) => DeviceBridge.Call(Device, "reportPurchaseCompletedSuccessfully", receipt);

    public static string getCurrentUser() => DeviceBridge.Call<string>(Device, "getCurrentUser");

    public static void setCurrentUser(string userId) => DeviceBridge.Call(Device, "setCurrentUser", userId);

    public static void stopUsingService() => DeviceBridge.Call(Device, "stopUsingService");

    public static void cleanupService() => DeviceBridge.Call(Device, "cleanupService");

    public static bool beginPurchase() => DeviceBridge.Call<bool>(Device, "beginPurchase");

    public static bool beginPurchase(string productid) => DeviceBridge.Call<bool>(Device, "beginPurchase", productid);

    /// <summary>
    /// Returns nothing, while the overload with a payload hands back the device's bool.
    /// </summary>
    public static void completePurchase(string productid) => DeviceBridge.Call(Device, "completePurchase", productid);

    public static bool completePurchase(string productid, string additionalPayload) =>
        DeviceBridge.Call<bool>(Device, "completePurchase", productid, additionalPayload);

    public static void restorePurchase() => DeviceBridge.Call(Device, "restorePurchase");

    public static void restorePurchase(string productid) => DeviceBridge.Call(Device, "restorePurchase", productid);

    /// <summary>
    /// Makes one device call for each id, in the order of the list. An empty list does nothing, and
    /// an id that stands there twice is asked for twice.
    /// </summary>
    public static void restorePurchase(IReadOnlyList<string> productids)
    {
        // Gives a null list a clear exception before the first product is asked for.
        ArgumentNullException.ThrowIfNull(productids);
        foreach (string productid in productids)
        {
            restorePurchase(productid);
        }
    }

    public static void consumePurchase(string productid) => DeviceBridge.Call(Device, "consumePurchase", productid);

    /// <summary>What the store holds for the player: purchases and products, each with its fields.</summary>
    public static Dictionary<string, Dictionary<string, Dictionary<string, string>>>? getVolatileInventory()
    {
        // Null from the device means there is no inventory to read, and callers must tell it apart
        // from an inventory whose two maps are empty.
        if (DeviceBridge.Call<string?>(Device, "getVolatileInventory") is not { } text)
        {
            return null;
        }
        using JsonDocument inventory = JsonDocument.Parse(text);
        // Both keys are present in the result even if the device left a map out. The text
        // {"mPurchaseMap":{"gem":{"count":5}}} gives "5" under PurchaseMap, gem, count, and an
        // empty SkuMap. The dictionaries are filled with strings before the document is disposed,
        // so they can be kept after the return.
        return new()
        {
            [kPurchaseMapName] = ReadRecords(inventory.RootElement, "mPurchaseMap"),
            [kSkuMapName] = ReadRecords(inventory.RootElement, "mSkuMap"),
        };
    }

    /// <summary>
    /// Asks the same device method as qvnPurchase.productInformation, but returns the fields
    /// already parsed.
    /// </summary>
    public static Dictionary<string, string> productInformation(string productid) =>
        ReadInformation(DeviceBridge.Call<string>(Device, "productInformation", productid));

    public static Dictionary<string, string> productInformation() => ReadInformation(DeviceBridge.Call<string>(Device, "productInformation"));

    public static bool postCurrentInventory() => DeviceBridge.Call<bool>(Device, "postCurrentInventory");

    /// <summary>
    /// Null is sent as [], the same as an empty list.
    /// </summary>
    public static void defineConsumableSKUs(IReadOnlyList<string>? skus) =>
        DeviceBridge.Call(Device, "defineConsumableSKUs", QvnUtilities.ConvertArrayOfStringsToJsonString(skus) ?? "[]");

    /// <summary>
    /// Makes the same device call as qvnPurchase.finishPurchase with a product id.
    /// </summary>
    public static void finishPurchase(string sku) => DeviceBridge.Call(Device, "finishPurchase", sku);

    /// <summary>
    /// The text must be a JSON object at its top; an array, or text that isn't JSON, throws. Only
    /// the top level is kept, since a field that holds an object or array becomes an empty string.
    /// </summary>
    private static Dictionary<string, string> ReadInformation(string text)
    {
        using JsonDocument information = JsonDocument.Parse(text);
        return ReadFields(information.RootElement);
    }

    /// <summary>
    /// A missing map gives an empty dictionary. One that is present must be an object whose values
    /// are objects too, or EnumerateObject throws.
    /// </summary>
    private static Dictionary<string, Dictionary<string, string>> ReadRecords(JsonElement inventory, string name) =>
        inventory.TryGetProperty(name, out JsonElement records)
            ? records.EnumerateObject().ToDictionary(static record => record.Name, static record => ReadFields(record.Value)) : [];

    /// <summary>
    /// Each value becomes text: "abc" loses its quotes, 1.50 stays "1.50" as written, true becomes
    /// "true", and a JSON null becomes the word "null". A field name that occurs twice makes
    /// ToDictionary throw.
    /// </summary>
    private static Dictionary<string, string> ReadFields(JsonElement record) =>
        record.EnumerateObject().ToDictionary(static field => field.Name, static field => ReadText(field.Value));

    // What holds more than one value has no text.
    private static string ReadText(JsonElement value) => value.ValueKind switch
    {
        JsonValueKind.String => value.GetString()!,
        JsonValueKind.Object or JsonValueKind.Array => "",
        _ => value.GetRawText(),
    };
}

/// <summary>Subscriptions, which this device doesn't know.</summary>
public static class qvnSimplePurchase
{
    public enum QVNPaywallOrigin
    {
        QVNPaywallOriginMainMenu = 0,
        QVNPaywallOriginEndOfGameplay = 1,
    }

    /// <summary>
    /// Throws and doesn't answer false, so it can't serve as a quiet test for a subscription. The
    /// other methods of this class throw likewise.
    /// </summary>
    public static bool isPurchased() => throw new NotImplementedException();

    public static void startServiceWithDelegate() => throw new NotImplementedException();

    public static void showPaywallUIFrom(QVNPaywallOrigin origin) => throw new NotImplementedException();

    public static void showSubscriptionProfile() => throw new NotImplementedException();

    public static void subscriptionProfileButton() => throw new NotImplementedException();

    public static void subscriptionProfileButtonImageNormal() => throw new NotImplementedException();

    public static void subscriptionProfileButtonImageHighlighted() => throw new NotImplementedException();
}
