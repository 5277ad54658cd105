namespace TavinWendle;

/// <summary>What a level deals. Acorn after acorn bores, most of all before anything has begun.</summary>
public static class DealtPieces
{
    private const int Beginning = 12;
    private const int MostEqualAtFirst = 5;
    private const int MostEqual = 7;

    /// <summary>A level that deals one kind only means it so.</summary>
    /// <param name="moves">So many pieces are played.</param>
    public static bool AreDull(IEnumerable<PieceType> row, int moves)
    {
        PieceType[] pieces = [.. row];
        return Array.Exists(pieces, piece => piece != pieces[0])
            && (CountMostEqual(pieces.Take(Beginning)) > MostEqualAtFirst || CountMostEqual(pieces.Take(moves)) > MostEqual);
    }

    /// <summary>How often the same piece comes without another between, at most.</summary>
    private static int CountMostEqual(IEnumerable<PieceType> row)
    {
        int most = 0;
        int equal = 0;
        PieceType? last = null;
        foreach (PieceType piece in row)
        {
            equal = piece == last ? equal + 1 : 1;
            most = Math.Max(most, equal);
            last = piece;
        }
        return most;
    }
}
