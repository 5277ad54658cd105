using System.Globalization;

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

    /// <summary>It begins with its shelf of boosters.</summary>
    public bool IsBosterOpen { get; set; }

    /// <summary>
    /// The shopkeeper still unpacks: a message tells what the player is out of. Who has lost a level and can't buy a way on
    /// may try it again. Answers no shop.
    /// </summary>
    public static DialogShop? CreateAndShow(ShopType type, bool isMapLoad = false)
    {
        if (ReasonOfLoss(type) is { } reason)
        {
            DialogLevelFailed.CreateAndShow(isExit: false);
            DialogsController.Instance.GetDialogs<DialogLevelFailed>().LastOrDefault()?.SetTitle(Localizator.Instance.Get(reason));
        }
        else if (type != ShopType.None)
        {
            string goods = Localizator.Instance.Get(GoodsOf(type));
            string message = Localizator.Instance.Get("dialog.shop.closed.message");
            StandardDialogsFactory.ShowWithTitleMessageAndOk(goods, string.Format(CultureInfo.InvariantCulture, message, goods));
        }
        return null;
    }

    /// <summary>Opens the shop of that kind, or the one for coins if the player can't afford its first offer.</summary>
    public static void CreateAndShowAndCheckCoin(ShopType type, CurrencyType currency, bool isMapLoad) => CreateAndShow(type, isMapLoad);

    private static string? ReasonOfLoss(ShopType type) => type switch
    {
        ShopType.OutOfMoves => "outOfMoves.dialog.title",
        ShopType.OutOfCells => "outOfFreeCells.dialog.title",
        ShopType.BombDetonation => "bombDetonation.dialog.title",
        _ => null,
    };

    private static string GoodsOf(ShopType type) => type switch
    {
        ShopType.Crystal or ShopType.CrystalForTutorial => "shop.crystal",
        ShopType.Lightning => "shop.saw",
        ShopType.John => "shop.john",
        ShopType.Life => "shop.lives",
        ShopType.BoosterLevelUp => "shop.boosterlevelup",
        ShopType.BoosterClonePiece => "shop.boosterclonepiece",
        _ => "shop.coins",
    };

    private sealed class State
    {
        public bool IsStarterPack { get; set; }
    }
}
