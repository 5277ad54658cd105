using System.Diagnostics;

namespace TavinWendle.Benchmarks;

/// <summary>
/// Programs play thousands of games in one process to prove a level. A drop must cost as little in the last as in the first,
/// and a finished game leaves nothing behind.
/// </summary>
internal static class ManyGames
{
    private const string Level = "Level_13_2";
    private const int Games = 5000;
    private const int Step = 1000;
    private const int Timed = 100;
    private const int WarmUp = 600;

    public static void Run()
    {
        using HeadlessGame game = new();
        InstalledPacks.OpenAll();
        ResourceTables.Load();
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        string text = ConfigsCache.Instance.GetFileText(Level, isDecrypt: true)!;
        Play(text, 0, WarmUp);
        for (int seed = 0; seed <= Games; seed += Step)
        {
            double held = GC.GetTotalMemory(forceFullCollection: true) / 1024.0 / 1024;
            Stopwatch clock = Stopwatch.StartNew();
            int drops = Play(text, seed, Timed);
            Console.WriteLine($"game {seed,5}: {clock.Elapsed.TotalMilliseconds / drops:0.000} ms a drop, {held:0.0} MB held");
            Play(text, seed + Timed, Step - Timed);
        }
    }

    /// <summary>Answers how many moves were made.</summary>
    private static int Play(string text, int firstSeed, int count)
    {
        LevelTrial trial = new(new RandomPlayer(), Level, text, firstSeed);
        trial.Play(count);
        return trial.Tries.Sum(static one => one.Moves);
    }
}
