/*
 * Searches the balance document for faults and reports each at the XML element it belongs to.
 * Check looks first at what the XML alone shows: unknown elements, repeated keys and missing
 * words. Then it parses the document piece by piece, and only if every piece can be read does it
 * parse the whole and compare the values with their limits. The parameterless CanBeRead stands
 * apart from this path and tells whether the game's own balance data loads at all.
 */
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace TavinWendle;

/// <summary>Reads the balance document as the game does, and names what would go wrong later: a key twice, a free purchase, no words.</summary>
public sealed partial class GameDataCheck : IContentCheck
{
    private const int DaysOfGifts = 7;
    private const int LeastCoinPacks = 3;

    // Three copies of the wanted piece come with them.
    private const int LeastMovesToBuy = 3;

    // From "no complexity" to "hard".
    private const int Tiers = 4;

    /// <summary>Records, and the element that tells them apart within their list.</summary>
    private static readonly Dictionary<string, string> s_keys = new()
    {
        [nameof(ProductData)] = nameof(ProductData.Title),
        [nameof(PackData)] = nameof(PackData.Title),
        [nameof(PurchaseData)] = nameof(PurchaseData.Title),
        [nameof(PriceContainerData)] = nameof(PriceContainerData.Key),
        [nameof(ResourceDropProbabilityDef)] = nameof(ResourceDropProbabilityDef.Key),
        [nameof(PieceScoreData)] = nameof(PieceScoreData.Piece),
        [nameof(MatchBonusData)] = nameof(MatchBonusData.MatchCount),
        [nameof(SpecialBuildingData)] = nameof(SpecialBuildingData.Type),
        [nameof(BuildingElementDesc)] = nameof(BuildingElementDesc.BuildingElementType),
        [nameof(RandomPieceWeight)] = nameof(RandomPieceWeight.PieceType),
        [nameof(UpSellData)] = nameof(UpSellData.Uid),
        [nameof(SpecialEventData)] = nameof(SpecialEventData.Uid),
        [nameof(DailyBonusData)] = nameof(DailyBonusData.Day),
        [nameof(SharingDef)] = nameof(SharingDef.Uid),
        [nameof(AchievementDef)] = nameof(AchievementDef.Uid),
        [nameof(Price)] = nameof(Price.Currency),
    };

    public void Check(CheckedContent content)
    {
        // Content without a balance document is no fault here; there is just nothing to check.
        if (!content.Data.TryGetValue(nameof(GameData), out CheckedData? file))
        {
            return;
        }
        foreach ((XElement unknown, IReadOnlyCollection<string> known) in SerializeExtension.FindUnknown(typeof(GameData), file.Source))
        {
            content.Fault(unknown, $"nothing reads \"{unknown.Name}\" in {unknown.Parent!.Name}{Nearest.Hint(unknown.Name.LocalName, known)}", unknown.Name.LocalName);
        }
        // Every element is treated as a possible list, the root included, so that nested lists
        // such as the purchases within a product are checked as well.
        foreach (XElement list in file.Source.DescendantsAndSelf())
        {
            CheckKeys(content, list);
        }
        foreach (XElement words in file.Source.Descendants().Where(static element => element.Name.LocalName is "Title" or "MessageKey"))
        {
            if (!content.HasText(words.Value))
            {
                content.Fault(words, $"there are no words for \"{words.Value}\"");
            }
        }
        // The whole document would fail on the same piece again, and the exception would escape
        // from here, so the values are judged only after each piece has been read.
        if (CanBeRead(content, file.Source))
        {
            CheckValues(content, file.Source, GameData.Parse(file.Source.ToString()));
        }
    }

    /// <summary>Without the document nothing that is played can be judged, and everything would complain of the same fault.</summary>
    internal static bool CanBeRead()
    {
        try
        {
            // The exception gives the answer; the comparison only makes the getter load the data.
            // Load falls back to the built-in document when an update is damaged, so false means
            // that the built-in one failed too.
            return GameData.Instanse is not null;
        }
        catch (Exception error) when (error is FormatException or ArgumentException or OverflowException or System.Xml.XmlException)
        {
            return false;
        }
    }

    /// <summary>Reads each record by itself, so that all faults are found at once, each in its place.</summary>
    private static bool CanBeRead(CheckedContent content, XElement document)
    {
        bool isFine = true;
        foreach (XElement field in document.Elements())
        {
            // A field with children is split, so a list of three products is parsed as three
            // documents with one product each. A plain value such as LifesMaxCount has no children
            // and is tried as it is.
            foreach (XElement part in field.HasElements ? field.Elements() : [field])
            {
                try
                {
                    // An element that already has a parent is copied when it is put into a new
                    // one. The source stays whole, and part still marks the right place for a
                    // fault.
                    GameData.Parse(new XElement(document.Name, part == field ? field : new XElement(field.Name, part)).ToString());
                }
                catch (Exception error) when (error is FormatException or ArgumentException or OverflowException)
                {
                    isFine = false;
                    // Only a failed enumeration name matches; other messages are reported as they
                    // are further down.
                    if (UnknownName().Match(error.Message) is { Success: true } unknown)
                    {
                        string word = unknown.Groups[1].Value;
                        // The word itself is left out because it may be a valid currency standing
                        // where a piece is wanted, or the reverse. The hint would otherwise
                        // suggest the very same word.
                        string[] names = [.. Enum.GetNames<CurrencyType>().Concat(Enum.GetNames<PieceType>()).Where(name => name != word)];
                        // A name that ends with the word is preferred to one spelled alike, as
                        // when somebody left out the first part of a longer name. The comparison
                        // respects upper and lower case.
                        string? longer = Array.Find(names, name => name.EndsWith(word, StringComparison.Ordinal));
                        content.Fault(part, $"nothing is called \"{word}\" here{(longer is null ? Nearest.Hint(word, names) : $"; did you mean \"{longer}\"?")}", word);
                        continue;
                    }
                    content.Fault(part, error.Message);
                }
            }
        }
        return isFine;
    }

    private static void CheckKeys(CheckedContent content, XElement list)
    {
        // The set is new for each list, so the same key may stand in two different lists.
        HashSet<string> known = [];
        foreach (XElement record in list.Elements())
        {
            // Records that aren't in s_keys, or that lack their key element, are passed over. Add
            // returns false from the second appearance on, so the fault lies on the repetition and
            // not on the first record.
            if (s_keys.TryGetValue(record.Name.LocalName, out string? key) && record.Element(key) is { } element
                && !known.Add(element.Value))
            {
                content.Fault(element, $"{key} \"{element.Value}\" stands twice in {list.Name.LocalName}; only one of the two would count");
            }
        }
    }

    /// <summary>
    /// The parsed data supplies the values and the XML supplies the places. Both must come from the
    /// same document.
    /// </summary>
    private static void CheckValues(CheckedContent content, XElement where, GameData data)
    {
        foreach ((string name, int value, int least) in new[]
        {
            (nameof(GameData.LifesMaxCount), data.LifesMaxCount, 1),
            (nameof(GameData.LifesRestoreTime), data.LifesRestoreTime, 1),
            (nameof(GameData.InstantMovesCount), data.InstantMovesCount, LeastMovesToBuy),
        })
        {
            if (value < least)
            {
                // An element that was left out has no place of its own, so the root is marked
                // instead.
                content.Fault(where.Element(name) ?? where, $"{name} is {value}, it must be at least {least}");
            }
        }
        foreach ((string name, int count, int wanted) in new[]
        {
            (nameof(GameData.WinTier), data.WinTier.Count, Tiers),
            (nameof(GameData.InfiniteGameEnergyRewardForLevelComplexity), data.InfiniteGameEnergyRewardForLevelComplexity.Count, Tiers),
        })
        {
            if (count < wanted)
            {
                content.Fault(where.Element(name) ?? where, $"{name} has {count} values, it needs {wanted}");
            }
        }
        // Compares the raw text of each pair. From 5 to 3 is a fault, while 5 to 5 passes; a
        // missing AmountFrom counts as 0.
        foreach (XElement to in where.Descendants(nameof(ResourceDropProbability.AmountTo)).Where(static to => Number(to) < Number(to.Parent?.Element(nameof(ResourceDropProbability.AmountFrom)))))
        {
            content.Fault(to, $"AmountTo is {to.Value}, it must not be below AmountFrom");
        }
        foreach (XElement points in where.Descendants(nameof(AchievementDef.Points)).Where(static points => Number(points) < 1))
        {
            content.Fault(points, "a deed needs at least one point to be reached");
        }
        // An empty id is allowed and skipped. Only an id that is filled in must be among the
        // store's prices.
        foreach (XElement product in where.Descendants(nameof(PurchaseData.PurchaseId)).Where(static id => id.Value.Length > 0 && !StoreProducts.Prices.ContainsKey(id.Value)))
        {
            content.Fault(product, $"the store doesn't know \"{product.Value}\"{Nearest.Hint(product.Value, StoreProducts.Prices.Keys)}; its goods stand in StoreProducts");
        }
        // Packs are counted by their amount, so two packs of 100 coins count as one. Offers don't
        // help here, since GetPackProductByType looks only through Products.
        if (data.GetPackProductByType(CurrencyType.Coin).DistinctBy(pack => pack.Purchase.Amount).Count() < LeastCoinPacks)
        {
            content.Fault(where.Element(nameof(GameData.Products)) ?? where, $"the shop needs {LeastCoinPacks} different packs of coins");
        }
        if (data.DailyBonusDatas.Count < DaysOfGifts)
        {
            content.Fault(where.Element(nameof(GameData.DailyBonusDatas)) ?? where, $"the daily gift needs {DaysOfGifts} days");
        }
        foreach (PurchaseData pack in data.Products.Concat(data.Offers).SelectMany(product => product.Purchases).Where(pack => pack.Purchase.Amount <= 0))
        {
            content.Fault(where.Element(nameof(GameData.Products))!, $"\"{pack.Title}\" sells nothing");
        }
    }

    /// <summary>
    /// A missing, empty or non-integer element counts as 0, so the checks above can compare without
    /// failing. An empty Points element is thus reported as less than 1.
    /// </summary>
    private static int Number(XElement? element) => int.TryParse(element?.Value, out int number) ? number : 0;

    /// <summary>What the runtime says of a word that is no member of an enumeration.</summary>
    [GeneratedRegex("^Requested value '(.+)' was not found")]
    private static partial Regex UnknownName();
}
