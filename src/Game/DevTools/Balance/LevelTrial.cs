namespace TavinWendle;

/// <summary>Lets a program try a level many times without a limit, and answers how often it would win within one.</summary>
public sealed class LevelTrial
{
    private const int NoLimit = 120;
    private const int MostSteps = 600;

    private readonly List<Try> m_tries = [];

    private LevelTrial(string player) => Player = player;

    public string Player { get; }

    public IReadOnlyList<Try> Tries => m_tries;

    /// <summary>Tries that ended because the board was full or a bomb went off.</summary>
    public float LostAnyway => m_tries.Count(static one => one.MovesNeeded is null) / (float)m_tries.Count;

    /// <summary>The middle number of moves between two merges, at its worst in a try.</summary>
    public int LongestWait => Middle(static one => one.LongestWait);

    public float MovesPerMerge => m_tries.Sum(static one => one.Moves) / (float)Math.Max(1, m_tries.Sum(static one => one.Merges));

    /// <summary>The share of tries with two merges in one move.</summary>
    public float WithChains => m_tries.Count(static one => one.HasChain) / (float)m_tries.Count;

    public static LevelTrial Run(IPlayerProgram player, string name, string itemText, int firstSeed, int count)
    {
        LevelTrial trial = new(player.Name);
        for (int seed = firstSeed; seed < firstSeed + count; seed++)
        {
            trial.m_tries.Add(PlayOnce(player, name, itemText, seed));
        }

        return trial;
    }

    public float WinsWithin(int moves) => m_tries.Count(one => one.MovesNeeded <= moves) / (float)m_tries.Count;

    /// <summary>The smallest limit with which so many tries are won; nothing if too many are lost anyway.</summary>
    public int? LimitFor(float share)
    {
        List<int> needed = [.. m_tries.Select(static one => one.MovesNeeded ?? int.MaxValue).Order()];
        int moves = needed[Math.Min(needed.Count - 1, (int)MathF.Ceiling(share * needed.Count) - 1)];
        return moves == int.MaxValue ? null : moves;
    }

    /// <summary>
    /// One seed for each of ten attempts: three of middling luck, three from the kinder third, four from the kindest tenth.
    /// Whoever tries again is helped unseen.
    /// </summary>
    public IEnumerable<int> SeedsForAttempts()
    {
        List<Try> kindestFirst = [.. m_tries.OrderBy(static one => one.MovesNeeded ?? int.MaxValue)];
        int count = kindestFirst.Count;
        int[] places = [count / 2, (count / 2) + 1, (count / 2) - 1, count / 3, count / 4, count / 5, count / 10, count / 15, count / 20, count / 30];
        return places.Select(place => kindestFirst[place].Seed);
    }

    private static Try PlayOnce(IPlayerProgram player, string name, string itemText, int seed)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(name, itemText, seed, NoLimit);
        int lowest = NoLimit;
        int merges = 0;
        int inOneMove = 0;
        int wait = 0;
        int longestWait = 0;
        bool hasChain = false;
        for (int step = 0; step < MostSteps && level.Result == GameOverResult.Unknown; step++)
        {
            int before = level.Board.CurrentStep;
            bool isPartOfLastMove = level.IsFloating;
            level.Move(player);
            lowest = Math.Min(lowest, level.MovesLimit.CurrentValue);
            if (level.Board.CurrentStep == before)
            {
                continue;
            }

            int found = level.Board.LogicProcessor.CurrentStepMatches.Count;
            merges += found;
            inOneMove = isPartOfLastMove ? inOneMove + found : found;
            hasChain |= inOneMove > 1;
            wait = found > 0 ? 0 : isPartOfLastMove ? wait : wait + 1;
            longestWait = Math.Max(longestWait, wait);
        }

        int moves = NoLimit - lowest;
        return new Try(seed, level.Result == GameOverResult.Success ? moves : null, moves, merges, longestWait, hasChain);
    }

    private int Middle(Func<Try, int> value) => m_tries.Select(value).Order().ElementAt(m_tries.Count / 2);

    /// <summary>One try; moves that boxes and the sheriff gave are taken off.</summary>
    public sealed record Try(int Seed, int? MovesNeeded, int Moves, int Merges, int LongestWait, bool HasChain);
}
