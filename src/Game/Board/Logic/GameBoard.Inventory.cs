namespace TavinWendle;

// The booster slots beside the board.
public partial class GameBoard
{
    private readonly List<InventoryItem> m_inventoryItems = [];

    public InventoryItem? GetInventoryItem(CurrencyType type) => m_inventoryItems.Find(item => item.CurrencyType == type);

    public InventoryItem? GetInventoryItem(PieceType type) => m_inventoryItems.Find(item => item.CurrentType == type);

    public InventoryItem? GetInventoryItem(int tag) => m_inventoryItems.Find(item => item.Tag == tag);

    public List<InventoryItem> GetInventoryItems(CurrencyType type) => m_inventoryItems.FindAll(item => item.CurrencyType == type);

    public List<InventoryItem> GetInventoryItems(PieceType type) => m_inventoryItems.FindAll(item => item.CurrentType == type);

    public List<InventoryItem> GetInventoryItems() => m_inventoryItems;

    public virtual void CreateInventoryItem(CurrencyType type)
    {
        if (BoostersUtils.GetSettings(type) is not { } settings
            || ResourcesManager.Instance.Load<SceneObject>(settings.PathToInventoryItemPrefab)?.Copy(InventoryHost) is not { } slot)
        {
            return;
        }
        InventoryItem item = slot.GetComponent<InventoryItem>()!;
        m_inventoryItems.Add(item);
        item.Init();
    }

    private void CreateInventory()
    {
        if (InventoryHost is null)
        {
            return;
        }
        foreach (SceneObject old in InventoryHost.Children)
        {
            old.Destroy();
        }
        foreach (BoosterSettings booster in BoostersUtils.GetBoostersSettingsForGameboardInventory())
        {
            CreateInventoryItem(booster.CurrencyType);
        }
    }
}
