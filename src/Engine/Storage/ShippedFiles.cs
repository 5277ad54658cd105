namespace TavinWendle.Engine;

/// <summary>Plain files that came with the program, by their paths below its folder of packs.</summary>
public static class ShippedFiles
{
    private static Place Where => RunningGame.Single<Place>();

    public static string Folder
    {
        get => Where.Folder;
        set => Where.Folder = value;
    }

    public static string? ReadText(string path)
    {
        string file = Path.Combine(Folder, path);
        return File.Exists(file) ? File.ReadAllText(file) : null;
    }

    private sealed class Place
    {
        public string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "packs");
    }
}
