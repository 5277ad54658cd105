using Config;
using QVNSDK;

namespace TavinWendle;

// What the store asks for its products. The last prices are kept, for days without a network.
public sealed partial class PurchaseService
{
    public const string CONFIG_NAME = "InAppPricesCache";

    private readonly ConfigHandler m_pricesCache = new(encoded: false, AutoSaveMode.Disabled);

    public PurchaseService()
    {
        if (!m_pricesCache.LoadFromFile(CONFIG_NAME))
        {
            m_pricesCache.FilePath = CONFIG_NAME;
            SavePrices();
        }
    }

    /// <summary>The store's price, else the last one that is known.</summary>
    public string GetPriceById(string productId) =>
        GetPriceByIdInternal(productId) ?? GetPriceFromCache(productId) ?? Translate("inapps.no.price.label");

    /// <summary>Keeps the prices that the store tells; what it doesn't tell stays.</summary>
    public void RefreshCache(IReadOnlyList<string> productIds)
    {
        foreach (string productId in productIds)
        {
            if (GetPriceByIdInternal(productId) is { } price)
            {
                AddPriceToCache(productId, price, save: false);
            }
        }
        SavePrices();
    }

    private static string? GetPriceByIdInternal(string productId)
    {
        if (PurchaseController.sharedInstance is null)
        {
            return null;
        }
        try
        {
            return qvnPurchaseAndroid.productInformation(productId).GetValueOrDefault("price");
        }
        catch (Exception error)
        {
            Log.Warning($"the store tells no price of \"{productId}\": {error.Message}");
            return null;
        }
    }

    private string? GetPriceFromCache(string productId) => m_pricesCache.Data.GetValue(productId, "") is { Length: > 0 } price ? price : null;

    private void AddPriceToCache(string productId, string price, bool save)
    {
        m_pricesCache.Data.SetValue(productId, price);
        if (save)
        {
            SavePrices();
        }
    }

    private void SavePrices()
    {
        m_pricesCache.Save();
        m_pricesCache.SaveToStorage();
    }
}
