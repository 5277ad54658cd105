/*
 * Holds the names of the achievements and translates them into store ids through one dictionary
 * for each store.
 */
namespace TavinWendle;

/// <summary>The achievements, and what the stores call them.</summary>
public static class VTAchievementType
{
    /// <summary>
    /// The constant's own name is its value, and it goes into the path of the saved points and into
    /// the store id. Renaming it would lose both.
    /// </summary>
    public const string Thunderer = nameof(Thunderer);
    public const string Builder = nameof(Builder);
    public const string Explorer = nameof(Explorer);
    public const string ByeHomeland = nameof(ByeHomeland);
    public const string FamilyCastle = nameof(FamilyCastle);

    /// <summary>
    /// Must stay above the dictionaries: static fields are initialized in textual order, and they
    /// are built from this array.
    /// </summary>
    private static readonly string[] s_all = [Thunderer, Builder, Explorer, ByeHomeland, FamilyCastle];

    /// <summary>
    /// Builder becomes "tavinwendle.builder".
    /// </summary>
    public static readonly IReadOnlyDictionary<string, string> GPGSAchievements =
        s_all.ToDictionary(static name => name, static name => $"tavinwendle.{name.ToLowerInvariant()}");

    /// <summary>That store has none of them yet.</summary>
    public static readonly IReadOnlyDictionary<string, string> GameCenterAchievements = s_all.ToDictionary(static name => name, static _ => "");

    public static string ConvertToGPGS(string achievemntUid) => Convert(GPGSAchievements, achievemntUid, "no pair for gpgs achievent: ");

    public static string ConvertToGameCenter(string achievemntUid) => Convert(GameCenterAchievements, achievemntUid, "no pair for gamecenter achievement: ");

    private static string Convert(IReadOnlyDictionary<string, string> ids, string name, string warning)
    {
        if (ids.TryGetValue(name, out string? id))
        {
            return id;
        }
        // An unknown name isn't an error for the caller, who gets it back unchanged.
        Log.Warning(warning + name);
        return name;
    }
}
