using System.Globalization;
using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>Proves a level whose pieces are all written down: there is a way, and one has to think to find it.</summary>
internal static class RoadProof
{
    private const int FewestMoves = 9;
    private const int MostMoves = 24;
    private const int PiecesAfterLast = 2;

    /// <summary>So many pieces, drawn once and for ever.</summary>
    public static string DrawRow(SubtractiveGenerator chance)
    {
        PieceType[] row;
        do
        {
            row = [.. Enumerable.Range(0, MostMoves + 12).Select(_ => chance.Next(0, 91) switch { < 58 => PieceType.A1, < 83 => PieceType.A2, _ => PieceType.A3 })];
        }
        while (DealtPieces.AreDull(row, MostMoves));
        return string.Join(' ', row);
    }

    public static Verdict Judge(LevelDraft draft)
    {
        string text = Convert(draft.Plan.File, draft.Write(LevelTrial.NoLimit, []));
        int wanted = draft.Goals[0].Count;
        IPlayerProgram? solver;
        int moves;
        using (LevelWithoutView level = LevelWithoutView.Begin(draft.Plan.File, text, 0))
        {
            solver = new RoadSearch().Solve(level, wanted, MostMoves, out moves);
        }
        if (solver is null)
        {
            return new Verdict("too long", 0, [], "");
        }
        if (moves < FewestMoves)
        {
            return new Verdict("too short", 0, [], "");
        }
        int limit = moves + (draft.Plan.Complexity == 2 ? 4 : 2);
        if (!IsWon(draft, text, solver, moves))
        {
            return new Verdict("not confirmed", 0, [], "");
        }
        if (IsWon(draft, text, new CarefulPlayer(), limit))
        {
            return new Verdict("lucky", 0, [], "");
        }
        draft.First = string.Join(' ', draft.First.Split(' ').Take(limit + PiecesAfterLast));
        return new Verdict(null, limit, [], string.Create(CultureInfo.InvariantCulture, $"solved in {moves} moves"));
    }

    /// <summary>Looks whether there still is a way within the limit of a level that exists.</summary>
    public static Verdict Confirm(string name, string source, int wanted, int limit)
    {
        string text = Convert(name, source);
        using LevelWithoutView level = LevelWithoutView.Begin(name, text, 0, limit);
        IPlayerProgram? solver = new RoadSearch().Solve(level, wanted, limit, out int moves);
        return solver is not null && level.Play(solver) == GameOverResult.Success
            ? new Verdict(null, limit, [], string.Create(CultureInfo.InvariantCulture, $"solved in {moves} of {limit} moves"))
            : new Verdict("no way found", limit, [], $"{limit} moves");
    }

    private static string Convert(string name, string source) =>
        new ItemForm(static fault => throw new FormatException(fault.ToString())).Convert(ContentFile.Parse(source, name));

    private static bool IsWon(LevelDraft draft, string text, IPlayerProgram player, int limit)
    {
        using LevelWithoutView level = LevelWithoutView.Begin(draft.Plan.File, text, 0, limit);
        return level.Play(player) == GameOverResult.Success;
    }
}
