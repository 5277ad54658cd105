using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Opens a shop that comes during play, on its board: "Shop:OutOfMoves@12", or that of the event: "Shop:OutOfMoves@event".</summary>
internal static partial class ShopShortcut
{
    private const float SecondsBeforeShop = 5;
    private const string Event = "event";
    private const string BoardOfEvent = "20";

    /// <summary>False if the name is not that of a shop.</summary>
    public static bool Open(string name, HeadlessGame game)
    {
        Match match = Name().Match(name);
        if (!match.Success || !Enum.TryParse(match.Groups["type"].Value, out ShopType type))
        {
            return false;
        }
        string level = match.Groups["level"].Value;
        LevelShortcut.Open(level == Event ? BoardOfEvent : level, 1);
        game.Seconds(SecondsBeforeShop);
        if (level == Event)
        {
            EventShortcut.Begin(0);
            LevelsController.ChangeLevelsEngine(typeof(InfiniteLevelsControllerEngine), isInitRewards: false, isInitSpecialEventRewards: false);
        }
        DialogShop.CreateAndShow(type, customOffer: OfferOf(type), customTitle: TitleOf(type), inititalDialogParams: "inapp");
        return true;
    }

    private static List<PurchaseData>? OfferOf(ShopType type) => type switch
    {
        ShopType.GameBoardUpSell => UpSellViewInapp.GetUpSellPack([CurrencyType.VazaCrystal, CurrencyType.VazaSaw]),
        ShopType.Fantom => GameData.Instanse.GetPackProductByType(CurrencyType.VazaCrystal),
        _ => null,
    };

    private static string? TitleOf(ShopType type) => type switch
    {
        ShopType.GameBoardUpSell => "dialog.shop.gameboard.upsell.title",
        ShopType.Fantom => "dialog.shop.fantom.title",
        _ => null,
    };

    [GeneratedRegex(@"^Shop:(?<type>\w+)@(?<level>[\w-]+)$")]
    private static partial Regex Name();
}
