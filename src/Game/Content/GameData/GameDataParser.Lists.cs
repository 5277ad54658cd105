using System.Xml;

namespace TavinWendle;

/// <summary>One reader for each list: it remembers the record that the last key named.</summary>
public static partial class GameDataParser
{
    private static void SpecialBuildingDatasParser(GameData data, XmlReader reader)
    {
        List<BuildingElementDesc>? elements = null;
        BuildingElementDesc? element = null;
        Walk(reader, name =>
        {
            switch (name)
            {
                case nameof(SpecialBuildingData.Type):
                    SpecialBuildingType type = Member<SpecialBuildingType>(reader);
                    elements = data.SpecialBuildingDatas.Find(building => building.Type == type)?.BuildingElements;
                    break;
                case nameof(BuildingElementDesc.BuildingElementType) when elements is not null:
                    BuildingElementEnum part = Member<BuildingElementEnum>(reader);
                    element = elements.Find(desc => desc.BuildingElementType == part);
                    break;
                case nameof(BuildingElementDesc.CostValue) when element is not null:
                    element.CostValue = Int(reader);
                    break;
                case nameof(BuildingElementDesc.CoinValue) when element is not null:
                    element.CoinValue = Int(reader);
                    break;
            }
        },
        end =>
        {
            if (end == nameof(SpecialBuildingData))
            {
                elements = null;
                element = null;
            }
        });
    }

    private static void PieceScoresParser(GameData data, XmlReader reader)
    {
        PieceType piece = PieceType.None;
        Walk(reader, name =>
        {
            if (name == nameof(PieceScoreData.Piece))
            {
                piece = Member<PieceType>(reader);
            }
            else if (name == nameof(PieceScoreData.Score) && piece != PieceType.None)
            {
                int score = Int(reader);
                data.PieceScores.Find(found => found.Piece == piece)?.Score = score;
                piece = PieceType.None;
            }
        });
    }

    private static void ResourceDropsParser(GameData data, XmlReader reader)
    {
        List<ResourceDropProbability>? variants = null;
        ResourceDropProbability? variant = null;
        Walk(reader, name =>
        {
            switch (name)
            {
                case nameof(ResourceDropProbabilityDef.Key):
                    PieceType piece = Member<PieceType>(reader);
                    variants = data.ResourceDrops.Find(drop => drop.Key == piece)?.Variants;
                    break;
                case nameof(ResourceDropProbability.ResourceType) when variants is not null:
                    CurrencyType resource = Member<CurrencyType>(reader);
                    variant = variants.Find(found => found.ResourceType == resource);
                    break;
                case nameof(ResourceDropProbability.Probability) when variant is not null:
                    variant.Probability = Int(reader);
                    break;
                case nameof(ResourceDropProbability.AmountFrom) when variant is not null:
                    variant.AmountFrom = Int(reader);
                    break;
                case nameof(ResourceDropProbability.AmountTo) when variant is not null:
                    variant.AmountTo = Int(reader);
                    break;
            }
        },
        end =>
        {
            if (end == nameof(ResourceDropProbabilityDef))
            {
                variants = null;
                variant = null;
            }
        });
    }

    private static void SuperMatchBonusesParser(GameData data, XmlReader reader)
    {
        int count = 0;
        Walk(reader, name =>
        {
            if (name == nameof(MatchBonusData.MatchCount))
            {
                count = Int(reader);
            }
            else if (name == nameof(MatchBonusData.Rewards) && data.SuperMatchBonuses.Find(bonus => bonus.MatchCount == count) is { } bonus)
            {
                PricesParser(bonus.Rewards, reader);
                count = 0;
            }
        });
    }

    private static void QuestsPricesParser(GameData data, XmlReader reader)
    {
        string key = "";
        Walk(reader, name =>
        {
            if (name == nameof(PriceContainerData.Key))
            {
                key = Text(reader);
            }
            else if (name == nameof(PriceContainerData.Prices) && data.QuestsPrices.Find(found => found.Key == key) is { } container)
            {
                PricesParser(container.Prices, reader);
                key = "";
            }
        });
    }

    private static void ProductsParser(GameData data, XmlReader reader)
    {
        bool isInProduct = false;
        List<PurchaseData>? purchases = null;
        PurchaseData? purchase = null;
        Walk(reader, name =>
        {
            if (name == nameof(ProductData))
            {
                isInProduct = true;
            }
            else if (name == nameof(ProductData.Title) && isInProduct)
            {
                string title = Text(reader);
                if (purchases is null)
                {
                    purchases = [.. data.Products.Where(product => product.Title == title).SelectMany(product => product.Purchases)];
                }
                else
                {
                    purchase = purchases.Find(found => found.Title == title);
                }
            }
            else if (purchase is not null)
            {
                PurchasePrices(purchase, name, reader);
            }
        },
        end =>
        {
            if (end == nameof(ProductData))
            {
                isInProduct = false;
                purchases = null;
                purchase = null;
            }
        });
    }

    private static void PacksParser(GameData data, XmlReader reader)
    {
        PackData? pack = null;
        Walk(reader, name =>
        {
            if (name == nameof(PackData.Title))
            {
                string title = Text(reader);
                pack = data.Packs.Find(found => found.Title == title);
            }
            else if (name == nameof(PackData.Purchases) && pack is not null)
            {
                PricesParser(pack.Purchases, reader);
            }
        },
        end => pack = end == nameof(PackData) ? null : pack);
    }

    private static void OffersParser(GameData data, XmlReader reader)
    {
        bool isInPurchase = false;
        PurchaseData? purchase = null;
        Walk(reader, name =>
        {
            if (name == nameof(PurchaseData))
            {
                isInPurchase = true;
            }
            else if (name == nameof(PurchaseData.Title) && isInPurchase)
            {
                string title = Text(reader);
                purchase = data.Offers[0].Purchases.Find(found => found.Title == title);
            }
            else if (purchase is not null)
            {
                PurchasePrices(purchase, name, reader);
            }
        },
        end =>
        {
            if (end == nameof(PurchaseData))
            {
                isInPurchase = false;
                purchase = null;
            }
        });
    }

    private static void SpecialEventParser(GameData data, XmlReader reader)
    {
        SpecialEventData? happening = null;
        SpecialEventStageMapData? stage = null;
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
                case nameof(SpecialEventStageMapData.Stage) when happening is not null:
                    int number = Int(reader);
                    stage = happening.StagesData.Find(found => found.Stage == number);
                    rewards = null;
                    break;
                case nameof(SpecialEventStageRewardsData.SubLevel) when stage is not null:
                    int subLevel = Int(reader);
                    rewards = stage.StageRewards.Find(found => found.SubLevel == subLevel)?.Rewards;
                    break;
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
                    rewards = null;
                    break;
                case nameof(SpecialEventStageMapData.StageRewards):
                    stage = null;
                    break;
                case nameof(SpecialEventData.StagesData):
                    rewards = happening?.Rewards;
                    break;
                case nameof(SpecialEventData):
                    happening = null;
                    stage = null;
                    rewards = null;
                    break;
            }
        });
    }

    private static void DailyBonusParser(GameData data, XmlReader reader)
    {
        List<Price>? rewards = null;
        Walk(reader, name =>
        {
            if (name == nameof(DailyBonusData.Day))
            {
                int day = Int(reader);
                rewards = data.DailyBonusDatas.Find(found => found.Day == day)?.Rewards;
            }
            else if (name == nameof(DailyBonusData.Rewards) && rewards is not null)
            {
                PricesParser(rewards, reader);
            }
        },
        end => rewards = end == nameof(DailyBonusData) ? null : rewards);
    }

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

    private static void PurchasePrices(PurchaseData purchase, string name, XmlReader reader)
    {
        if (name == nameof(PurchaseData.Price))
        {
            purchase.Price = PriceParser(purchase.Price, reader);
        }
        else if (name == nameof(PurchaseData.Purchase))
        {
            purchase.Purchase = PriceParser(purchase.Purchase, reader);
        }
    }
}
