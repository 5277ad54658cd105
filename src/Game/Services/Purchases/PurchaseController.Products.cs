/*
 * Builds the tables of product ids and tiers. An id is a package joined to a suffix, or a key of
 * StoreProducts.Prices, and it gets its tier by its place in the list. The list in use is
 * productids, and its indexes serve as the address of a product throughout the controller.
 */
namespace TavinWendle;

// The tables of the stores. This game sells by the first one.
public sealed partial class PurchaseController
{
    public const string Package = StoreProducts.Package;
    public const string StarterPackId = StoreProducts.StarterPack;

    private const string PackageIos = "com.tavinwendle.tales.ios";
    private const string PackageAmazon = "com.tavinwendle.tales.amazon";
    private const string PackageStudio = "com.tavinwendle.studio";

    /// <summary>
    /// Goes with s_suffixes place by place, so tier5 gets "2". Both must stand above the lists, as
    /// static fields are filled from top to bottom.
    /// </summary>
    private static readonly string[] s_tiers = ["1", "2", "3", "4", "5", "6", ""];
    private static readonly string[] s_suffixes = ["tier1", "tier5", "tier10", "tier20", "tier40", "tier60", "starterpack1"];

    public static readonly IReadOnlyList<string> s_productIdsAndroid = [.. StoreProducts.Prices.Keys];
    public static readonly IReadOnlyList<string> s_productIdsIos = Ids(PackageIos, s_suffixes);
    public static readonly IReadOnlyList<string> s_productIdsAmazon = Ids(PackageAmazon, s_suffixes);
    public static readonly IReadOnlyDictionary<string, string> s_tiersAndroid = TiersOf(s_productIdsAndroid);
    public static readonly IReadOnlyDictionary<string, string> s_tiersIos = TiersOf(Ids(PackageStudio, s_suffixes));
    public static readonly IReadOnlyDictionary<string, string> s_tiersAmazon = TiersOf(s_productIdsAmazon);

    /// <summary>
    /// The status arrays take their length from it when the controller is made, so neither length
    /// nor order may change after that.
    /// </summary>
    public static readonly List<string> productids = [.. s_productIdsAndroid];

    /// <summary>Every name under which the game is known to a store.</summary>
    public static readonly IReadOnlyList<string> Packages = [PackageIos, PackageAmazon, PackageStudio, Package];

    /// <summary>Bought once and for ever; there are none.</summary>
    public static readonly IReadOnlyList<string> s_nonConsumable = [];

    public static IReadOnlyDictionary<string, string> Tiers => s_tiersAndroid;

    public static string getProductID() => productids[0];

    public static string MapInAppIdFromAndroidToIos(string productId) => productId;

    private static List<string> Ids(string package, string[] suffixes) => [.. suffixes.Select(suffix => $"{package}.{suffix}")];

    /// <summary>
    /// Zip stops at the shorter list, so an id beyond the seventh gets no tier.
    /// </summary>
    private static Dictionary<string, string> TiersOf(IReadOnlyList<string> ids) => ids.Zip(s_tiers).ToDictionary();
}
