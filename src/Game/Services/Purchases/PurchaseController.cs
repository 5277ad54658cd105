namespace TavinWendle;

/// <summary>Buys goods in the store.</summary>
public sealed class PurchaseController : Component
{
    public static PurchaseController? sharedInstance => Scene.Find<PurchaseController>();

    public void processBeginPurchaseByIndex(int index)
    {
    }

    /// <summary>Asks the store for what was bought before.</summary>
    public void processRestorePurchase()
    {
    }
}
