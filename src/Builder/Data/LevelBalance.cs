/*
 * Measures each level file by letting a random, a careless and a careful player run through it,
 * then rewrites the file's move limit and seeds. Fit converts the source with ItemForm for playing
 * only; WithLimit edits the source text itself, so its layout and comments stay. Play sets up a
 * game for each player, and Print shows all three results, though only the careless and careful
 * ones decide the limit.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>
/// Lets three programs play level files through the real rules, shows how they fare, and writes the fitting limit of moves
/// and kind seeds into the files.
/// </summary>
internal static partial class LevelBalance
{
    private const int MoreMovesInLessons = 5;
    private const int Tries = 300;
    private const int FirstSeed = 1000;

    /// <summary>
    /// Both tables are indexed by complexity less one. Complexity 2 asks LimitFor with 0.5 for the
    /// careless player and 0.88 for the careful one.
    /// </summary>
    private static readonly float[] s_carelessWins = [0.8f, 0.5f, 0.25f];
    private static readonly float[] s_carefulWins = [0.95f, 0.88f, 0.7f];

    public static void Fit(string root, string[] files, TextWriter output)
    {
        foreach (string file in files)
        {
            string name = Path.GetFileNameWithoutExtension(file);
            string source = File.ReadAllText(file);
            string text = new ItemForm(fault => output.WriteLine(fault)).Convert(ContentFile.Parse(source, file));
            LevelTrial[] trials = new LevelTrial[3];
            Parallel.For(0, trials.Length, index => trials[index] = Play(root, index, name, text));
            // Limits for all three complexities are worked out, so that Print can show them side
            // by side. The larger one satisfies both players.
            int?[] limits = [.. Enumerable.Range(0, 3).Select(i => Larger(trials[1].LimitFor(s_carelessWins[i]), trials[2].LimitFor(s_carefulWins[i])))];
            Print(name, limits, trials, output);
            // The source must have a complexity from 1 to 3, or int.Parse throws on the empty
            // group. Where the limit is null the file stays as it was.
            if (limits[int.Parse(Complexity().Match(source).Groups[1].Value, CultureInfo.InvariantCulture) - 1] is { } limit)
            {
                File.WriteAllText(file, WithLimit(source, limit, trials[2]));
            }
        }
    }

    private static string WithLimit(string source, int limit, LevelTrial careful)
    {
        bool isLesson = !source.Contains("<upsell", StringComparison.Ordinal);
        // A level without an upsell gets five moves on top: a limit of 20 is written as 25. Print
        // shows the 20.
        string fitted = MovesLimit().Replace(source, $"MovesLimit=\"{limit + (isLesson ? MoreMovesInLessons : 0)}\"");
        // Old seeds must go before the new ones are put in, or the same pattern would remove the
        // new ones as well.
        return Sequence().Replace(Seeds().Replace(fitted, ""), $"<dropSequence seeds=\"{string.Join(' ', careful.SeedsForAttempts())}\"");
    }

    /// <summary>
    /// The pieces, game data and levels engine are set up while the HeadlessGame is alive, and it
    /// is disposed only after the trial has ended.
    /// </summary>
    private static LevelTrial Play(string root, int index, string name, string text)
    {
        using HeadlessGame game = new();
        Library.Current.Add(new LooseFiles(Path.Combine(root, "content/game/templates/Pieces")));
        RunningGame.SetSingle(GameData.Parse(File.ReadAllText(Path.Combine(root, "content/tables/GameData.xml"))));
        LevelsController.ChangeLevelsEngine(typeof(EnglandLevelsControllerEngine), false, false);
        IPlayerProgram player = index switch
        {
            0 => new RandomPlayer(),
            1 => new CarelessPlayer(),
            _ => new CarefulPlayer(),
        };
        // The three players get the same first seed and number of tries, so their figures can be
        // compared.
        return LevelTrial.Run(player, name, text, FirstSeed, Tries);
    }

    /// <summary>
    /// A missing limit prints as nothing between the slashes. The wins are listed for 5, 10 and so
    /// on up to 50 moves.
    /// </summary>
    private static void Print(string name, int?[] limits, LevelTrial[] trials, TextWriter output)
    {
        output.WriteLine($"{name}: limits easy/medium/hard {string.Join('/', limits)}");
        foreach (LevelTrial trial in trials)
        {
            output.WriteLine($"  {trial.Player,-9} full board {trial.LostAnyway:P0}, a merge every {trial.MovesPerMerge:0.0} moves, "
                + $"longest wait {trial.LongestWait}, chains in {trial.WithChains:P0}; wins within "
                + string.Join(' ', Enumerable.Range(1, 10).Select(i => $"{i * 5}: {trial.WinsWithin(i * 5):P0}")));
        }
    }

    /// <summary>
    /// Null if either is null: a limit that only one player can meet does not count.
    /// </summary>
    private static int? Larger(int? first, int? second) => first is null || second is null ? null : Math.Max(first.Value, second.Value);

    [GeneratedRegex("complexity=\"([1-3])\"")]
    private static partial Regex Complexity();

    [GeneratedRegex("MovesLimit=\"\\d+\"")]
    private static partial Regex MovesLimit();

    [GeneratedRegex(" seeds=\"[^\"]*\"")]
    private static partial Regex Seeds();

    [GeneratedRegex("<dropSequence")]
    private static partial Regex Sequence();
}
