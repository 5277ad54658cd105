using System.Xml.Linq;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Writes the table of houses in the form that the game reads, one file a map. Each house first waits for its player, then
/// costs stones twice, and the last state gives something.
/// </summary>
internal static class HousesForm
{
    private const float SecondsUntilAwake = 1;

    public static IEnumerable<CheckedData> Convert(XElement houses, string folder, Action<ContentFault> report)
    {
        foreach (XElement map in houses.Elements("map"))
        {
            Config.Container table = new();
            foreach (XElement house in map.Elements("house"))
            {
                try
                {
                    Write(table, house);
                }
                catch (Exception error) when (error is FormatException or ArgumentNullException or ArgumentException)
                {
                    report(new ContentFault(ContentFile.PlaceOf(house), error.Message));
                }
            }
            yield return new CheckedData($"Buildings_{map.Attribute("name")?.Value}", folder, map, table.Serialize("config"));
        }
    }

    private static void Write(Config.Container table, XElement house)
    {
        string Word(string name) => house.Attribute(name)?.Value ?? throw new FormatException($"a house needs \"{name}\"");
        string key = $"Buildings/Building_{Word("guid")}";
        int[] stones = [.. Word("stones").Split(' ').Select(int.Parse)];
        if (stones is not [> 0, > 0])
        {
            throw new FormatException("a house costs stones twice, at least one each time");
        }
        Price gift = Price.Parse(Word("gives"));
        table.SetValue($"{key}/UnlockLevel", Word("after"));
        WriteState(table, $"{key}/State_0", new Price(CurrencyType.Unknown, 0), default);
        table.SetValue($"{key}/State_0/IsAutoUpgradeState", true);
        table.SetValue($"{key}/State_0/UpgradeDelay", SecondsUntilAwake);
        WriteState(table, $"{key}/State_1", new Price(CurrencyType.SpecialStone, stones[0]), default);
        WriteState(table, $"{key}/State_2", new Price(CurrencyType.SpecialStone, stones[1]), default);
        WriteState(table, $"{key}/State_3", new Price(CurrencyType.Unknown, 0), gift);
    }

    private static void WriteState(Config.Container table, string key, Price cost, Price gift)
    {
        bool isCoin = gift.Currency is CurrencyType.Coin or CurrencyType.Unknown;
        table.SetValue($"{key}/CurrencyType", $"{cost.Currency}");
        table.SetValue($"{key}/CurrencyAmount", cost.Amount);
        table.SetValue($"{key}/StateType", nameof(Config.BuildingState.StateBuildingType.Build));
        table.SetValue($"{key}/BonusType", $"{(isCoin ? CurrencyType.Coin : gift.Currency)}");
        table.SetValue($"{key}/{(isCoin ? "CoinValueLevelUp" : "BonusAmount")}", gift.Amount);
    }
}
