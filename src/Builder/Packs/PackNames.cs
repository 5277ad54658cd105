namespace TavinWendle.Builder;

/// <summary>What the files of packs are called and where they lie.</summary>
internal static class PackNames
{
    public const string Data = "res";

    /// <summary>The second one is for machines with little memory, and has all pictures in half their size.</summary>
    public static IReadOnlyList<string> QualitiesOf(string pack) =>
        pack.StartsWith("graphics", StringComparison.Ordinal) || pack.StartsWith("eventgame", StringComparison.Ordinal)
            ? [$"{pack}.fhd", $"{pack}.hd"]
            : [pack];

    /// <summary>Packs that a player would download on the way; they come with the program all the same.</summary>
    public static bool IsFetched(string pack) =>
        pack.StartsWith("eventgame", StringComparison.Ordinal)
        || (pack.Contains("world", StringComparison.Ordinal) && !pack.EndsWith("world1", StringComparison.Ordinal));

    /// <summary>The path below the folder of packs. A server offers what is fetched under the same names, without the version at their end.</summary>
    public static string FileOf(string pack, string fullName, string version) =>
        IsFetched(pack) ? $"cache/{Engine.PackCache.ShippedName(BundleName.GetCloudBundleName(fullName), version)}" : fullName;
}
