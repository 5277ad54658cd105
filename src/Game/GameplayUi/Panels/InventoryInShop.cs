/*
 * Fills the slots of the drawer and keeps them in step with the player's stock. InventoryInShop
 * pairs AvailableItems with Slots by index, sets them up on Init and at its start, and later only
 * refreshes them when a balance that they use changes. Other events freeze the row or switch the
 * close button. ShopContentFitter works on its own and sets the width of the scrolled content when
 * the drawer first begins to show.
 */
namespace TavinWendle;

/// <summary>What one slot of the drawer offers.</summary>
public sealed class InventoryItemDef
{
    [Doc("The piece.")]
    public PieceType PieceType { get; set; }

    [Doc("The stock from which it comes.")]
    public CurrencyType CurrencyType { get; set; }
}

/// <summary>The content of the drawer: a row of pieces from the player's stock.</summary>
public sealed class InventoryInShop : Component
{
    [Doc("The slots, in order.")]
    public List<ShopItem> Slots { get; set; } = [];

    [Doc("What each slot offers.")]
    public List<InventoryItemDef> AvailableItems { get; set; } = [];

    [Required, Doc("The row.")]
    public ScrollView ShopScroll { get; set; } = null!;

    [Required, Doc("Closes the drawer.")]
    public SceneObject ButtonCloseShop { get; set; } = null!;

    public void Init() => UpdateItems(true);

    public void UpdateItems(bool recreate)
    {
        // Slots must have at least as many entries as AvailableItems, or the index runs out of
        // range. Surplus slots are left untouched.
        for (int i = 0; i < AvailableItems.Count; i++)
        {
            if (recreate)
            {
                // Each piece costs one unit of its own stock.
                Slots[i].SetupContent(new Price(AvailableItems[i].CurrencyType, 1), AvailableItems[i].PieceType);
            }
            else
            {
                Slots[i].UpdateContent();
            }
        }
    }

    protected override void OnStarted()
    {
        this.Hear<UpdateResourceValueEvent>(OnUpdateResourceValue);
        this.Hear<ToggleShopScrollEvent>(OnToggleShopScroll);
        UpdateItems(true);
        this.Hear<ToggleShopCloseButtonEvent>(OnToggleShopCloseButton);
    }

    private void OnUpdateResourceValue(UpdateResourceValueEvent e)
    {
        // A currency that no slot uses is ignored. A match refreshes all slots, not just the one
        // concerned.
        if (AvailableItems.Exists(item => item.CurrencyType == e.Currency))
        {
            UpdateItems(false);
        }
    }

    /// <summary>
    /// The event says enabled where the row says frozen, hence the negation.
    /// </summary>
    private void OnToggleShopScroll(ToggleShopScrollEvent e) => ShopScroll.IsFrozen = !e.IsEnabled;

    private void OnToggleShopCloseButton(ToggleShopCloseButtonEvent e) => ButtonCloseShop.Active = e.IsEnabled;
}

/// <summary>The row in the drawer is as wide as its slots, so nobody pushes it empty.</summary>
public sealed class ShopContentFitter : Component
{
    private IDisposable? m_untilShown;

    [Required, Doc("What is scrolled.")]
    public UiRect Content { get; set; } = null!;

    [Required, Doc("Its first page.")]
    public UiRect Page1 { get; set; } = null!;

    // The drawer begins to slide before it has started.
    protected override void OnCreated() => m_untilShown = this.Hear<ShopAnimationActionEvent>(OnShopAnimationAction);

    private void OnShopAnimationAction(ShopAnimationActionEvent e)
    {
        if (e.Action == ShopAnimationAction.Showing)
        {
            Content.FullSize = Content.FullSize with { X = Page1.FullSize.X };
            // Stops listening after the first time: the width is set once, and later openings keep
            // it.
            m_untilShown?.Dispose();
        }
    }
}
