using System.Globalization;
using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>What came of letting programs play a level.</summary>
/// <param name="Refusal">Why it can't stay as it is; nothing if it can.</param>
/// <param name="Limit">The moves that fit its complexity.</param>
internal sealed record Verdict(string? Refusal, int Limit, IReadOnlyList<int> Seeds, string Numbers);

/// <summary>Plays one level until it is clear whether it is good, how many moves it should give, and which pieces it should deal.</summary>
internal sealed partial class LevelProof
{
    /// <summary>So long the sheriff waits before he takes cells away, again and again.</summary>
    public const int MovesOfSheriff = 10;

    private const int FewestMoves = 8;
    private const int FewestMovesOfSite = 12;
    private const int MostMoves = 52;
    private const int Glance = 8;
    private const int FirstLook = 40;
    private const int Tries = 100;
    private const int CasualTries = 200;
    private const int MoreMovesInLessons = 3;
    private const int MostMovesMore = 6;
    private const float WinsOfGold = 0.35f;

    private static readonly float[] s_carelessWins = [0.55f, 0.35f, 0.2f];
    // A little above what is promised, 95, 88 and 70 %: the tries behind a limit flatter it.
    private static readonly float[] s_carefulWins = [0.96f, 0.9f, 0.74f];
    private static readonly float[] s_luck = [1, 0.25f, 0.1f];

    private readonly string m_name;
    private readonly string m_text;
    private readonly int m_complexity;
    private readonly int m_firstSeed;
    private readonly bool m_isSheriffs;
    private readonly int m_fewestMoves;
    private readonly bool m_isRestless;
    private readonly bool m_isGold;
    private readonly LevelTrial m_careful;
    private readonly LevelTrial m_careless;
    private readonly LevelTrial m_beginner;

    /// <param name="source">The level as it stands in its file.</param>
    /// <param name="index">Its place in the plan: every level deals pieces of its own.</param>
    public LevelProof(string name, string source, int complexity, int index)
    {
        m_name = name;
        m_text = new ItemForm(static fault => throw new FormatException(fault.ToString())).Convert(ContentFile.Parse(source, name));
        m_complexity = complexity;
        m_isSheriffs = source.Contains("<cellsKiller", StringComparison.Ordinal);
        m_firstSeed = (index + 1) * 1000;
        m_isRestless = StagePlay.HasMotion(source);
        m_isGold = source.Contains("Collect_Coin", StringComparison.Ordinal);
        m_fewestMoves = Bombs().Matches(source).Select(static bomb => int.Parse(bomb.Groups[1].Value, CultureInfo.InvariantCulture) + 1)
            .Append(source.Contains("<building>", StringComparison.Ordinal) ? FewestMovesOfSite : FewestMoves).Max();
        m_careful = Trial(new CarefulPlayer());
        m_careless = Trial(new CarelessPlayer());
        m_beginner = Trial(new BeginnerPlayer());
    }

    public Verdict Judge(bool isRest, bool isLesson)
    {
        if (m_isSheriffs)
        {
            return JudgeSheriffs();
        }
        if (FindLull() is { } lull)
        {
            return RefuseWith(lull, "");
        }
        m_careful.Play(Glance);
        if (m_careful.LostAnyway > 0.2f)
        {
            return Refuse("fills up");
        }
        m_careful.Play(FirstLook - Glance);
        if (m_careful.LostAnyway > 0.08f)
        {
            return Refuse("fills up");
        }
        if (m_careful.LimitFor(s_carefulWins[m_complexity - 1]) is null or > MostMoves + 4)
        {
            return Refuse("too long");
        }
        PlayAll(FirstLook);
        return FindFault(isRest) is { } fault ? Refuse(fault) : Accept(FindLimit()!.Value + (isLesson ? MoreMovesInLessons : 0), MostMovesMore);
    }

    /// <summary>For a level that a person made: it gets what it lacks, and its faults are only told.</summary>
    /// <param name="limit">What the person has set, if anything.</param>
    public Verdict Fit(int? limit, bool isLesson)
    {
        if (m_isSheriffs)
        {
            return JudgeSheriffs();
        }
        PlayAll(0);
        string? fault = FindFault(isRest: true);
        return (limit ?? FindLimit() + (isLesson ? MoreMovesInLessons : 0)) is { } moves ? Accept(moves, limit is null ? MostMovesMore : 0) with { Refusal = fault } : Refuse(fault ?? "can't be won");
    }

    /// <summary>One line on how the programs do within so many moves.</summary>
    private string Describe(int limit) =>
        $"{limit} moves: careful {m_careful.WinsWithin(limit):P0}, careless {m_careless.WinsWithin(limit):P0}, beginner {m_beginner.WinsWithin(limit):P0}; "
        + $"a merge every {m_careful.MovesPerMerge:0.0} moves, longest wait {m_careful.LongestWait}, chains {m_careful.WithChains:P0}, full {m_careful.LostAnyway:P0}";

    /// <summary>The fewest moves with which players win as often as the complexity promises. Beginners are helped by kind rows of pieces.</summary>
    private int? FindLimit()
    {
        int? careful = m_careful.LimitFor(s_carefulWins[m_complexity - 1]);
        // Most players don't look for large merges, and coins come from little else.
        int? careless = m_careless.LimitFor(m_isGold ? WinsOfGold : s_carelessWins[m_complexity - 1]);
        return careful is null || careless is null ? null : Math.Max(careful.Value, careless.Value);
    }

    /// <summary>The sheriff has his own ten moves, again and again: who has no more room loses.</summary>
    private Verdict JudgeSheriffs()
    {
        m_careful.Play(Tries);
        m_careless.Play(CasualTries);
        m_beginner.Play(CasualTries);
        float careless = m_careless.WinsWithin(LevelTrial.NoLimit);
        string? refusal = m_careful.WinsWithin(LevelTrial.NoLimit) < s_carefulWins[m_complexity - 1] - 0.2f || careless < s_carelessWins[m_complexity - 1] - 0.1f ? "too hard"
            : careless > s_carelessWins[m_complexity - 1] + 0.3f ? "too easy"
            : null;
        return refusal is null
            ? new Verdict(null, MovesOfSheriff, new SeedChoice(m_name, m_text, MovesOfSheriff, m_complexity).Choose(m_careless.Tries, m_beginner.Tries), Describe(LevelTrial.NoLimit))
            : RefuseWith(refusal, Describe(LevelTrial.NoLimit));
    }

    private static Verdict RefuseWith(string reason, string numbers) => new(reason, 0, [], numbers);

    private void PlayAll(int carefulTries)
    {
        m_careful.Play(Tries - carefulTries);
        m_careless.Play(CasualTries);
        m_beginner.Play(CasualTries);
    }

    private string? FindFault(bool isRest) => FindLimit() is not { } limit || limit > MostMoves ? "too long"
        : limit < m_fewestMoves ? "too short"
        : m_careful.LostAnyway > (isRest ? 0.05f : 0.02f) ? "fills up"
        : m_careful.WinsWithin(2) > 0.05f ? "won by the first drop"
        : IsDull(isRest) ? "slow"
        : !isRest && IsLucky(limit) ? "lucky"
        : null;

    /// <summary>The opening must not be all, points no tail, and nobody buys the whole level with a crystal.</summary>
    private string? FindLull()
    {
        Pace pace = Pace.Of(chance => LevelWithoutView.Begin(m_name, m_text, m_firstSeed + chance, LevelTrial.NoLimit));
        return pace.EndsWithPoints ? "ends with points" : pace.IsSoldForCrystal ? "sold for a crystal" : pace.IsSoonSpent && !m_isRestless ? "soon spent" : null;
    }

    /// <summary>Finds the rows of pieces, and gives two moves more as long as somebody would be held up.</summary>
    private Verdict Accept(int limit, int mostMore)
    {
        SeedChoice choice = new(m_name, m_text, limit, m_complexity);
        IReadOnlyList<int> seeds = choice.Choose(m_careless.Tries, m_beginner.Tries);
        return choice.HoldsUp && mostMore > 0 ? Accept(limit + 2, mostMore - 2) : new Verdict(null, limit, seeds, Describe(limit));
    }

    private Verdict Refuse(string reason) => RefuseWith(reason, Describe(m_careful.LimitFor(0.88f) ?? LevelTrial.NoLimit));

    /// <summary>Who waits for coins merges seldom, and hardly ever twice in a move.</summary>
    private bool IsDull(bool isRest) => !m_isGold && HasFewMerges(isRest);

    private bool HasFewMerges(bool isRest) =>
        m_careful.MovesPerMerge > (isRest ? 3.2f : 2.6f) || m_careful.LongestWait > 5 || m_careful.WithChains < (isRest ? 0.35f : 0.65f);

    private bool IsLucky(int limit)
    {
        LevelTrial random = Trial(new RandomPlayer());
        random.Play(80, limit);
        return random.WinsWithin(limit) > s_luck[m_complexity - 1];
    }

    private LevelTrial Trial(IPlayerProgram player) => new(player, m_name, m_text, m_firstSeed);

    [GeneratedRegex("\"TimeBombBuffSoul\" targetDuration=\"(\\d+)\"")]
    private static partial Regex Bombs();
}
