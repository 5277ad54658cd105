namespace TavinWendle.Builder.Levels;

/// <summary>
/// Finds one seed for each of ten attempts. Everybody gets the same pieces at the same attempt, so they are chosen by how
/// those fare who may lose; whoever tries again is helped unseen.
/// </summary>
internal sealed class SeedChoice(string name, string text, int limit, bool isEasy)
{
    private const int Attempts = 10;
    private const int Candidates = 18;
    private const int TriesOfEach = 5;
    private const int TriesOfCareful = 10;
    private const float WinsOfFirstRow = 0.8f;
    private const float BeginnerWinsOfFirstRow = 0.4f;
    private const float MovesLeftAtBest = 2;
    private const float MostTriesOfCareless = 4;
    private const float MostTriesOfBeginner = 8;

    // The place of each attempt among the rows, from the kindest; the last attempt gets that one.
    private static readonly int[] s_places = [11, 10, 9, 7, 6, 5, 3, 2, 1, 0];
    private static readonly int[] s_placesOfEasy = [9, 8, 7, 6, 5, 4, 3, 2, 1, 0];

    /// <summary>Somebody needs so many tries that the level wants another move.</summary>
    public bool HoldsUp { get; private set; }

    public IReadOnlyList<int> Choose(IReadOnlyList<LevelTrial.Try> careless, IReadOnlyList<LevelTrial.Try> beginner)
    {
        Dictionary<int, LevelTrial.Try> other = beginner.ToDictionary(static one => one.Seed);
        int[] byLuck = [.. careless.Where(one => other.ContainsKey(one.Seed))
            .OrderByDescending(one => (one.MovesNeeded ?? LevelTrial.NoLimit) + (other[one.Seed].MovesNeeded ?? LevelTrial.NoLimit))
            .Select(static one => one.Seed)];
        if (Array.FindAll(byLuck, seed => !IsDull(seed)) is { Length: >= Attempts } lively)
        {
            byLuck = lively;
        }
        int candidates = Math.Min(Candidates, byLuck.Length);
        List<Row> kindestFirst = [.. Enumerable.Range(0, candidates)
            .Select(place => Play(byLuck[place * (byLuck.Length - 1) / (candidates - 1)]))
            .OrderByDescending(static row => row.Careless + row.Beginner)];
        // No row of pieces beats good play for ever.
        for (int place = kindestFirst.Count - 1; place >= 0 && kindestFirst.Count > Attempts; place--)
        {
            if (!CanCarefulWin(kindestFirst[place].Seed))
            {
                kindestFirst.RemoveAt(place);
            }
        }
        if (isEasy)
        {
            PutClosestLast(kindestFirst);
        }
        int[] places = isEasy ? s_placesOfEasy : s_places;
        Row[] chosen = [.. places.Select((place, attempt) => kindestFirst[Math.Min(place, kindestFirst.Count - 1 - attempt)])];
        HoldsUp = CountTries(chosen, static row => row.Careless) > MostTriesOfCareless || CountTries(chosen, static row => row.Beginner) > MostTriesOfBeginner;
        return [.. chosen.Select(static row => row.Seed)];
    }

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

    /// <summary>An easy level begins with a row that most players win, but only just.</summary>
    private static void PutClosestLast(List<Row> kindestFirst)
    {
        if (kindestFirst.Where(static row => row is { Careless: >= WinsOfFirstRow, Beginner: >= BeginnerWinsOfFirstRow }).MinBy(static row => Math.Abs(row.MovesLeft - MovesLeftAtBest)) is { } closest)
        {
            kindestFirst.Remove(closest);
            kindestFirst.Insert(Math.Min(s_placesOfEasy[0], kindestFirst.Count), closest);
        }
    }

    private bool IsDull(int seed)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(name, text, seed, limit);
        return FirstPieces.AreDull(level.Queue);
    }

    private bool CanCarefulWin(int seed)
    {
        CarefulPlayer good = new() { Slips = (1, 12) };
        return Enumerable.Range(0, TriesOfCareful).Any(chance => MovesLeftOf(good, seed, chance) is not null);
    }

    /// <summary>Different players of each kind, always the same pieces.</summary>
    private Row Play(int seed)
    {
        int[] careless = PlayAll(new CarelessPlayer(), seed);
        int[] beginner = PlayAll(new BeginnerPlayer(), seed);
        return new Row(seed, careless.Length / (float)TriesOfEach, beginner.Length / (float)TriesOfEach, careless.Length > 0 ? (float)careless.Average() : 0);
    }

    /// <summary>The moves left over in each try that is won.</summary>
    private int[] PlayAll(IPlayerProgram player, int seed) =>
        [.. Enumerable.Range(0, TriesOfEach).Select(chance => MovesLeftOf(player, seed, chance)).OfType<int>()];

    private int? MovesLeftOf(IPlayerProgram player, int seed, int chance)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(name, text, seed, limit, chance);
        return level.Play(player) == GameOverResult.Success ? level.MovesLimit.CurrentValue : null;
    }

    private sealed record Row(int Seed, float Careless, float Beginner, float MovesLeft);
}
