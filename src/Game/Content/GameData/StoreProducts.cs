namespace TavinWendle;

/// <summary>What this game sells for money: the names that the store knows, and the prices that it asks.</summary>
public static class StoreProducts
{
    public const string Package = "com.tavinwendle.tales";
    public const string StarterPack = $"{Package}.starterpack1";

    public static IReadOnlyDictionary<string, string> Prices { get; } = new Dictionary<string, string>
    {
        [$"{Package}.coins2tier"] = "0.99",
        [$"{Package}.coins5tier"] = "1.99",
        [$"{Package}.coins10tier"] = "3.99",
        [$"{Package}.coins20tier"] = "6.99",
        [$"{Package}.coins40tier"] = "9.99",
        [$"{Package}.coins60tier"] = "14.99",
        [StarterPack] = "1.99",
    };
}
