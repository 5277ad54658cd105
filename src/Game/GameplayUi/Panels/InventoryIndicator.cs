/*
 * Keeps the number on a booster slot in step with the stock. It takes the first count from the
 * InventoryItem above it in the scene, then follows the balance events of that item's currency.
 */
namespace TavinWendle;

/// <summary>Says how many boosters a slot has. A tap on it opens the shop of the booster.</summary>
public sealed class InventoryIndicator : CommonBehaviour
{
    private const int HighestCount = 99;

    private InventoryItem? m_inventoryItem;
    private WorldText? m_text;

    /// <summary>
    /// Shows 0 as "+", 7 as "7" and 150 as "99".
    /// </summary>
    public void UpdateIndicator(int count) => m_text?.Value = count < 1 ? "+" : $"{Math.Min(count, HighestCount)}";

    public void SetActive(bool value) => Host.Active = value;

    public override void OnTouchEnded(Vector3 touchPosition)
    {
        if (EventSystem.Pointer.HasOnlySlipped)
        {
            m_inventoryItem?.CreateDialogPurchase();
        }
    }

    protected override void OnCreated()
    {
        m_inventoryItem = Host.FindParent<InventoryItem>();
        m_text = Host.Find<WorldText>(inactive: true);
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValueEvent, ListnerPriority.Low);
        UpdateIndicator(m_inventoryItem?.AvailableCount ?? 0);
    }

    private void OnUpdateResourceValueEvent(UpdateResourceValueEvent e)
    {
        // Without an item above it, the right side is null and no event matches.
        if (e.Currency == m_inventoryItem?.CurrencyType)
        {
            UpdateIndicator(e.Total);
        }
    }
}
