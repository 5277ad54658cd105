namespace TavinWendle.Desktop;

/// <summary>What can be said on the command line.</summary>
internal sealed record Options
{
    private const string Usage = """
        TavinWendle [--data FOLDER] [--size WIDTHxHEIGHT] [--backend ADDRESS] [--developer on|off] [--level ID] [--stage NUMBER] [--reached ID]
          --data       keeps progress and settings in this folder, for a second player
          --size       opens the window in this size
          --backend    keeps the player's account there, such as http://localhost:5080, and not in the data folder
          --developer  switches the shortcuts of developers on or off, until it is said again
          --level      opens this level at once, if these shortcuts are on
          --stage      opens this stage of it; 1 without a word
          --reached    opens the map as if the player had come to this level, if these shortcuts are on
        """;

    public string? Data { get; private init; }
    public WindowSize? Size { get; private init; }
    public string? Backend { get; private init; }
    public bool? Developer { get; private init; }
    public string? Level { get; private init; }
    public int Stage { get; private init; } = 1;
    public string? Reached { get; private init; }

    public static Options? Read(string[] arguments, out string? trouble)
    {
        Options options = new();
        trouble = null;
        for (int i = 0; i < arguments.Length; i += 2)
        {
            string? value = i + 1 < arguments.Length ? arguments[i + 1] : null;
            Options? next = (arguments[i], value) switch
            {
                // Windows takes the end of "C:\second player\" for a quote within the name.
                ("--data", not null) => options with { Data = value.TrimEnd('"') },
                ("--size", not null) when WindowSize.Parse(value) is { } size => options with { Size = size },
                ("--backend", not null) when Uri.TryCreate(value, UriKind.Absolute, out _) => options with { Backend = value.TrimEnd('/') },
                ("--developer", "on" or "off") => options with { Developer = value == "on" },
                ("--level", not null) => options with { Level = value },
                ("--reached", not null) => options with { Reached = value },
                ("--stage", not null) when int.TryParse(value, out int stage) => options with { Stage = stage },
                _ => null,
            };
            if (next is null)
            {
                trouble = Usage;
                return null;
            }
            options = next;
        }
        return options;
    }
}
