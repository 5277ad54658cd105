using System.Globalization;

namespace TavinWendle.Journey;

public static class Program
{
    private const string Help = """
        [wary|hasty|curious|keen|careless]             a new game, played from its first tap to the supper in Northbell
        [wary|hasty|curious|keen|careless] <land ...>  lands 1 to 7 side by side, each begun as a journey came there; "lands" are all

        --from <folder>                                goes on from a saved game, such as "stuck" or "land-3" of an earlier journey
        --to <folder>                                  keeps games and pictures there, instead of in artifacts/journey (or journey-2, if another one runs)
        --size <pixels>                                the window, such as 1366x768; without it, 576x1024
        --seed <number>                                another journey; with the same number all goes as before
        --strain <number>                              on a machine that has too much to do: frames, scenes and answers come late, by this chance
        """;

    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        Queue<string> words = new(arguments);
        Temper temper = Temper.Wary;
        List<int> lands = [];
        string? from = null;
        string? to = null;
        int seed = 0;
        int strain = 0;
        Vector2 window = new(576, 1024);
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
            else if (word == "--size" && words.TryDequeue(out string? size) && size.Split('x') is [var width, var height])
            {
                window = new Vector2(int.Parse(width, CultureInfo.InvariantCulture), int.Parse(height, CultureInfo.InvariantCulture));
            }
            else if (words.TryDequeue(out string? value) && word is "--from" or "--to" or "--seed" or "--strain")
            {
                (from, to, seed, strain) = word switch
                {
                    "--from" => (value, to, seed, strain),
                    "--to" => (from, value, seed, strain),
                    "--seed" => (from, to, int.Parse(value!, CultureInfo.InvariantCulture), strain),
                    _ => (from, to, seed, int.Parse(value!, CultureInfo.InvariantCulture)),
                };
            }
            else
            {
                Console.WriteLine(Help);
                return 2;
            }
        }
        using OwnFolder? own = to is null ? OwnFolder.Take(Path.Combine("artifacts", "journey")) : null;
        to ??= own!.Path;
        Trip[] trips = lands.Count == 0
            ? [new Trip(temper, Path.Combine(to, temper.Name), seed) { Window = window, From = from, Strain = strain }]
            : [.. lands.Select(land => new Trip(temper, Path.Combine(to, $"{temper.Name}-{land}"), seed) { Window = window, Land = land, Strain = strain })];
        int arrived = Trip.Run(trips);
        Console.WriteLine($"{arrived} arrived, {trips.Length - arrived} stuck");
        return arrived == trips.Length ? 0 : 1;
    }
}
