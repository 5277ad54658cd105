namespace TavinWendle;

/// <summary>What a level deals first. Acorn after acorn bores before anything has begun.</summary>
public static class FirstPieces
{
    private const int Looked = 12;
    private const int MostEqual = 5;

    /// <summary>A level that deals one kind only means it so.</summary>
    public static bool AreDull(IEnumerable<PieceType> row)
    {
        PieceType[] pieces = [.. row];
        return CountMostEqual(pieces.Take(Looked)) > MostEqual && Array.Exists(pieces, piece => piece != pieces[0]);
    }

    /// <summary>How often the same piece comes without another between, at most.</summary>
    public static int CountMostEqual(IEnumerable<PieceType> row)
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
