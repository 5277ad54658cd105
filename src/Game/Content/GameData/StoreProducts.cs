namespace TavinWendle;

/// <summary>What this game sells for money, by the names that the store knows.</summary>
public static class StoreProducts
{
    public const string Package = "com.tavinwendle.tales";
    public const string StarterPack = $"{Package}.starterpack1";

    public static IReadOnlyList<string> Ids { get; } =
    [
        $"{Package}.coins2tier", $"{Package}.coins5tier", $"{Package}.coins10tier",
        $"{Package}.coins20tier", $"{Package}.coins40tier", $"{Package}.coins60tier", StarterPack,
    ];
}
