namespace TavinWendle;

/// <summary>The shop.</summary>
public sealed class DialogShop
{
    /// <summary>The goods of the starter pack are being handed over.</summary>
    public static bool IsStarterPack
    {
        get => RunningGame.Single<State>().IsStarterPack;
        set => RunningGame.Single<State>().IsStarterPack = value;
    }

    public static DialogShop? CreateAndShow(ShopType type) => null;

    /// <summary>Opens the shop of that kind, or the one for coins if the player can't afford its first offer.</summary>
    public static void CreateAndShowAndCheckCoin(ShopType type, CurrencyType currency, bool isMapLoad)
    {
    }

    private sealed class State
    {
        public bool IsStarterPack { get; set; }
    }
}
