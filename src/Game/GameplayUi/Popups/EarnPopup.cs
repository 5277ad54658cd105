namespace TavinWendle;

/// <summary>A plus sign, an amount and an icon, where something was won.</summary>
public sealed class EarnPopup : Component
{
    private const string Template = "UI/EarnPopup";
    private const string ScoreIcon = "Gameboard/Bonuses/iconScore_gs";
    private const string NoIcon = "transparent_pixel";

    [Required, Doc("The amount.")]
    public Text Text { get; set; } = null!;

    [Required, Doc("What was won.")]
    public ImageLoader Icon { get; set; } = null!;

    public static EarnPopup Create(CurrencyType currency, int amount, Vector3 position)
    {
        SceneObject popup = Pool.Of(ResourcesManager.Instance.Load<SceneObject>(Template)!).Take(null, position);
        popup.Name = nameof(EarnPopup);
        EarnPopup label = popup.Find<EarnPopup>()!;
        label.Init(currency, amount);
        return label;
    }

    public void Init(CurrencyType currency, int value) => Show(value, Bonus.GetUITexturePathByType(currency));

    public void InitForScore(int value, bool isCombo) => Show(value, ScoreIcon);

    /// <summary>Called when its animation has ended.</summary>
    public void FastDestroy()
    {
        Icon.TexturePath = NoIcon;
        Pool.GiveBack(Host);
    }

    private void Show(int value, string icon)
    {
        Text.Value = $"+{value}";
        Icon.TexturePath = icon.Length > 0 ? icon : NoIcon;
    }
}
