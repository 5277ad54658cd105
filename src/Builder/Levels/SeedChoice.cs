namespace TavinWendle.Builder.Levels;

/// <summary>
/// Finds one seed for each of ten attempts. Everybody gets the same pieces at the same attempt, so they are chosen by how
/// those fare who may lose; whoever fails at first lacks little, and is helped unseen when he tries again.
/// </summary>
internal sealed class SeedChoice(string name, string text, int limit, int complexity)
{
    private const int Attempts = 10;
    private const int Candidates = 28;
    private const int KindCandidates = 60;
    private const int TriesOfEach = 24;
    private const int TriesOfCareful = 10;
    private const int LittleMore = 3;
    private const int LookedByCareful = 5;
    private const float MovesLeftAtBest = 2;
    private const float MostTriesOfCareless = 4;
    private const float MostTriesOfBeginner = 8;

    // How many win their first try at an easy, a medium and a hard level.
    private static readonly float[] s_firstWins = [0.8f, 0.55f, 0.4f];
    private static readonly float[] s_firstWinsOfBeginner = [0.4f, 0.2f, 0.1f];
    private static readonly float[] s_firstWinsOfCareful = [0.9f, 0.8f, 0.7f];

    /// <summary>Somebody needs so many tries, or fails so often at first, that the level wants another move.</summary>
    public bool HoldsUp { get; private set; }

    public IReadOnlyList<int> Choose(IReadOnlyList<LevelTrial.Try> careless, IReadOnlyList<LevelTrial.Try> beginner)
    {
        Dictionary<int, LevelTrial.Try> other = beginner.ToDictionary(static one => one.Seed);
        int[] kindFirst = [.. careless.Where(one => other.ContainsKey(one.Seed))
            .OrderBy(one => (one.MovesNeeded ?? LevelTrial.NoLimit) + (other[one.Seed].MovesNeeded ?? LevelTrial.NoLimit))
            .Select(static one => one.Seed)];
        if (Array.FindAll(kindFirst, seed => !IsDull(seed)) is { Length: >= Attempts } lively)
        {
            kindFirst = lively;
        }
        // The unkindest quarter is for nobody.
        int looked = Math.Max(Attempts, kindFirst.Length * 3 / 4);
        int candidates = Math.Min(Candidates, looked);
        Row[] chosen = ChooseAmong(Enumerable.Range(0, candidates).Select(place => kindFirst[place * (looked - 1) / (candidates - 1)]));
        if (!IsFair(chosen[0]))
        {
            chosen = ChooseAmong(kindFirst.Take(KindCandidates));
        }
        HoldsUp = !IsFair(chosen[0]) || CountTries(chosen, static row => row.Careless) > MostTriesOfCareless || CountTries(chosen, static row => row.Beginner) > MostTriesOfBeginner;
        return [.. chosen.Select(static row => row.Seed)];
    }

    private Row[] ChooseAmong(IEnumerable<int> seeds)
    {
        List<Row> rows = [.. seeds.Select(Play).OrderByDescending(static row => row.Careless + row.Beginner)];
        // No row of pieces beats good play for ever.
        for (int place = rows.Count - 1; place >= 0 && rows.Count > Attempts; place--)
        {
            if (!CanCarefulWin(rows[place].Seed))
            {
                rows.RemoveAt(place);
            }
        }
        int first = FindFirst(rows);
        return [.. Enumerable.Range(1, Attempts).Select(attempt => rows[first * (Attempts - attempt) / (Attempts - 1)])];
    }

    /// <summary>The row that keeps most players in the game to the last moves; enough kinder ones remain for those who lose.</summary>
    private int FindFirst(List<Row> kindestFirst)
    {
        int[] places = [.. Enumerable.Range(Attempts - 1, kindestFirst.Count - Attempts + 1)];
        int[] bestFirst = [.. places.Where(place => IsFair(kindestFirst[place]))
            .OrderByDescending(place => kindestFirst[place].Nearly)
            .ThenBy(place => Math.Abs(kindestFirst[place].MovesLeft - MovesLeftAtBest))];
        if (bestFirst.Length == 0)
        {
            return places.MaxBy(place => kindestFirst[place].Careless);
        }
        int rewarding = Array.FindIndex(bestFirst, 0, Math.Min(LookedByCareful, bestFirst.Length), place => CountWinsOfCareful(kindestFirst[place].Seed) >= s_firstWinsOfCareful[complexity - 1] * TriesOfCareful);
        return bestFirst[Math.Max(0, rewarding)];
    }

    private bool IsFair(Row row) => row.Careless >= s_firstWins[complexity - 1] && row.Beginner >= s_firstWinsOfBeginner[complexity - 1];

    /// <summary>The tries that it takes on average; with the kindest row it goes on for ever.</summary>
    private static float CountTries(Row[] rows, Func<Row, float> share)
    {
        float tries = 0;
        float left = 1;
        foreach (Row row in rows)
        {
            tries += left;
            left *= 1 - share(row);
        }
        return tries + (left / Math.Max(share(rows[^1]), 1f / (TriesOfEach * 2)));
    }

    private bool IsDull(int seed)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(name, text, seed, limit);
        return DealtPieces.AreDull(level.Queue, limit);
    }

    private bool CanCarefulWin(int seed) => WinsOfCareful(seed).Any(static isWon => isWon);

    private int CountWinsOfCareful(int seed) => WinsOfCareful(seed).Count(static isWon => isWon);

    private IEnumerable<bool> WinsOfCareful(int seed)
    {
        CarefulPlayer good = new() { Slips = (1, 12) };
        return Enumerable.Range(0, TriesOfCareful).Select(chance => MovesLeftOf(good, seed, chance) >= 0);
    }

    /// <summary>Different players of each kind, always the same pieces.</summary>
    private Row Play(int seed)
    {
        int[] careless = PlayAll(new CarelessPlayer(), seed);
        int[] beginner = PlayAll(new BeginnerPlayer(), seed);
        int[] won = Array.FindAll(careless, static left => left >= 0);
        return new Row(seed, won.Length / (float)TriesOfEach, beginner.Count(static left => left >= 0) / (float)TriesOfEach,
            careless.Length / (float)TriesOfEach, won.Length > 0 ? (float)won.Average() : 0);
    }

    /// <summary>The moves left over in each try that is won; below 0 what a player lacks who nearly wins.</summary>
    private int[] PlayAll(IPlayerProgram player, int seed) =>
        [.. Enumerable.Range(0, TriesOfEach).Select(chance => MovesLeftOf(player, seed, chance)).OfType<int>()];

    private int? MovesLeftOf(IPlayerProgram player, int seed, int chance)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(name, text, seed, limit + LittleMore, chance);
        return level.Play(player) != GameOverResult.Success ? null
            : level.Board.CellsKiller is null ? level.MovesToSpare - LittleMore
            : level.MovesLimit.CurrentValue;
    }

    private sealed record Row(int Seed, float Careless, float Beginner, float Nearly, float MovesLeft);
}
