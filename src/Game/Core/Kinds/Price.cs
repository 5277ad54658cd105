using System.Globalization;

namespace TavinWendle;

/// <summary>So much of a currency: the unit of all costs and rewards.</summary>
public readonly record struct Price(CurrencyType Currency, int Amount)
{
    /// <summary>Reads "Wood:2".</summary>
    public static Price Parse(string text) =>
        text.Split(':') is [var currency, var amount]
        && EnumUtils.TryParse(currency, out CurrencyType type) && int.TryParse(amount, NumberStyles.None, CultureInfo.InvariantCulture, out int number)
            ? new Price(type, number)
            : throw new FormatException($"\"{text}\" is no price; write \"Wood:2\"");

    /// <summary>One for each currency: a level can pay coins in two parts.</summary>
    public static List<Price> Sum(IEnumerable<Price> prices) =>
        [.. prices.GroupBy(static price => price.Currency, static (currency, same) => new Price(currency, same.Sum(static price => price.Amount)))];

    public string Print() => $"{Currency}: {Amount}";

    public override string ToString() => Print();
}
