namespace TavinWendle;

/// <summary>Where a booster is shown and sold, when it is unlocked, and what it does on the board.</summary>
public sealed class BoosterSettings
{
    public CurrencyType CurrencyType { get; set; }

    /// <summary>The template of its slot beside the board.</summary>
    public string PathToInventoryItemPrefab { get; set; } = "";
    public bool IsUsedInMainShop { get; set; }
    public string TitleForMainShop { get; set; } = "";
    public string TitleForShopPacks { get; set; } = "";

    /// <summary>The words of the coin pack that is offered when coins are missing for it.</summary>
    public string TitleForShopCoinPack { get; set; } = "";
    public string NameDialogByTypeForAnalytics { get; set; } = "";

    /// <summary>An <see cref="IBoosterBehaviour"/>; every board makes its own.</summary>
    public Type? BoosterBehaviourType { get; set; }
    public int UnlockAtLevel { get; set; }
    public int UnlockAtWorld { get; set; }
}
