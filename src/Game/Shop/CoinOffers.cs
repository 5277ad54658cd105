namespace TavinWendle;

public static class CoinOffers
{
    /// <summary>Two offers for a player who lacks so many coins: the smallest that suffices, and a larger one.</summary>
    public static List<PurchaseData> GetNeededCoinsProduct(this GameData goods, int coins)
    {
        List<PurchaseData> offers = goods.GetPackProductByType(CurrencyType.Coin);
        if (offers.Count == 0)
        {
            return [];
        }
        int last = offers.Count - 1;
        int enough = Math.Min(offers.FindLastIndex(offer => offer.Purchase.Amount < coins) + 1, last);
        int larger = enough <= 1 ? Math.Min(2, last) : last;
        AnalyticsEvents.OfferDada =
        [
            new(enough + 1, offers[enough].Purchase.Amount),
            new(larger + 1, offers[larger].Purchase.Amount),
        ];
        return [offers[enough], offers[larger]];
    }
}
