using System.Diagnostics;

namespace TavinWendle.Journey;

/// <summary>One game from a beginning to an end: the whole way, or one land of it.</summary>
public sealed class Trip(Temper temper, string folder, int seed)
{
    private const string Saved = "game";

    private readonly Stopwatch m_watch = Stopwatch.StartNew();

    /// <summary>Only this land is played; 0 for all.</summary>
    public int Land { get; init; }

    /// <summary>Its size in pixels.</summary>
    public required Vector2 Window { get; init; }

    /// <summary>Everything comes late, by this chance; 0 if nothing does.</summary>
    public int Strain { get; init; }

    public Habit Habit { get; init; } = Habit.Usual;

    /// <summary>So many a second.</summary>
    public int Frames { get; init; } = 60;

    /// <summary>Once in so many clicks the machine halts; never if it is 0.</summary>
    public int ClicksToHalt { get; init; }

    /// <summary>A saved game to go on from.</summary>
    public string? From { get; init; }

    private string Data => Path.Combine(folder, Saved);

    /// <summary>Side by side; answers how many came to their end and met no error.</summary>
    public static int Run(IReadOnlyCollection<Trip> trips)
    {
        int arrived = 0;
        // Each has a thread of its own, as each has a game of its own.
        Thread[] threads = [.. trips.Select(trip => new Thread(() =>
        {
            if (trip.Run())
            {
                Interlocked.Increment(ref arrived);
            }
        }))];
        Array.ForEach(threads, static thread => thread.Start());
        Array.ForEach(threads, static thread => thread.Join());
        return arrived;
    }

    private bool Run()
    {
        Prepare();
        using Traveller traveller = new(Data, folder, Window, temper, seed, Tell, 1.0 / Frames)
        {
            // What goes wrong behind a level can be seen again after this one.
            Begun = () => Copy(Data, Path.Combine(folder, "last-level")),
        };
        (PlayerHand.Habit, PlayerHand.ClicksToHalt) = (Habit, ClicksToHalt);
        traveller.Game.Strain = Strain > 0 ? new Random(Strain) : null;
        try
        {
            if (Land > 1)
            {
                Beginning.Of(Land).Open();
            }
            traveller.PlayUntil(() => traveller.Land >= Math.Max(Land, 1));
            while (!traveller.IsAtSupper)
            {
                int land = traveller.Land;
                traveller.PlayUntil(() => traveller.Land > land || traveller.IsAtSupper);
                if (Land > 0)
                {
                    break;
                }
                if (traveller.Land > land)
                {
                    Copy(Data, Path.Combine(folder, $"land-{traveller.Land}"));
                    Tell($"comes to land {Beginning.Here(traveller.Land)}");
                }
            }
            if (traveller.Errors.Count + traveller.Remarks > 0)
            {
                Tell($"arrives with {traveller.Errors.Count} errors and {traveller.Remarks} remarks");
            }
            return traveller.Errors.Count == 0;
        }
        catch (Exception error)
        {
            Tell($"{(error is StuckException ? error.Message : error)}\n{traveller.Report()}");
            traveller.Picture(Path.Combine(folder, "stuck.png"));
            Tell($"a picture and the game are in {folder}");
            return false;
        }
        finally
        {
            Tell($"not meant: {Mishaps.Sum}");
        }
    }

    private void Prepare()
    {
        if (From is null || Path.GetFullPath(From) != Path.GetFullPath(Data))
        {
            if (Directory.Exists(Data))
            {
                Directory.Delete(Data, recursive: true);
            }
            if (From is not null)
            {
                Copy(From, Data);
            }
        }
        Directory.CreateDirectory(Data);
    }

    private static void Copy(string from, string to)
    {
        if (Directory.Exists(to))
        {
            Directory.Delete(to, recursive: true);
        }
        foreach (string file in Directory.GetFiles(from, "*", SearchOption.AllDirectories))
        {
            string target = Path.Combine(to, Path.GetRelativePath(from, file));
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file, target, overwrite: true);
        }
    }

    private void Tell(string what)
    {
        string line = $"{m_watch.Elapsed:m\\:ss} {(Land > 0 ? $"[{Land}] " : "")}{what}";
        lock (typeof(Trip))
        {
            Console.WriteLine(line);
        }
    }
}
