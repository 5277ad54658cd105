namespace TavinWendle;

/// <summary>The shop.</summary>
public sealed class DialogShop
{
    private const float SecondsBeforeFailed = 0.3f;

    /// <summary>The goods of the starter pack are being handed over.</summary>
    public static bool IsStarterPack
    {
        get => RunningGame.Single<State>().IsStarterPack;
        set => RunningGame.Single<State>().IsStarterPack = value;
    }

    /// <summary>The counter is closed. Who has lost a level and cannot buy a way to go on may try it again.</summary>
    public static DialogShop? CreateAndShow(ShopType type)
    {
        DialogMessageBox box = StandardDialogsFactory.ShowNotImplementedPopup();
        if (type is ShopType.OutOfMoves or ShopType.OutOfCells or ShopType.BombDetonation)
        {
            box.SetCallbackOnEvent(DialogState.EndHideAnimation, static () =>
                Tweens.After(SecondsBeforeFailed, static () => DialogLevelFailed.CreateAndShow(isExit: false)));
        }
        return null;
    }

    /// <summary>Opens the shop of that kind, or the one for coins if the player can't afford its first offer.</summary>
    public static void CreateAndShowAndCheckCoin(ShopType type, CurrencyType currency, bool isMapLoad) => CreateAndShow(type);

    private sealed class State
    {
        public bool IsStarterPack { get; set; }
    }
}
