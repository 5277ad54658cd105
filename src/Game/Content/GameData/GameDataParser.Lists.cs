/*
 * Fills numbers and prices into records that already exist in GameData, while an XmlReader moves
 * through one list. Each reader hands Walk a handler for the elements it meets and mostly a second
 * one for their ends. Local variables shared by both handlers remember the current record: a key
 * element sets them, the following values go there, and the end of the record clears them. A key
 * must therefore stand before its values in the document. Values under a key that matches no
 * record are skipped. Prices and Numbers hold this pattern for the simple lists, while products,
 * offers and events need their own.
 */
using System.Xml;

namespace TavinWendle;

/// <summary>One reader for each list. A key names the record that the next numbers belong to.</summary>
public static partial class GameDataParser
{
    /// <summary>
    /// The building type is compared as text, so an unknown name finds nothing and raises no error
    /// here.
    /// </summary>
    private static void SpecialBuildingDatasParser(GameData data, XmlReader reader) => Numbers<SpecialBuildingData, BuildingElementDesc>(reader,
        nameof(SpecialBuildingData.Type), type => data.SpecialBuildingDatas.Find(building => $"{building.Type}" == type)?.BuildingElements,
        nameof(BuildingElementDesc.BuildingElementType), part => $"{part.BuildingElementType}",
        new()
        {
            [nameof(BuildingElementDesc.CostValue)] = (part, number) => part.CostValue = number,
            [nameof(BuildingElementDesc.CoinValue)] = (part, number) => part.CoinValue = number,
        });

    /// <summary>
    /// For example, Key picks the drop of a piece, ResourceType picks one of its Variants, and a
    /// Probability of 40 then goes to that variant until another ResourceType follows.
    /// </summary>
    private static void ResourceDropsParser(GameData data, XmlReader reader) => Numbers<ResourceDropProbabilityDef, ResourceDropProbability>(reader,
        nameof(ResourceDropProbabilityDef.Key), piece => data.ResourceDrops.Find(drop => $"{drop.Key}" == piece)?.Variants,
        nameof(ResourceDropProbability.ResourceType), variant => $"{variant.ResourceType}",
        new()
        {
            [nameof(ResourceDropProbability.Probability)] = (variant, number) => variant.Probability = number,
            [nameof(ResourceDropProbability.AmountFrom)] = (variant, number) => variant.AmountFrom = number,
            [nameof(ResourceDropProbability.AmountTo)] = (variant, number) => variant.AmountTo = number,
        });

    private static void PieceScoresParser(GameData data, XmlReader reader)
    {
        PieceScoreData? score = null;
        Walk(reader, name =>
        {
            if (name == nameof(PieceScoreData.Piece))
            {
                // Unlike the text comparison in Numbers, this throws an ArgumentException for an
                // unknown name, which GameData.Load catches for an update and GameDataCheck
                // reports.
                PieceType piece = Enum.Parse<PieceType>(Text(reader));
                // None counts as no record, so a score that follows it is dropped.
                score = piece == PieceType.None ? null : data.PieceScores.Find(found => found.Piece == piece);
            }
            else if (name == nameof(PieceScoreData.Score))
            {
                // Without a record the right side isn't evaluated either, so the number isn't read
                // and the reader stays where it is.
                score?.Score = Int(reader);
            }
        },
        end => score = end == nameof(PieceScoreData) ? null : score);
    }

    /// <summary>
    /// The key is compared as a number, so "05" finds the bonus for 5. Text that is no number
    /// throws a FormatException as soon as there is a bonus to compare it with.
    /// </summary>
    private static void SuperMatchBonusesParser(GameData data, XmlReader reader) => Prices<MatchBonusData>(reader,
        nameof(MatchBonusData.MatchCount), count => data.SuperMatchBonuses.Find(bonus => bonus.MatchCount == XmlConvert.ToInt32(count))?.Rewards,
        nameof(MatchBonusData.Rewards));

    private static void QuestsPricesParser(GameData data, XmlReader reader) => Prices<PriceContainerData>(reader,
        nameof(PriceContainerData.Key), key => data.QuestsPrices.Find(container => container.Key == key)?.Prices,
        nameof(PriceContainerData.Prices));

    private static void PacksParser(GameData data, XmlReader reader) => Prices<PackData>(reader,
        nameof(PackData.Title), title => data.Packs.Find(pack => pack.Title == title)?.Purchases,
        nameof(PackData.Purchases));

    private static void DailyBonusParser(GameData data, XmlReader reader) => Prices<DailyBonusData>(reader,
        nameof(DailyBonusData.Day), day => data.DailyBonusDatas.Find(bonus => bonus.Day == XmlConvert.ToInt32(day))?.Rewards,
        nameof(DailyBonusData.Rewards));

    /// <summary>
    /// There is only one such record, so no key is needed and nothing has to be cleared at an end.
    /// </summary>
    private static void AdDataParser(GameData data, XmlReader reader) => Walk(reader, name =>
    {
        if (name == nameof(AdData.MaxCountInDay))
        {
            data.AdData.MaxCountInDay = Int(reader);
        }
        else if (name == nameof(AdData.Rewards))
        {
            PricesParser(data.AdData.Rewards, reader);
        }
    });

    private static void ProductsParser(GameData data, XmlReader reader)
    {
        // Title names both a product and a purchase. As long as this is null, the next Title is
        // the product's; afterwards each Title is a purchase's. The product's own Title must
        // therefore come before its purchases.
        List<PurchaseData>? purchases = null;
        PurchaseData? purchase = null;
        Walk(reader, name =>
        {
            if (name != nameof(ProductData.Title))
            {
                PurchasePrices(purchase, name, reader);
                return;
            }
            string title = Text(reader);
            if (purchases is null)
            {
                // An unknown product gives an empty list and not null, so the titles of its
                // purchases aren't mistaken for a product's.
                purchases = [.. data.Products.Where(product => product.Title == title).SelectMany(product => product.Purchases)];
            }
            else
            {
                purchase = purchases.Find(found => found.Title == title);
            }
        },
        end => (purchases, purchase) = end == nameof(ProductData) ? (null, null) : (purchases, purchase));
    }

    /// <summary>All numbers go to the first offer, since no other one is ever shown.</summary>
    private static void OffersParser(GameData data, XmlReader reader)
    {
        // Tells the two kinds of Title apart: one outside a PurchaseData belongs to the offer and
        // has no effect.
        bool isInPurchase = false;
        PurchaseData? purchase = null;
        Walk(reader, name =>
        {
            if (name == nameof(ProductData.Title) && isInPurchase)
            {
                string title = Text(reader);
                // A purchase of a later offer is also looked up in the first one. If its title
                // isn't there, the result is null and its prices are skipped.
                purchase = data.Offers[0].Purchases.Find(found => found.Title == title);
                return;
            }
            // Once set, this stays true for all elements inside the purchase, until the end
            // handler resets it.
            isInPurchase |= name == nameof(PurchaseData);
            PurchasePrices(purchase, name, reader);
        },
        end => (isInPurchase, purchase) = end == nameof(PurchaseData) ? (false, null) : (isInPurchase, purchase));
    }

    private static void SpecialEventParser(GameData data, XmlReader reader)
    {
        SpecialEventData? happening = null;
        SpecialEventStageMapData? stage = null;
        // Rewards occurs both in an event and in the sublevels of its stages. This variable points
        // to the list that the next Rewards element fills, or is null when none may be filled.
        List<Price>? rewards = null;
        Walk(reader, name =>
        {
            switch (name)
            {
                case nameof(SpecialEventData.Uid):
                    string uid = Text(reader);
                    happening = data.SpecialEvents.Find(found => found.Uid == uid);
                    rewards = happening?.Rewards;
                    break;
                case nameof(SpecialEventStageMapData.Stage):
                    int number = Int(reader);
                    stage = happening?.StagesData.Find(found => found.Stage == number);
                    // Between a stage and its first SubLevel no list is current; otherwise rewards
                    // there would land in the event's own list.
                    rewards = null;
                    break;
                case nameof(SpecialEventStageRewardsData.SubLevel):
                    int subLevel = Int(reader);
                    rewards = stage?.StageRewards.Find(found => found.SubLevel == subLevel)?.Rewards;
                    break;
                // Without a current list the element is passed over.
                case nameof(SpecialEventData.Rewards) when rewards is not null:
                    PricesParser(rewards, reader);
                    break;
            }
        },
        end =>
        {
            switch (end)
            {
                case nameof(SpecialEventStageRewardsData):
                    // The next sublevel must name itself before it can take rewards.
                    rewards = null;
                    break;
                case nameof(SpecialEventData.StagesData):
                    // After the stages the event's own list is current again, so its Rewards may
                    // stand before or after StagesData.
                    rewards = happening?.Rewards;
                    break;
                case nameof(SpecialEventData):
                    (happening, stage, rewards) = (null, null, null);
                    break;
            }
        });
    }

    /// <summary>Prices in records that have one key.</summary>
    private static void Prices<TRecord>(XmlReader reader, string key, Func<string, List<Price>?> find, string list)
    {
        // Set by the key and cleared at the element named like TRecord. The class name must
        // therefore equal the element name in the document.
        List<Price>? prices = null;
        Walk(reader, name =>
        {
            if (name == key)
            {
                prices = find(Text(reader));
            }
            else if (name == list && prices is not null)
            {
                PricesParser(prices, reader);
            }
        },
        end => prices = end == typeof(TRecord).Name ? null : prices);
    }

    /// <summary>Numbers in items with a key, inside records with another key.</summary>
    private static void Numbers<TRecord, TItem>(
        XmlReader reader, string recordKey, Func<string, List<TItem>?> find, string itemKey, Func<TItem, string> keyOf,
        Dictionary<string, Action<TItem, int>> numbers) where TItem : class
    {
        // Two levels are remembered: the items of the current record, and the item that takes the
        // numbers. TItem is a class so that a setter changes the very object in the list and null
        // can mean that none was found.
        List<TItem>? items = null;
        TItem? item = null;
        Walk(reader, name =>
        {
            if (name == recordKey)
            {
                items = find(Text(reader).Trim());
            }
            else if (name == itemKey)
            {
                string key = Text(reader).Trim();
                // An unknown key sets null and doesn't keep the former item, so its numbers can't
                // overwrite those of the item before.
                item = items?.Find(found => keyOf(found) == key);
            }
            else if (item is not null && numbers.TryGetValue(name, out Action<TItem, int>? set))
            {
                set(item, Int(reader));
            }
        },
        end => (items, item) = end == typeof(TRecord).Name ? (null, null) : (items, item));
    }

    /// <summary>
    /// Shared by ProductsParser and OffersParser, which pass on every element name they don't
    /// handle; names other than these two do nothing.
    /// </summary>
    private static void PurchasePrices(PurchaseData? purchase, string name, XmlReader reader)
    {
        if (name == nameof(PurchaseData.Price))
        {
            // The parser receives the present price and its result replaces it. With no purchase
            // the parser isn't called at all.
            purchase?.Price = PriceParser(purchase.Price, reader);
        }
        else if (name == nameof(PurchaseData.Purchase))
        {
            purchase?.Purchase = PriceParser(purchase.Purchase, reader);
        }
    }
}
