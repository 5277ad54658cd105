namespace TavinWendle.Builder;

/// <summary>A folder of content that is loaded together, and the packs that its files go to.</summary>
internal sealed record Shelf(string Folder, string Pictures, string Scenes, string Others)
{
    private static readonly string[] s_worlds = ["England", "France"];

    /// <summary>Folders whose files may be used here, apart from its own.</summary>
    public IReadOnlyList<string> Uses => Folder switch
    {
        "start" => [],
        "main" => ["start"],
        "game" => ["start", "main"],
        "event" => ["start", "main", "game"],
        _ => Folder.StartsWith("event/", StringComparison.Ordinal) ? ["start", "main", "game", "event"] : ["start", "main", "game"],
    };

    /// <summary>Some packs exist even if they are empty, because the game waits for them.</summary>
    public static IReadOnlyList<Shelf> Fixed { get; } =
    [
        new("start", "start", "start", "start"),
        new("main", "graphicsmain", "scenemain", "commonmain"),
        new("game", "graphicscommon", "scenecommon", "common"),
        One("event", "eventgamecommon"),
        One("event/1", "eventgame1"),
    ];

    public static Shelf? Of(SourceFile file)
    {
        string[] folders = file.Name.Split('/');
        return folders[0] switch
        {
            "start" => Fixed[0],
            "main" => Fixed[1],
            "game" => Fixed[2],
            "worlds" when folders.Length > 2 => World(folders[1]),
            "event" when folders.Length > 2 && int.TryParse(folders[1], out _) => One($"event/{folders[1]}", "eventgame" + folders[1]),
            "event" => One("event", "eventgamecommon"),
            _ => null,
        };
    }

    private static Shelf World(string name)
    {
        int known = Array.IndexOf(s_worlds, name);
        string number = known >= 0 ? $"{known + 1}" : name.Replace("World", "", StringComparison.Ordinal);
        return new Shelf($"worlds/{name}", "graphicsworld" + number, "sceneworld" + number, "sceneworld" + number);
    }

    private static Shelf One(string folder, string pack) => new(folder, pack, pack, pack);
}
