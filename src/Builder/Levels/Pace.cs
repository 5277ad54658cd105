using TavinWendle.Engine;

namespace TavinWendle.Builder.Levels;

/// <summary>How a stage goes on after its first moves, as an average player lives it.</summary>
/// <param name="LastSurprise">When the last thing happens that the field or the stump held ready, as a share of all moves.</param>
/// <param name="Lull">The moves after it.</param>
/// <param name="OnlyPoints">The share of moves that come when everything but points is reached.</param>
/// <param name="SavedByCrystal">The share of moves that whoever buys a crystal saves, as soon as it wins the stage.</param>
/// <param name="PointsBefore">The points that he has by then.</param>
/// <param name="Wins">The share of tries that he wins.</param>
/// <param name="MovesLeft">What is left over when he wins.</param>
internal sealed record Pace(float LastSurprise, float Lull, float OnlyPoints, float SavedByCrystal, int PointsBefore, float Wins, float MovesLeft)
{
    private const float EarliestEnd = 0.5f;
    private const float LongestLull = 12;
    private const float MostOnlyPoints = 0.15f;
    private const float MostSavedByCrystal = 0.45f;
    private const int Tries = 16;
    private const int MostSteps = 400;

    /// <summary>After the opening one only feeds a hut, and for long.</summary>
    public bool IsSoonSpent => LastSurprise < EarliestEnd && Lull > LongestLull;

    public bool EndsWithPoints => OnlyPoints > MostOnlyPoints;

    /// <summary>One crystal, bought early, is the whole stage.</summary>
    public bool IsSoldForCrystal => SavedByCrystal > MostSavedByCrystal;

    /// <param name="begin">Begins a try; each number is another player.</param>
    public static Pace Of(Func<int, LevelWithoutView> begin)
    {
        Pace[] tries = [.. Enumerable.Range(0, Tries).Select(chance => Play(begin(chance)))];
        int[] points = [.. tries.Select(static one => one.PointsBefore).Where(static points => points > 0).Order()];
        float[] left = [.. tries.Select(static one => one.MovesLeft).Where(static moves => moves >= 0)];
        return new Pace(tries.Average(static one => one.LastSurprise), tries.Average(static one => one.Lull), tries.Average(static one => one.OnlyPoints),
            tries.Average(static one => one.SavedByCrystal),
            points.Length > 0 ? points[points.Length / 2] : 0, left.Length / (float)Tries, left.Length > 0 ? left.Average() : 0);
    }

    private static Pace Play(LevelWithoutView begun)
    {
        using LevelWithoutView level = begun;
        CarelessPlayer player = new();
        HashSet<(CellPoint Cell, PieceType Piece)> found = [.. Standing(level)];
        (int step, int lastSurprise, int onlyPointsFrom, int points, int? crystalAt) = (0, 0, 0, 0, null);
        while (step < MostSteps && level.Result == GameOverResult.Unknown)
        {
            bool isFloating = level.IsFloating;
            bool isSurprise = !isFloating && level.NextPiece is { } next && !IsOrdinary(next.CurrentType);
            crystalAt ??= !isFloating && BoardSight.Of(level).IsWonByCrystal(level.Goals) ? step : null;
            level.Move(player);
            // To put down what a merge has made belongs to the move before.
            step += isFloating ? 0 : 1;
            HashSet<(CellPoint, PieceType Piece)> left = [.. Standing(level)];
            (CellPoint, PieceType Piece)[] gone = [.. found.Where(one => !left.Contains(one))];
            found.ExceptWith(gone);
            // Two at once were laid there for each other.
            if (isSurprise || gone.Count(static one => IsOrdinary(one.Piece)) > 1 || Array.Exists(gone, static one => one.Piece.ToString()[0] == 'E'))
            {
                lastSurprise = step;
            }
            if (onlyPointsFrom == 0 && level.Goals.ArePointsLeftOver())
            {
                (onlyPointsFrom, points) = (step, GameManager.Instance.MissionController.GetCurrentScoreMission()!.CurrentValue);
            }
        }
        float moves = Math.Max(1, step);
        return new Pace(lastSurprise / moves, step - lastSurprise, onlyPointsFrom > 0 ? (step - onlyPointsFrom) / moves : 0,
            (step - (crystalAt ?? step)) / moves, points, 0,
            level.Result == GameOverResult.Success ? level.MovesLimit.CurrentValue : -1);
    }

    private static bool IsOrdinary(PieceType piece) => piece.ToString()[0] == 'A';

    private static IEnumerable<(CellPoint, PieceType)> Standing(LevelWithoutView level)
    {
        PieceType[,] pieces = level.Board.LogicMatrix;
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            if (pieces[cell.x, cell.y] is not (PieceType.None or PieceType.Free))
            {
                yield return (cell, pieces[cell.x, cell.y]);
            }
        }
    }
}
