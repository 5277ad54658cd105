namespace TavinWendle;

/// <summary>Stands in the main shop for a booster that the player doesn't know yet.</summary>
public sealed class DialogShopScrollInappsLock : Component
{
    [Required, Doc("The name of the booster.")] public Text Title { get; set; } = null!;
    [Required, Doc("What it does.")] public Text Deed { get; set; } = null!;
    [Required, Doc("After which level it comes.")] public Text Message { get; set; } = null!;

    public CurrencyType Currency { set => Deed.Value = ShopGoods.Explain(value); }

    public int Index { get; set; }

    public void SetData(string titleKey, string level)
    {
        Title.Value = Translate(titleKey);
        Message.Value = Translate("dialog.shop.button.lock").Replace("{0}", level, StringComparison.Ordinal);
    }
}
