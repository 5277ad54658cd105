namespace TavinWendle;

/// <summary>Buys goods in the store.</summary>
public sealed class PurchaseController : Component
{
    public const string StarterPackId = "com.tavinwendle.tales.starterpack1";

    public static PurchaseController? sharedInstance => Scene.Find<PurchaseController>();

    /// <summary>The store has answered and sells.</summary>
    public bool IsBillingInitializeSucceeded { get; private set; }

    /// <summary>Brings earlier purchases back if there is a store that sells.</summary>
    public static void RestoreIfReady()
    {
        if (sharedInstance.OrNone() is { IsBillingInitializeSucceeded: true } store)
        {
            store.processRestorePurchase();
        }
    }

    public void processBeginPurchaseByIndex(int index)
    {
    }

    /// <summary>Asks the store for what was bought before.</summary>
    public void processRestorePurchase()
    {
    }
}
