namespace TavinWendle;

/// <summary>One price in a bubble: its icon and how much.</summary>
public sealed class DialogRebuildPrice : Component
{
    private static readonly Vector2 s_largeIcon = new(104);

    [Required, Doc("Shows the icon.")]
    public ImageLoader ImageLoader { get; set; } = null!;

    [Required, Doc("Shows the amount.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("The place of the icon in the row.")]
    public LayoutItem IconLayout { get; set; } = null!;

    [Doc("Tools get a larger icon.")]
    public bool IsAllowUpdateElementData { get; set; } = true;

    public CurrencyType Currency { get; private set; }

    /// <summary>With two numbers it tells how many there are and how many are wanted.</summary>
    public void Init(Price price, bool slashMode)
    {
        Currency = price.Currency;
        if (IsAllowUpdateElementData && price.Currency is CurrencyType.SpecialHammer or CurrencyType.SpecialHoney or CurrencyType.SpecialScissors)
        {
            IconLayout.Preferred = s_largeIcon;
        }
        ImageLoader.TexturePath = CurrencyHelper.GetCurrencyTextureByType(price.Currency, WantFromResourceTexture.Bonus);
        int held = CurrencyHelper.GetResourceAmount(price.Currency);
        Text.Value = slashMode
            ? $"<color={(held < price.Amount ? "#c41c00" : "#5d3813")}>{held}</color><color=#5d3813>/{price.Amount}</color>"
            : $"{price.Amount}";
    }

    public void SetColor(Color color) => Text.Color = color;
}
