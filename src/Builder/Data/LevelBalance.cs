using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>Lets three programs play level files through the real rules, and shows the limits of moves that fit.</summary>
internal static class LevelBalance
{
    private const int Tries = 300;
    private const int FirstSeed = 1000;

    private static readonly float[] s_carelessWins = [0.8f, 0.5f, 0.25f];
    private static readonly float[] s_carefulWins = [0.95f, 0.88f, 0.7f];

    public static void Print(string root, string[] files, TextWriter output)
    {
        foreach (string file in files)
        {
            string name = Path.GetFileNameWithoutExtension(file);
            string text = new ItemForm(fault => output.WriteLine(fault)).Convert(ContentFile.Parse(File.ReadAllText(file), file));
            LevelTrial[] trials = new LevelTrial[3];
            Parallel.For(0, trials.Length, index => trials[index] = Play(root, index, name, text));
            Print(name, text, trials, output);
        }
    }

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
        return LevelTrial.Run(player, name, text, FirstSeed, Tries);
    }

    private static void Print(string name, string text, LevelTrial[] trials, TextWriter output)
    {
        string limits = string.Join('/', Enumerable.Range(0, 3).Select(i => Larger(trials[1].LimitFor(s_carelessWins[i]), trials[2].LimitFor(s_carefulWins[i]))));
        output.WriteLine($"{name}: limits easy/medium/hard {limits}");
        foreach (LevelTrial trial in trials)
        {
            output.WriteLine($"  {trial.Player,-9} full board {trial.LostAnyway:P0}, a merge every {trial.MovesPerMerge:0.0} moves, "
                + $"longest wait {trial.LongestWait}, chains in {trial.WithChains:P0}; wins within "
                + string.Join(' ', Enumerable.Range(1, 10).Select(i => $"{i * 5}: {trial.WinsWithin(i * 5):P0}")));
        }
    }

    private static string Larger(int? first, int? second) => first is null || second is null ? "-" : $"{Math.Max(first.Value, second.Value)}";
}
