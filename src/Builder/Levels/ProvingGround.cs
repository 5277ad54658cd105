using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>Lets programs play many levels at once, each with the real rules and the pieces of its land.</summary>
internal sealed class ProvingGround(string root, int threads)
{
    // Whoever else has used the thread meanwhile may have left another game there.
    [ThreadStatic] private static RunningGame? t_game;
    [ThreadStatic] private static int t_land;

    /// <summary>Judges each level; the results stand in the order of the levels.</summary>
    public TResult[] Judge<T, TResult>(IReadOnlyList<T> levels, Func<T, int> landOf, Func<T, TResult> judge)
    {
        TResult[] results = new TResult[levels.Count];
        Parallel.For(0, levels.Count, new ParallelOptions { MaxDegreeOfParallelism = threads }, index =>
        {
            Prepare(landOf(levels[index]));
            results[index] = judge(levels[index]);
        });
        return results;
    }

    private void Prepare(int land)
    {
        if (t_game is null || t_game != RunningGame.Current)
        {
            t_land = -1;
            _ = new HeadlessGame { ExpectsErrors = true };
            t_game = RunningGame.Current;
            Library.Current.Add(new LooseFiles(Path.Combine(root, "content/game/templates/Pieces")));
            RunningGame.SetSingle(GameData.Parse(File.ReadAllText(Path.Combine(root, "content/tables/GameData.xml"))));
        }
        if (t_land != land)
        {
            t_land = land;
            LevelsController.ChangeLevelsEngine(MapUtils.GetMapInfo(land)?.LevelsControllerEngineType ?? typeof(InfiniteLevelsControllerEngine), false, false);
            PieceFactory.Instance.Clear();
        }
    }
}
