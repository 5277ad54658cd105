using System.Globalization;

namespace TavinWendle;

/// <summary>The cells that a lesson speaks of, written like "1,1 2,1". A level that lacks one of them is refused by the build.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LessonBoardAttribute : Attribute
{
    /// <summary>A piece will be put there.</summary>
    public string Free { get; set; } = "";

    /// <summary>A piece stands there.</summary>
    public string Filled { get; set; } = "";

    /// <summary>Cells that only have to be there.</summary>
    public string Cells { get; set; } = "";

    /// <summary>What the board lacks, in words.</summary>
    public IEnumerable<string> FindFaults(PieceType[,] board)
    {
        foreach ((string cells, string wanted, Predicate<PieceType> fits) in ((string, string, Predicate<PieceType>)[])
        [
            (Free, "a free cell", static piece => piece == PieceType.Free),
            (Filled, "a piece", static piece => piece is not (PieceType.Free or PieceType.Wall)),
            (Cells, "a cell", static piece => piece != PieceType.Wall),
        ])
        {
            foreach (string cell in cells.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                int[] at = [.. cell.Split(',').Select(static number => int.Parse(number, CultureInfo.InvariantCulture))];
                if (at[0] >= board.GetLength(0) || at[1] >= board.GetLength(1) || !fits(board[at[0], at[1]]))
                {
                    yield return $"the lesson of this level needs {wanted} at ({cell})";
                }
            }
        }
    }
}
