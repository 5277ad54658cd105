using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>The player's purse of play money. Every day puts some in, so whoever saves can buy the largest pack.</summary>
public static class PlayMoney
{
    /// <summary>Buys the three smallest packs of coins or one of middle size.</summary>
    public const int EachDay = 7;

    /// <summary>More doesn't go in. It buys whatever there is.</summary>
    public const int Most = 3 * EachDay;

    private static Container Progress => UserManager.Instance;

    private static DateTime Today => TimeController.Instance.LocalNow.Date;

    /// <summary>Days are counted from the first wish: before it, the purse holds what one day brings.</summary>
    public static int Left
    {
        get
        {
            if (!Progress.IsValueExists(UMFields.PLAY_MONEY_DAY))
            {
                return EachDay;
            }
            int days = Math.Clamp((Today - Progress.GetValue(UMFields.PLAY_MONEY_DAY)).Days, 0, Most / EachDay);
            return Math.Min(Progress.GetValue(UMFields.PLAY_MONEY_LEFT) + (days * EachDay), Most);
        }
    }

    /// <summary>In whole notes, as every price of the store is written.</summary>
    public static int PriceOf(string productId) =>
        StoreProducts.Prices.TryGetValue(productId, out string? price) ? (int)decimal.Round(decimal.Parse(price, CultureInfo.InvariantCulture)) : 0;

    public static bool ReachesFor(string productId) => PriceOf(productId) <= Left;

    public static void Pay(string productId) => Keep(Left - PriceOf(productId));

    /// <summary>The player has wished for more than he has. What he doesn't spend now is added to what the next days bring.</summary>
    public static void Save() => Keep(Left);

    /// <summary>A picture of a note tells that nobody takes it for real.</summary>
    public static string Written(int notes) => string.Create(CultureInfo.InvariantCulture, $"<sprite name=iconPlayMoney> {notes}");

    private static void Keep(int left) => UserManager.SaveTogether(() =>
    {
        Progress.SetValue(UMFields.PLAY_MONEY_DAY, Today);
        Progress.SetValue(UMFields.PLAY_MONEY_LEFT, left);
    });
}

/// <summary>Says that the shop takes no other money, and how much of it the player has.</summary>
[Needs(typeof(Text))]
public sealed class PlayMoneySign : Component
{
    protected override void OnCreated() =>
        GetComponent<Text>()!.Value = Translate("shop.playMoney").Replace("{0}", PlayMoney.Written(PlayMoney.Left), StringComparison.Ordinal);
}
