using System.Xml;

namespace TavinWendle;

/// <summary>
/// The second reader of the balance document. It walks over the text once more and gives the numbers to the records
/// that the first reader has made. Of two records with one key the first gets the numbers of the last.
/// </summary>
public static partial class GameDataParser
{
    private static readonly Dictionary<string, Action<GameData, XmlReader>> s_elements = new()
    {
        [nameof(GameData.InstantMovesCount)] = (data, reader) => data.InstantMovesCount = Int(reader),
        [nameof(GameData.InstantMovesPrice)] = (data, reader) => data.InstantMovesPrice = Int(reader),
        [nameof(GameData.InstantSherifMovesPrice)] = (data, reader) => data.InstantSherifMovesPrice = Int(reader),
        [nameof(GameData.InstantBombPrice)] = (data, reader) => data.InstantBombPrice = Int(reader),
        [nameof(GameData.MerryBandPointCount)] = (data, reader) => data.MerryBandPointCount = Int(reader),
        [nameof(GameData.MerryBandPointPrice)] = (data, reader) => data.MerryBandPointPrice = Int(reader),
        [nameof(GameData.MerryBandPointsStart)] = (data, reader) => data.MerryBandPointsStart = Int(reader),
        [nameof(GameData.MerryBandPointGift)] = (data, reader) => data.MerryBandPointGift = Int(reader),
        [nameof(GameData.LoginBonus)] = (data, reader) => data.LoginBonus = Int(reader),
        [nameof(GameData.ShareBonus)] = (data, reader) => data.ShareBonus = Int(reader),
        [nameof(GameData.FreeEventEnergy)] = (data, reader) => data.FreeEventEnergy = Int(reader),
        [nameof(GameData.LifesMaxCount)] = (data, reader) => data.LifesMaxCount = Int(reader),
        [nameof(GameData.LifesStartCount)] = (data, reader) => data.LifesStartCount = Int(reader),
        [nameof(GameData.LifesStartInfiniteTime)] = (data, reader) => data.LifesStartInfiniteTime = Int(reader),
        [nameof(GameData.LifesRestoreTime)] = (data, reader) => data.LifesRestoreTime = Int(reader),
        [nameof(GameData.InfiniteGameEnergyMaxCount)] = (data, reader) => data.InfiniteGameEnergyMaxCount = Int(reader),
        [nameof(GameData.InfiniteGameRemoveCount)] = (data, reader) => data.InfiniteGameRemoveCount = Int(reader),
        [nameof(GameData.InfiniteGameRemovePrice)] = (data, reader) => data.InfiniteGameRemovePrice = Int(reader),
        [nameof(GameData.SpecialEventRounds)] = (data, reader) => data.SpecialEventRounds = Int(reader),
        [nameof(GameData.InfiniteGameEnergyDailyBonus)] = (data, reader) => data.InfiniteGameEnergyDailyBonus = Int(reader),
        [nameof(GameData.ComboMatchBonus)] = (data, reader) => data.ComboMatchBonus = Float(reader),
        [nameof(GameData.PhantomCrystalSalePercent)] = (data, reader) => data.PhantomCrystalSalePercent = Float(reader),
        [nameof(GameData.UpSellSalePercent)] = (data, reader) => data.UpSellSalePercent = Float(reader),
        [nameof(GameData.WinTier)] = (data, reader) => data.WinTier = Ints(reader),
        [nameof(GameData.InfiniteGameEnergyRewardForLevelComplexity)] =
            (data, reader) => data.InfiniteGameEnergyRewardForLevelComplexity = Ints(reader),
        [nameof(GameData.SpecialBuildingDatas)] = SpecialBuildingDatasParser,
        [nameof(GameData.PieceScores)] = PieceScoresParser,
        [nameof(GameData.ResourceDrops)] = ResourceDropsParser,
        [nameof(GameData.SuperMatchBonuses)] = SuperMatchBonusesParser,
        [nameof(GameData.QuestsPrices)] = QuestsPricesParser,
        [nameof(GameData.Products)] = ProductsParser,
        [nameof(GameData.Packs)] = PacksParser,
        [nameof(GameData.Offers)] = OffersParser,
        [nameof(GameData.SpecialEvents)] = SpecialEventParser,
        [nameof(GameData.DailyBonusDatas)] = DailyBonusParser,
        [nameof(GameData.AdData)] = AdDataParser,
    };

    public static GameData ReadMetaFile(string text, GameData data)
    {
        using XmlReader reader = XmlReader.Create(new StringReader(text));
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.Element && reader.Depth <= 1
                && s_elements.TryGetValue(reader.Name, out Action<GameData, XmlReader>? read))
            {
                read(data, reader);
            }
        }
        return data;
    }

    /// <summary>Visits the elements below the present one and stops on its end.</summary>
    private static void Walk(XmlReader reader, Action<string> onStart, Action<string>? onEnd = null)
    {
        string exitName = reader.Name;
        if (reader.IsEmptyElement)
        {
            return;
        }
        while (reader.Read())
        {
            if (reader.NodeType == XmlNodeType.Element)
            {
                onStart(reader.Name);
            }
            else if (reader.NodeType == XmlNodeType.EndElement)
            {
                if (reader.Name == exitName)
                {
                    return;
                }
                onEnd?.Invoke(reader.Name);
            }
        }
    }

    /// <summary>The text of the present element. The reader stays on its end, so that no neighbour is skipped.</summary>
    private static string Text(XmlReader reader)
    {
        string text = "";
        if (!reader.IsEmptyElement)
        {
            while (reader.Read() && reader.NodeType != XmlNodeType.EndElement)
            {
                text += reader.NodeType == XmlNodeType.Comment ? "" : reader.Value;
            }
        }
        return text;
    }

    private static int Int(XmlReader reader) => XmlConvert.ToInt32(Text(reader));

    private static float Float(XmlReader reader) => XmlConvert.ToSingle(Text(reader));

    private static List<int> Ints(XmlReader reader)
    {
        List<int> numbers = [];
        Walk(reader, _ => numbers.Add(Int(reader)));
        return numbers;
    }

    /// <summary>Gives each currency of the list its amount.</summary>
    private static void PricesParser(List<Price> prices, XmlReader reader)
    {
        CurrencyType currency = CurrencyType.Unknown;
        Walk(reader, name =>
        {
            if (name == nameof(Price.Currency))
            {
                currency = Enum.Parse<CurrencyType>(Text(reader));
            }
            else if (name == nameof(Price.Amount) && currency != CurrencyType.Unknown)
            {
                int amount = Int(reader);
                int place = prices.FindIndex(price => price.Currency == currency);
                if (place >= 0)
                {
                    prices[place] = new Price(currency, amount);
                }
                currency = CurrencyType.Unknown;
            }
        });
    }

    private static Price PriceParser(Price price, XmlReader reader)
    {
        List<Price> one = [price];
        PricesParser(one, reader);
        return one[0];
    }
}
