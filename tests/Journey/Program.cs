using System.Globalization;

namespace TavinWendle.Journey;

public static class Program
{
    private const string Help = """
        [wary|hasty|curious|keen|careless|eager]             a new game, played from its first tap to the supper in Northbell
        [wary|hasty|curious|keen|careless|eager] <land ...>  lands 1 to 7 side by side, each begun as a journey came there; "lands" are all

        --from <folder>                                      goes on from a saved game, such as "stuck" or "land-3" of an earlier journey
        --to <folder>                                        keeps games and pictures there, instead of in artifacts/journey (or journey-2, if another one runs)
        --size <pixels>                                      the window, such as 1366x768; without it, 576x1024
        --seed <number>                                      another journey; with the same number all goes as before
        --hand <usual|trembling|double|long|still>           how he clicks; what comes of it that he hasn't meant is told and counted
        --frames <number>                                    so many a second, instead of 60
        --halt <clicks>                                      once in so many clicks the machine halts for half a second
        --strain <number>                                    on a machine that has too much to do: frames, scenes and answers come late, by this chance
        """;

    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Queue<string> words = new(arguments);
        Temper temper = Temper.Wary;
        List<int> lands = [];
        Dictionary<string, string> settings = new()
        {
            ["--size"] = "576x1024", ["--seed"] = "0", ["--strain"] = "0", ["--hand"] = Habit.Usual.Name, ["--frames"] = "60", ["--halt"] = "0",
            ["--from"] = "", ["--to"] = "",
        };
        while (words.TryDequeue(out string? word))
        {
            if (Temper.All.FirstOrDefault(one => one.Name == word) is { } known)
            {
                temper = known;
            }
            else if (word == "lands")
            {
                lands.AddRange(Enumerable.Range(1, MapUtils.GetMapsCount()));
            }
            else if (int.TryParse(word, out int land) && MapUtils.GetMapInfo(land) is not null)
            {
                lands.Add(land);
            }
            else if (settings.ContainsKey(word) && words.TryDequeue(out string? value))
            {
                settings[word] = value;
            }
            else
            {
                Console.WriteLine(Help);
                return 2;
            }
        }
        if (Habit.Find(settings["--hand"]) is not { } habit || settings["--size"].Split('x') is not [var width, var height])
        {
            Console.WriteLine(Help);
            return 2;
        }
        using OwnFolder? own = settings["--to"] is "" ? OwnFolder.Take(Path.Combine("artifacts", "journey")) : null;
        string to = own?.Path ?? settings["--to"];
        Trip[] trips = lands.Count == 0 ? [Plan(temper.Name, 0)] : [.. lands.Select(land => Plan($"{temper.Name}-{land}", land))];
        int arrived = Trip.Run(trips);
        Console.WriteLine($"{arrived} arrived, {trips.Length - arrived} stuck");
        return arrived == trips.Length ? 0 : 1;

        Trip Plan(string name, int land) => new(temper, Path.Combine(to, name), Number(settings["--seed"]))
        {
            Land = land,
            Window = new Vector2(Number(width), Number(height)),
            From = land > 0 || settings["--from"] is "" ? null : settings["--from"],
            Strain = Number(settings["--strain"]),
            Habit = habit,
            Frames = Number(settings["--frames"]),
            ClicksToHalt = Number(settings["--halt"]),
        };
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);
}
