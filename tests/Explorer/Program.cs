using System.Collections.Concurrent;
using System.Diagnostics;
using System.Globalization;

namespace TavinWendle.Exploration;

public static class Program
{
    private const string Help = """
                              walks through the game that nobody has planned, always the same ones
        <number> <minutes>    others, from this number on, for so long
        <file>                does what a walk has kept once more, and tells of each step
        shorten <file>        finds the fewest steps that still lead there
        --hand <name> ...     the same with another hand, such as one that clicks everything twice: "double", "long", "trembling"

        What went wrong is kept in artifacts/explorer.
        """;

    /// <summary>The first ones, and some others that have found somebody who was held for good, or lost two hearts for one.</summary>
    private static readonly int[] s_fixedWalks = [.. Enumerable.Range(1, 23), 650, 840, 2701, 3001, 3249, 4128, 7967, 30339, 300018];

    /// <summary>Each game needs a gigabyte or more.</summary>
    private const int MostAtOnce = 4;

    private static readonly string s_folder = Path.Combine("artifacts", "explorer");

    public static int Main(string[] arguments)
    {
        CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        using OwnFolder own = OwnFolder.Take(s_folder);
        Habit? hand = null;
        if (arguments is ["--hand", var name, .. var others] && (hand = Habit.Find(name)) is not null)
        {
            arguments = others;
        }
        switch (arguments)
        {
            case []:
                return Explore(own.Path, s_fixedWalks, hand);
            case [var number, var minutes] when int.TryParse(number, out int first) && double.TryParse(minutes, out double limit):
                Stopwatch watch = Stopwatch.StartNew();
                return Explore(own.Path, Enumerable.Range(first, int.MaxValue - first).TakeWhile(_ => watch.Elapsed.TotalMinutes < limit), hand);
            case [var file] when File.Exists(file):
                return WalkRecord.Read(file).Repeat(own.Path, Console.WriteLine) is null ? 0 : 1;
            case ["shorten", var file] when File.Exists(file):
                WalkRecord.Read(file).Shorten(own.Path).Write(file);
                return 0;
            default:
                Console.WriteLine(Help);
                return 2;
        }
    }

    /// <summary>Side by side, each with a game of its own.</summary>
    private static int Explore(string folder, IEnumerable<int> numbers, Habit? hand)
    {
        int fine = 0;
        int held = 0;
        Parallel.ForEach(Partitioner.Create(numbers, EnumerablePartitionerOptions.NoBuffering), new ParallelOptions { MaxDegreeOfParallelism = Math.Min(MostAtOnce, Environment.ProcessorCount) }, number =>
        {
            WalkRecord record = new RestlessPlayer(number).Explore(folder, hand);
            if (record.Fault is null)
            {
                Interlocked.Increment(ref fine);
                return;
            }
            Interlocked.Increment(ref held);
            string file = Path.Combine(folder, $"{number}.txt");
            record.Write(file);
            Console.WriteLine($"{file}: {record.Fault}");
        });
        Console.WriteLine($"{fine} arrived, {held} stuck");
        return held == 0 ? 0 : 1;
    }
}
