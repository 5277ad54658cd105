namespace TavinWendle.Builder.Levels;

/// <summary>
/// Finds one seed for each of ten attempts. Everybody gets the same pieces at the same attempt, so they are chosen by how
/// those fare who may lose; whoever tries again is helped unseen.
/// </summary>
internal sealed class SeedChoice(string name, string text, int limit, bool isEasy)
{
    private const int Candidates = 24;
    private const int TriesOfEach = 7;

    // The place of each attempt among the candidates; the last one is the kindest.
    private static readonly int[] s_places = [11, 12, 13, 15, 16, 17, 20, 21, 22, 23];
    private static readonly int[] s_placesOfEasy = [14, 15, 16, 17, 18, 19, 20, 21, 22, 23];

    public IReadOnlyList<int> Choose(IReadOnlyList<LevelTrial.Try> careless, IReadOnlyList<LevelTrial.Try> beginner)
    {
        Dictionary<int, LevelTrial.Try> other = beginner.ToDictionary(static one => one.Seed);
        int[] byLuck = [.. careless.Where(one => other.ContainsKey(one.Seed))
            .OrderByDescending(one => (one.MovesNeeded ?? LevelTrial.NoLimit) + (other[one.Seed].MovesNeeded ?? LevelTrial.NoLimit))
            .Select(static one => one.Seed)];
        int[] kindestLast = [.. Enumerable.Range(0, Candidates)
            .Select(place => byLuck[place * (byLuck.Length - 1) / (Candidates - 1)])
            .OrderBy(CountWins)];
        return [.. (isEasy ? s_placesOfEasy : s_places).Select(place => kindestLast[place])];
    }

    /// <summary>Different players, always the same pieces.</summary>
    private int CountWins(int seed)
    {
        int wins = 0;
        foreach (IPlayerProgram player in new IPlayerProgram[] { new CarelessPlayer(), new BeginnerPlayer() })
        {
            for (int chance = 0; chance < TriesOfEach; chance++)
            {
                using LevelWithoutView level = LevelWithoutView.Begin(name, text, seed, limit, chance);
                wins += level.Play(player) == GameOverResult.Success ? 1 : 0;
            }
        }
        return wins;
    }
}
