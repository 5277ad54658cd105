namespace TavinWendle.Engine;

/// <summary>The packs that lie beside the program.</summary>
public static class InstalledPacks
{
    /// <summary>The first scene with all that it shows, and the data files that its objects read when they are created.</summary>
    public static IReadOnlyList<string> First { get; } = ["start", "res"];

    private static string Folder => ShippedFiles.Folder;

    /// <summary>Makes scenes loadable by name and opens what the first one needs. Throws if that is missing or damaged.</summary>
    public static void Begin()
    {
        PackCache.Current.Shipped = Path.Combine(Folder, "cache");
        Scene.Source = new ContentScenes(Library.Current);
        foreach (string path in First.Select(static name => Path.Combine(Folder, name)))
        {
            Pack.Open(path);
        }
    }

    /// <summary>Opens every pack at once, those of one quality: for tests and tools.</summary>
    public static void OpenAll(string quality = "fhd")
    {
        Scene.Source = new ContentScenes(Library.Current);
        string cache = Path.Combine(Folder, "cache");
        foreach (string path in Directory.GetFiles(Folder).Concat(Directory.Exists(cache) ? Directory.GetFiles(cache) : []).Order(StringComparer.Ordinal))
        {
            string[] name = Path.GetFileName(path).Split('.', '_');
            if (name.Length == 1 || name[1] == quality || name[1] == "ANDROID")
            {
                Pack.Open(path);
            }
        }
    }
}
