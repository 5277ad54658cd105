namespace TavinWendle.Desktop;

/// <summary>What can be said on the command line.</summary>
internal sealed record Options
{
    private const string Usage = """
        TavinWendle [--data FOLDER] [--size WIDTHxHEIGHT]
          --data   keeps progress and settings in this folder, for a second player
          --size   opens the window in this size
        """;

    public string? Data { get; private init; }
    public WindowSize? Size { get; private init; }

    public static Options? Read(string[] arguments, out string? trouble)
    {
        Options options = new();
        trouble = null;
        for (int i = 0; i < arguments.Length; i += 2)
        {
            string? value = i + 1 < arguments.Length ? arguments[i + 1] : null;
            Options? next = (arguments[i], value) switch
            {
                ("--data", not null) => options with { Data = value },
                ("--size", not null) when WindowSize.Parse(value) is { } size => options with { Size = size },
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
