namespace TavinWendle.Engine;

/// <summary>The packs that lie beside the program.</summary>
public static class InstalledPacks
{
    /// <summary>Holds the first scene and all that it shows, so it is opened before anything else.</summary>
    private const string First = "start";

    private static string Folder => ShippedFiles.Folder;

    /// <summary>Makes scenes loadable by name and opens what the first one needs.</summary>
    public static void Begin()
    {
        PackCache.Current.Shipped = Path.Combine(Folder, "cache");
        Scene.Source = new ContentScenes(Library.Current);
        if (File.Exists(PathOf(First)))
        {
            Pack.Open(PathOf(First));
        }
        else
        {
            Log.Error($"the packs are missing in {Folder}");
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

    private static string PathOf(string name) => Path.Combine(Folder, name);
}
