/*
 * Plays the store's part in a purchase: it takes calls by product id and answers with
 * notifications sent after Mood.SecondsToAnswer. beginPurchase marks the product active and sends
 * the notification to ask the player; completePurchase then checks the play money and may show
 * StorePanel, and Sell pays, stores an order and announces it. consumePurchase reports success and
 * ends the active state, and finishPurchase deletes the order. Until that deletion restorePurchase
 * can announce the order again. VillageStoreMood bends several of these steps.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using QVNSDK;

namespace TavinWendle;

/// <summary>
/// The store on this machine. It sells for play money, says so, and answers a moment later, as any store does. An order
/// stays on its disk until the game has said that the goods are handed over.
/// </summary>
internal sealed partial class VillageStore(DeviceNotifications notifications)
{
    private const string OrderKey = "Store/Order/";
    private const string Currency = "PLAY";
    private const double MicrosOfOne = 1_000_000;

    /// <summary>
    /// The product being bought, or null. beginPurchase sets it and AnswerLast clears it, so a
    /// successful sale stays active until its consumption has succeeded.
    /// </summary>
    private string? m_active;

    private static VillageStoreMood Mood => RunningGame.Single<VillageStoreMood>();

    public string getAppstoreName() => "village";

    public void setupService()
    {
    }

    public bool startUsingService()
    {
        Answer(qvnPurchaseAndroid.NOTIFICATION_BILLING_INITIALIZE_SUCCEEDED, "");
        return true;
    }

    public void cleanupService()
    {
    }

    public bool acquireProductInformationForProducts(string productIds)
    {
        Answer("NOTIFICATION_PURCHASE_PRODUCTINFORMATION", "");
        return true;
    }

    /// <summary>
    /// An unknown product gives an empty JSON object, a known one an object with its price; the
    /// nonsense is text that doesn't parse as JSON.
    /// </summary>
    public string productInformation(string productId) => Mood.TellsNonsense ? "<html>"
        : JsonSerializer.Serialize(StoreProducts.Prices.ContainsKey(productId) ? new Dictionary<string, string> { ["price"] = Written(productId) } : []);

    /// <summary>
    /// Says no while an order for the product is still open, that is until finishPurchase.
    /// </summary>
    public bool canStartPurchase(string productId) => StoreProducts.Prices.ContainsKey(productId) && !Preferences.Has(OrderKey + productId);

    public bool purchaseActivityInProgress() => m_active is not null;

    public bool isPurchaseActive(string productId) => m_active == productId;

    public bool beginPurchase(string productId)
    {
        // To the caller silence looks like a started purchase: true comes back, but nothing is
        // marked active and no notification follows.
        if (Mood.IsSilent)
        {
            return true;
        }
        m_active = productId;
        if (StoreProducts.Prices.ContainsKey(productId))
        {
            Answer(qvnPurchaseAndroid.NOTIFICATION_PURCHASE_ASKUSER, productId);
        }
        else
        {
            Fail(productId);
        }
        return true;
    }

    /// <summary>The player decides, unless his play money doesn't reach. Who was just asked for missing coins has decided by choosing them.</summary>
    public void completePurchase(string productId)
    {
        if (PlayMoney.ReachesFor(productId) && PurchaseService.Instance.IsSomethingWanted)
        {
            Sell(productId, isBought: true);
        }
        else if (PlayMoney.ReachesFor(productId))
        {
            StorePanel.Ask(productId, Written(productId), isBought => Sell(productId, isBought));
        }
        else
        {
            PlayMoney.Save();
            Fail(productId);
        }
    }

    public void restorePurchase(string productId)
    {
        if (Preferences.Has(OrderKey + productId))
        {
            TellOfOrder(productId, "NOTIFICATION_RESTORE_SUCCEEDED");
        }
    }

    public void consumePurchase(string productId)
    {
        // With 2 failures set, the first two calls fail and the third succeeds. A failed one goes
        // through Answer, so the purchase stays active and can be consumed again.
        if (Mood.FailuresToConsume > 0)
        {
            Mood.FailuresToConsume--;
            Answer(qvnPurchaseAndroid.NOTIFICATION_PURCHASE_CONSUMPTION_FAILED,
                $"Purchase info for {productId} doesn't exist. Can't consume the item");
            return;
        }
        for (int times = Mood.AnswersTwice ? 2 : 1; times > 0; times--)
        {
            AnswerLast(qvnPurchaseAndroid.NOTIFICATION_PURCHASE_CONSUMPTION_SUCCEEDED, productId);
        }
    }

    /// <summary>The goods are handed over and saved: nobody needs the order any more.</summary>
    public void finishPurchase(string productId) => Preferences.Delete(OrderKey + productId);

    private static string Written(string productId) => PlayMoney.Written(PlayMoney.PriceOf(productId));

    /// <summary>
    /// Needs a product that has a price. The price is parsed with a decimal point whatever the
    /// machine's language, so "2.50" becomes 2500000 micros.
    /// </summary>
    private static Dictionary<string, object> ReceiptOf(string productId) => new()
    {
        ["mSku"] = productId,
        ["mOrderId"] = Preferences.GetText(OrderKey + productId),
        ["mCurrencyCode"] = Currency,
        ["mPriceMicros"] = double.Parse(StoreProducts.Prices[productId], CultureInfo.InvariantCulture) * MicrosOfOne,
        ["mPackageName"] = StoreProducts.Package,
    };

    private void Sell(string productId, bool isBought)
    {
        // Checked before paying, so a refusal costs nothing and leaves no order.
        if (!isBought || Mood.Refuses)
        {
            Fail(productId);
            return;
        }
        PlayMoney.Pay(productId);
        // Stored before the news goes out, because TellOfOrder reads the order number back for the
        // receipt at once.
        Preferences.SetText(OrderKey + productId, RandomUtils.RandomString(12, "0123456789"));
        TellOfOrder(productId, "NOTIFICATION_PURCHASE_SUCCEEDED");
    }

    private void TellOfOrder(string productId, string news)
    {
        string receipt = JsonSerializer.Serialize(ReceiptOf(productId));
        // Base64 carries the receipt as a plain string, and NotificationCenter turns it back into
        // JSON for its handlers. It is scheduled before the plain news of the same order.
        Answer(qvnPurchaseAndroid.NOTIFICATION_PURCHASE_SUCCEEDED_WITH_RECEIPT, Convert.ToBase64String(Encoding.UTF8.GetBytes(receipt)));
        Answer(news, productId);
    }

    private void Fail(string productId) => AnswerLast("NOTIFICATION_PURCHASE_FAILED", productId);

    /// <summary>The purchase goes on until the game has heard how it ended.</summary>
    private void AnswerLast(string name, string productId) => Tweens.After(Mood.SecondsToAnswer, () =>
    {
        // Cleared before sending, so a handler that asks purchaseActivityInProgress already hears
        // no.
        m_active = null;
        notifications.Send(name, productId);
    }).RealTime();

    /// <summary>
    /// Leaves m_active alone, as it also carries news from the middle of a purchase. The delay is
    /// read when the answer is scheduled, so a later change doesn't move answers that are already
    /// waiting.
    /// </summary>
    private void Answer(string name, string arg) => Tweens.After(Mood.SecondsToAnswer, () => notifications.Send(name, arg)).RealTime();
}

/// <summary>Lets a test make the store late, silent or difficult.</summary>
public sealed class VillageStoreMood
{
    public float SecondsToAnswer { get; set; } = 0.4f;

    /// <summary>
    /// Read by beginPurchase; a restore or a consumption still answers.
    /// </summary>
    public bool IsSilent { get; set; }

    public bool Refuses { get; set; }

    public bool TellsNonsense { get; set; }

    /// <summary>
    /// Concerns successful consumption alone: its notification is then sent twice for one call.
    /// </summary>
    public bool AnswersTwice { get; set; }

    public int FailuresToConsume { get; set; }
}
