namespace TavinWendle;

/// <summary>Lays the booster slots below it out in a row. Slots without a booster are left out.</summary>
public sealed class InventoryPositioning : Component
{
    [Doc("Units between two slots.")]
    public float DistanceBetweenElements { get; set; }

    protected override void OnCreated()
    {
        InventoryItem[] items = [.. Host.FindAll<InventoryItem>().Reverse()];
        InventoryItem[] filled = [.. items.Where(static item => item.AvailableCount > 0)];
        float width = (items[0].GetComponent<LayoutItem>()?.Preferred.X ?? 0) + DistanceBetweenElements;
        foreach (InventoryItem item in items)
        {
            int place = Array.IndexOf(filled, item);
            item.Host.Active = place >= 0;
            item.Host.LocalPosition = new Vector3((place * width) - (filled.Length * width / 2), 0, 0);
        }
    }
}
