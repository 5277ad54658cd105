/*
 * Talks to the store for the shop: it sets the service up, asks for prices, begins purchases, uses
 * them up and brings old ones back. OnCreated registers the handlers before OnStarted starts the
 * service, and the outcome of a purchase comes back through them, not as a return value. Products
 * are addressed by id or by their index in productids, which also indexes both status arrays. A
 * request for prices waits in a flag until billing is ready, and a consumption that the store
 * can't do yet is repeated through m_retries.
 */
using System.Text.Json;
using Config;
using QVNSDK;
using Logger = Tarnwick.Core.Logger;

namespace TavinWendle;

/// <summary>
/// Buys in the store. What was paid is handed over once the store has confirmed that it is used up; until the goods are
/// saved the store keeps the order, so a game that ends in between gets it again.
/// </summary>
public sealed partial class PurchaseController : Component
{
    public const string NOTIFICATION_GAME_PURCHASE_STATE_CHANGED = nameof(NOTIFICATION_GAME_PURCHASE_STATE_CHANGED);

    /// <summary>
    /// The receipt gives the price in millionths, so 4990000 becomes 4.99.
    /// </summary>
    private const double MicrosOfOne = 1_000_000;

    /// <summary>
    /// Set when a purchase succeeds, cleared when it is used up or a restore begins.
    /// </summary>
    private readonly bool[] m_purchaseStatus = new bool[productids.Count];
    /// <summary>
    /// Snapshot taken by processRestorePurchase; until its first run the answer is false.
    /// </summary>
    private readonly bool[] m_canStartPurchaseStatus = new bool[productids.Count];
    private readonly ConsumptionRetries m_retries;
    /// <summary>
    /// Holds one receipt; a newer one takes its place.
    /// </summary>
    private string? m_pendingPurchaseJsonForFbAnalytics;
    private bool m_isPurchaseStateUpdateRequested;

    /// <summary>
    /// A retry asks the store for the same consumption again; the answer comes as a new
    /// notification, which may start the next try.
    /// </summary>
    public PurchaseController() => m_retries = new ConsumptionRetries(productId => processConsumeProductByIndex(IndexOf(productId)));

    public static PurchaseController? sharedInstance => RunningGame.Single<Holder>().Controller.OrNone();

    /// <summary>The store has answered and sells.</summary>
    public bool IsBillingInitializeSucceeded { get; private set; }

    private static PurchaseService? Shop => ApplicationController.Instance?.PurchaseService;

    /// <summary>Brings earlier purchases back if there is a store that sells.</summary>
    public static void RestoreIfReady()
    {
        if (sharedInstance is { IsBillingInitializeSucceeded: true } store)
        {
            store.processRestorePurchase();
        }
    }

    /// <summary>
    /// The last piece may be shorter: "abcde" by 2 gives "ab", "cd" and "e". maxLength must be at
    /// least 1.
    /// </summary>
    public static List<string> SplitByLength(string text, int maxLength) =>
        [.. text.Chunk(maxLength).Select(static piece => new string(piece))];

    public Dictionary<string, string> productInformation() => productInformationByIndex(0);

    public Dictionary<string, string> productInformation(string productId) => qvnPurchaseAndroid.productInformation(productId);

    public Dictionary<string, string> productInformationByIndex(int index) => productInformation(productids[index]);

    public void processGetInfo() => qvnPurchase.acquireProductInformationForProducts(productids);

    public void processBeginPurchase() => processBeginPurchaseByIndex(0);

    public void processBeginPurchase(string productId) => qvnPurchaseAndroid.beginPurchase(productId);

    public void processBeginPurchaseByIndex(int index) => processBeginPurchase(productids[index]);

    public void OnTryToPurchaseClick() => processBeginPurchaseByIndex(1);

    public void processConsumeProductByIndex(int index) => qvnPurchaseAndroid.consumePurchase(productids[index]);

    /// <summary>Asks the store for what was bought before and never arrived.</summary>
    public void processRestorePurchase()
    {
        for (int i = 0; i < productids.Count; i++)
        {
            m_purchaseStatus[i] = false;
            m_canStartPurchaseStatus[i] = qvnPurchase.canStartPurchase(productids[i]);
        }
        qvnPurchaseAndroid.restorePurchase(productids);
    }

    public void processRelockGame() => Logger.Log("PurchaseController: processRelockGame");

    public void cleanupService()
    {
        qvnPurchaseAndroid.cleanupService();
        IsBillingInitializeSucceeded = false;
    }

    /// <summary>Bought and not yet used up.</summary>
    public bool isInInventory() => isInInventoryByIndex(0);

    public bool isInInventory(string productId) => isInInventoryByIndex(IndexOf(productId));

    /// <summary>
    /// An unknown id has index -1, and that reads as not in the inventory instead of throwing.
    /// </summary>
    public bool isInInventoryByIndex(int index) => m_purchaseStatus.ElementAtOrDefault(index);

    public void setIsInInventoryByIndex(int index, bool value)
    {
        if (index >= 0 && index < m_purchaseStatus.Length)
        {
            m_purchaseStatus[index] = value;
        }
    }

    public bool canStartPurchaseByIndex(int index) => m_canStartPurchaseStatus.ElementAtOrDefault(index);

    /// <summary>Prices are asked for as soon as there is a store.</summary>
    public void RequestPurchaseStateUpdate()
    {
        m_isPurchaseStateUpdateRequested = true;
        UpdatePurchaseState();
    }

    public void UpdatePurchaseState()
    {
        // Before billing is ready the request stays noted for a later call. Here it is taken down
        // first, so one request asks the store at most once.
        if (IsBillingInitializeSucceeded && m_isPurchaseStateUpdateRequested)
        {
            m_isPurchaseStateUpdateRequested = false;
            if (NetworkUtils.Instance.CheckInternetConnection())
            {
                processGetInfo();
            }
        }
    }

    /// <summary>
    /// The first three calls for a product plan a try after 3, 5 and 10 seconds and return true;
    /// the fourth returns false and clears the count.
    /// </summary>
    public bool StartAutoRetry(string productId) => m_retries.Start(productId);

    public void StopAutoretry(string productId) => m_retries.Stop(productId);

    /// <summary>The first product that the text names.</summary>
    public string? ExtractProductIdFromNotification(string? text) =>
        text is null ? null : productids.FirstOrDefault(id => text.Contains(id, StringComparison.Ordinal));

    /// <summary>Notes what the last purchase was worth.</summary>
    public void ProcessFbAnalytics()
    {
        if (m_pendingPurchaseJsonForFbAnalytics is { } receipt)
        {
            // Taken out before it is read, so a receipt is noted once at most, even if it can't be
            // read.
            m_pendingPurchaseJsonForFbAnalytics = null;
            ReadReceipt(receipt, static record =>
            {
                float amount = (float)(record.GetProperty("mPriceMicros").GetDouble() / MicrosOfOne);
                Logger.Log($"purchase: {TextOf(record, "mCurrencyCode")} {amount} {TextOf(record, "mSku")} {TextOf(record, "mPackageName")}");
            });
        }
        else
        {
            Logger.Log("PurchaseController: ProcessFbAnalytics: skipped");
        }
    }

    protected override void OnCreated()
    {
        RunningGame.Single<Holder>().Controller = this;
        // The observers must be there before OnStarted sets up the service, or its first answer
        // could find nobody.
        foreach ((string name, NotificationHandler handler) in Handlers())
        {
            NotificationCenter.Instance.AddObserver(handler, name);
        }
        Host.Keep();
    }

    protected override void OnStarted()
    {
        qvnPurchaseAndroid.setupService();
        qvnPurchaseAndroid.startUsingService();
    }

    private static int IndexOf(string productId) => productids.IndexOf(productId);

    private static string TextOf(JsonElement record, string member) => record.GetProperty(member).GetString() ?? "";

    /// <summary>
    /// The record is valid only during the call, since the document is disposed afterwards; read
    /// must take out texts or numbers, not elements. Broken JSON, a missing member or one of
    /// another kind ends in a warning, and the rest of read is left out.
    /// </summary>
    private static void ReadReceipt(string receipt, Action<JsonElement> read)
    {
        try
        {
            using JsonDocument record = JsonDocument.Parse(receipt);
            read(record.RootElement);
        }
        catch (Exception error) when (error is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            Log.Warning($"notification_purchase_succeeded_with_receipt error: {error.Message}");
        }
    }

    /// <summary>
    /// Keeps the controller where the static sharedInstance can find it; OnCreated fills it.
    /// </summary>
    private sealed class Holder
    {
        public PurchaseController? Controller { get; set; }
    }
}
