namespace TavinWendle;

/// <summary>Hearts for coins.</summary>
public sealed class DialogShopLifeItemCoins : DialogShopItem
{
    public override void OnClick()
    {
        AnalyticsEvents.SendOutOfLivesEvent("coin_click");
        base.OnClick();
    }
}
