/*
 * Forwards purchase requests to a wrapper class on the device, either for one product or without
 * naming one. Lists and dictionaries are first turned into JSON text by QvnUtilities. The bool or
 * missing result of a request isn't the outcome of the purchase, which arrives separately.
 * qvnPurchaseAndroid calls the same wrapper class through the Device constant kept here.
 */
using TavinWendle;

namespace QVNSDK;

/// <summary>Purchases in any store. What is begun here is answered later by a notification.</summary>
public static class qvnPurchase
{
    /// <summary>
    /// Internal because qvnPurchaseAndroid takes its own constant from it; a change here moves both
    /// classes to another wrapper.
    /// </summary>
    internal const string Device = "com.quorvanegames.qvnplinthandroid.qvnPurchasePlinthWrapper";

    public static bool acquireProductInformation() => DeviceBridge.Call<bool>(Device, "acquireProductInformation");

    public static bool acquireProductInformation(string productId) => DeviceBridge.Call<bool>(Device, "acquireProductInformation", productId);

    /// <summary>
    /// Null and an empty list both reach the device as [], so it gets an array in either case.
    /// </summary>
    public static bool acquireProductInformationForProducts(IReadOnlyList<string>? productIds) =>
        DeviceBridge.Call<bool>(Device, "acquireProductInformationForProducts", QvnUtilities.ConvertArrayOfStringsToJsonString(productIds) ?? "[]");

    public static bool canStartPurchase() => DeviceBridge.Call<bool>(Device, "canStartPurchase");

    public static bool canStartPurchase(string productId) => DeviceBridge.Call<bool>(Device, "canStartPurchase", productId);

    /// <summary>
    /// Only the overload with a product id reaches the device; this one throws.
    /// </summary>
    public static void finishPurchase() => throw new NotImplementedException();

    public static void finishPurchase(string productId) => DeviceBridge.Call(Device, "finishPurchase", productId);

    public static bool isPurchaseActive() => DeviceBridge.Call<bool>(Device, "isPurchaseActive");

    public static bool isPurchaseActive(string productId) => DeviceBridge.Call<bool>(Device, "isPurchaseActive", productId);

    public static bool isRestoreActive() => DeviceBridge.Call<bool>(Device, "isRestoreActive");

    /// <summary>
    /// The return value is true whatever the device answers, so look at prodInfoJson, which can be
    /// null, to learn whether there is information. The text is handed over unparsed;
    /// qvnPurchaseAndroid.productInformation reads it into fields.
    /// </summary>
    public static bool productInformation(out string? prodInfoJson)
    {
        prodInfoJson = DeviceBridge.Call<string?>(Device, "productInformation");
        return true;
    }

    public static bool productInformation(string productId, out string? prodInfoJson)
    {
        prodInfoJson = DeviceBridge.Call<string?>(Device, "productInformation", productId);
        return true;
    }

    public static bool purchaseActivityInProgress() => DeviceBridge.Call<bool>(Device, "purchaseActivityInProgress");

    /// <summary>
    /// Throws at every call. The restorePurchase methods of qvnPurchaseAndroid do reach the device.
    /// </summary>
    public static void restorePurchases() => throw new NotImplementedException();

    public static void startPurchase() => DeviceBridge.Call(Device, "startPurchase");

    public static void startPurchase(string productId) => DeviceBridge.Call(Device, "startPurchase", productId);

    /// <summary>
    /// With null for additionalDetails the device gets null, not {}, unlike the list of products
    /// above, where null becomes [].
    /// </summary>
    public static void startPurchase(
        string productId, string details1, string details2, string details3, IReadOnlyDictionary<string, string?>? additionalDetails) =>
        DeviceBridge.Call(
            Device, "startPurchase", productId, details1, details2, details3, QvnUtilities.ConvertDictionaryOfStringsToJsonString(additionalDetails));

    public static bool startService() => DeviceBridge.Call<bool>(Device, "startService");

    /// <summary>Never writes an error.</summary>
    public static bool startService(ref string error) => startService();

    public static bool deliverablePurchases(out string? deliverablePurchasesJson) => throw new NotImplementedException();
}
