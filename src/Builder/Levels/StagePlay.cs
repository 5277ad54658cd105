using System.Text.RegularExpressions;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>A finished level as players meet it: with its own limit, and with its own row of pieces at each attempt.</summary>
internal sealed partial class StagePlay
{
    /// <summary>Rows of these seeds were not looked at when the level was made.</summary>
    private const int FirstNewSeed = 500;
    private const int TriesOfRow = 6;
    private const int FirstTries = 40;
    private const float HardlyAnybodyLeft = 0.03f;

    private readonly string m_text;

    public StagePlay(PlannedLevel plan, string source)
    {
        Plan = plan;
        string limited = MovesOfLevel.Find(source) is null ? MovesOfLevel.Set(source, LevelTrial.NoLimit) : source;
        m_text = new ItemForm(static fault => throw new FormatException(fault.ToString())).Convert(ContentFile.Parse(limited, plan.File));
        IsRestless = HasMotion(source);
        Seeds = [.. Rows().Match(source).Groups[1].Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
    }

    public PlannedLevel Plan { get; }

    public bool IsRestless { get; }

    private int[] Seeds { get; }

    /// <summary>A belt, frogs, weather, a boss or runs of equal pieces keep the whole stage in motion.</summary>
    public static bool HasMotion(string source) => Restless().IsMatch(source);

    /// <summary>Begins an attempt, counted from 0. Each chance is another player of the same kind.</summary>
    public LevelWithoutView Begin(int attempt, int chance) =>
        LevelWithoutView.Begin(Plan.File, m_text, attempt < Seeds.Length ? Seeds[attempt] : NewSeed(attempt + chance), null, chance);

    /// <summary>How many tries such a player needs on average.</summary>
    public float CountTries(IPlayerProgram player)
    {
        float tries = 0;
        float left = 1;
        for (int attempt = 0; attempt < Seeds.Length; attempt++)
        {
            tries += left;
            left *= 1 - ShareOfWins(player, attempt);
            if (left < HardlyAnybodyLeft)
            {
                return tries;
            }
        }
        // Later rows are like any.
        return tries + (left / Math.Max(0.02f, WinsOnAnyRow(player, TriesOfRow * 4)));
    }

    /// <summary>How many of such players win at once.</summary>
    public float WinsAtFirst(IPlayerProgram player) => ShareOfWins(player, 0, FirstTries);

    /// <summary>Rows of pieces with which such a player never wins.</summary>
    public int CountHopelessRows(IPlayerProgram player)
    {
        int hopeless = 0;
        for (int attempt = 0; attempt < Seeds.Length; attempt++)
        {
            int chance = 0;
            while (chance < TriesOfRow * 2 && !IsWon(player, attempt, chance))
            {
                chance++;
            }
            hopeless += chance == TriesOfRow * 2 ? 1 : 0;
        }
        return hopeless;
    }

    public float WinsOnAnyRow(IPlayerProgram player, int tries)
    {
        int wins = 0;
        for (int row = 0; row < tries; row++)
        {
            using LevelWithoutView level = LevelWithoutView.Begin(Plan.File, m_text, NewSeed(row));
            wins += level.Play(player) == GameOverResult.Success ? 1 : 0;
        }
        return wins / (float)tries;
    }

    private int NewSeed(int number) => ((Plan.Index + 1) * 1000) + FirstNewSeed + number;

    private float ShareOfWins(IPlayerProgram player, int attempt, int tries = TriesOfRow) =>
        Enumerable.Range(0, tries).Count(chance => IsWon(player, attempt, chance)) / (float)tries;

    private bool IsWon(IPlayerProgram player, int attempt, int chance)
    {
        using LevelWithoutView level = Begin(attempt, chance);
        return level.Play(player) == GameOverResult.Success;
    }

    [GeneratedRegex("<(?:carousel|blackKnight|cellsKiller|modifiers)|\"(?:Swarm|Swamp|Blizzard|ChainMaster)| C1 |(?:A3 ){2}\\$R")]
    private static partial Regex Restless();

    [GeneratedRegex(" seeds=\"([^\"]*)\"")]
    private static partial Regex Rows();
}
