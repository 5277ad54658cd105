namespace TavinWendle;

/// <summary>Lets a program try a level many times without a limit, and answers how often it would win within one.</summary>
public sealed class LevelTrial
{
    /// <summary>No level lets the player go on for so long.</summary>
    public const int NoLimit = 60;

    private const int MostSteps = 600;

    private readonly List<Try> m_tries = [];
    private readonly IPlayerProgram m_player;
    private readonly string m_name;
    private readonly string m_itemText;
    private readonly int m_firstSeed;

    /// <param name="itemText">The level as its file is stored.</param>
    public LevelTrial(IPlayerProgram player, string name, string itemText, int firstSeed) =>
        (m_player, m_name, m_itemText, m_firstSeed) = (player, name, itemText, firstSeed);

    public IReadOnlyList<Try> Tries => m_tries;

    /// <summary>Tries that ended because the board was full or a bomb went off.</summary>
    public float LostAnyway => Share(static one => one.IsStuck);

    /// <summary>The middle number of moves between two merges, at its worst in a try.</summary>
    public int LongestWait => Middle(static one => one.LongestWait);

    public float MovesPerMerge => m_tries.Sum(static one => one.Moves) / (float)Math.Max(1, m_tries.Sum(static one => one.Merges));

    /// <summary>The share of tries with two merges in one move.</summary>
    public float WithChains => Share(static one => one.HasChain);

    /// <summary>Tries it so many times more, each time with the next seed.</summary>
    public void Play(int count, int mostMoves = NoLimit)
    {
        for (int i = 0; i < count; i++)
        {
            m_tries.Add(PlayOnce(m_firstSeed + m_tries.Count, mostMoves));
        }
    }

    public float WinsWithin(int moves) => Share(one => one.MovesNeeded <= moves);

    /// <summary>The smallest limit with which so many tries are won; nothing if too many are lost anyway.</summary>
    public int? LimitFor(float share)
    {
        List<int> needed = [.. m_tries.Select(static one => one.MovesNeeded ?? int.MaxValue).Order()];
        int moves = needed[Math.Clamp((int)MathF.Ceiling(share * needed.Count) - 1, 0, needed.Count - 1)];
        return moves == int.MaxValue ? null : moves;
    }

    private Try PlayOnce(int seed, int mostMoves)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(m_name, m_itemText, seed, mostMoves);
        int limit = level.MovesLimit.CurrentValue;
        int lowest = limit;
        int merges = 0;
        int inOneMove = 0;
        int wait = 0;
        int longestWait = 0;
        bool hasChain = false;
        for (int step = 0; step < MostSteps && level.Result == GameOverResult.Unknown; step++)
        {
            int before = level.Board.CurrentStep;
            bool isPartOfLastMove = level.IsFloating;
            level.Move(m_player);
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

        int moves = limit - lowest;
        bool isWon = level.Result == GameOverResult.Success;
        bool isStuck = !isWon && (level.MovesLimit.CurrentValue > 0 || level.Board.CellsKiller is not null);
        return new Try(seed, isWon ? limit - Math.Min(lowest, level.MovesToSpare) : null, moves, merges, longestWait, hasChain, isStuck);
    }

    private float Share(Func<Try, bool> condition) => m_tries.Count(condition) / (float)Math.Max(1, m_tries.Count);

    private int Middle(Func<Try, int> value) => m_tries.Select(value).Order().ElementAt(m_tries.Count / 2);

    /// <summary>One try; moves that boxes and the sheriff gave are taken off.</summary>
    public sealed record Try(int Seed, int? MovesNeeded, int Moves, int Merges, int LongestWait, bool HasChain, bool IsStuck);
}
