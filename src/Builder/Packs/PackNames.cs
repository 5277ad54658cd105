namespace TavinWendle.Builder;

/// <summary>What the files of packs are called and where they lie.</summary>
internal static class PackNames
{
    public const string Data = "res";

    /// <summary>The pixels that one unit has in each quality.</summary>
    public static IReadOnlyList<(string Name, float PixelsPerUnit)> Qualities { get; } = [("fhd", 2), ("hd", 1)];

    public static bool HasQualities(string pack) =>
        pack.StartsWith("graphics", StringComparison.Ordinal) || pack.StartsWith("eventgame", StringComparison.Ordinal);

    /// <summary>Packs that a player would download on the way; they come with the program all the same.</summary>
    public static bool IsFetched(string pack) =>
        pack.StartsWith("eventgame", StringComparison.Ordinal)
        || (pack.Contains("world", StringComparison.Ordinal) && !pack.EndsWith("world1", StringComparison.Ordinal));

    /// <summary>The path below the folder of packs.</summary>
    public static string FileOf(string pack, string fullName, string version) =>
        IsFetched(pack) ? $"cache/{Engine.PackCache.ShippedName(BundleName.GetCloudBundleName(fullName), version)}" : fullName;
}
