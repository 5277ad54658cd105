namespace TavinWendle;

/// <summary>Lists of prices as they are kept in the progress: [{'Currency':1,'Amount':{'_v':25}}].</summary>
public static class ListPriceJsonHelper
{
    public static string Serialize(IReadOnlyCollection<Price>? prices) => prices is null or { Count: 0 } ? "" : Json.WriteWithSingleQuotes(prices);

    public static List<Price>? Deserialize(string? text) => string.IsNullOrEmpty(text) ? null : Json.ReadWithSingleQuotes<List<Price>>(text);
}
