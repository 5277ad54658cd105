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
        int equal = 0;
        for (int i = 0; i < Math.Min(Looked, pieces.Length) && equal <= MostEqual; i++)
        {
            equal = i > 0 && pieces[i] == pieces[i - 1] ? equal + 1 : 1;
        }
        return equal > MostEqual && Array.Exists(pieces, piece => piece != pieces[0]);
    }
}
