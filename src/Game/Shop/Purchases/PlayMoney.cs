using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>The player's purse of play money: as full every morning as on the first day, however much was left.</summary>
public static class PlayMoney
{
    /// <summary>Buys the three smallest packs of coins or one of middle size.</summary>
    public const int EachDay = 7;

    private static Container Progress => UserManager.Instance;

    private static DateTime Today => TimeController.Instance.LocalNow.Date;

    public static int Left => Progress.IsValueExists(UMFields.PLAY_MONEY_DAY) && Progress.GetValue(UMFields.PLAY_MONEY_DAY) == Today
        ? Progress.GetValue(UMFields.PLAY_MONEY_LEFT)
        : EachDay;

    /// <summary>In whole notes, as every price of the store is written.</summary>
    public static int PriceOf(string productId) =>
        StoreProducts.Prices.TryGetValue(productId, out string? price) ? (int)decimal.Round(decimal.Parse(price, CultureInfo.InvariantCulture)) : 0;

    public static bool ReachesFor(string productId) => PriceOf(productId) <= Left;

    public static void Pay(string productId)
    {
        int left = Left - PriceOf(productId);
        UserManager.SaveTogether(() =>
        {
            Progress.SetValue(UMFields.PLAY_MONEY_DAY, Today);
            Progress.SetValue(UMFields.PLAY_MONEY_LEFT, left);
        });
    }

    /// <summary>A picture of a note tells that nobody takes it for real.</summary>
    public static string Written(int notes) => string.Create(CultureInfo.InvariantCulture, $"<sprite name=iconPlayMoney> {notes}");
}
