namespace TavinWendle;

/// <summary>What the rest of the game asks of the balance values.</summary>
public sealed partial class GameData
{
    /// <summary>The parts of a monument.</summary>
    public List<BuildingElementDesc> GetSpecialBuildingDataByType(SpecialBuildingType type) =>
        SpecialBuildingDatas.Find(building => building.Type == type)?.BuildingElements ?? [];

    public UpSellData? GetUpSellByUid(string uid) => UpSells.Find(upSell => upSell.Uid == uid);

    /// <summary>All offers of a currency, the smallest first.</summary>
    public List<PurchaseData> GetPackProductByType(CurrencyType type) =>
        [.. Products.SelectMany(product => product.Purchases).Where(offer => offer.Purchase.Currency == type).OrderBy(offer => offer.Purchase.Amount)];

    public PurchaseData? GetFirstPack(CurrencyType type) => GetPackProductByType(type).FirstOrDefault();

    /// <summary>One piece of a currency, if need be at its share of the price of the smallest offer.</summary>
    public PurchaseData? GetSinglePack(CurrencyType type)
    {
        List<PurchaseData> offers = GetPackProductByType(type);
        PurchaseData? single = (offers.Find(offer => offer.Purchase.Amount == 1) ?? offers.FirstOrDefault())?.Copy();
        if (single is not null && single.Purchase.Amount != 1)
        {
            single.Price = single.Price with { Amount = (int)((float)single.Price.Amount / single.Purchase.Amount) };
            single.Purchase = single.Purchase with { Amount = 1 };
        }
        return single;
    }

    /// <summary>The product that sells a currency.</summary>
    public ProductData? ProductByType(CurrencyType type) =>
        Products.Find(product => product.Purchases.Count > 0 && product.Purchases[0].Purchase.Currency == type);
}
