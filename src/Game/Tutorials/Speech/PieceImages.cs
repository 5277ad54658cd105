using System.Text;

namespace TavinWendle;

/// <summary>Pieces inside a text: their names stand there in braces.</summary>
public static class PieceImages
{
    /// <summary>True if there was any.</summary>
    public static bool Insert(ref string text)
    {
        if (!text.Contains('{', StringComparison.Ordinal))
        {
            return false;
        }
        StringBuilder result = new(text);
        foreach (PieceType type in Enum.GetValues<PieceType>())
        {
            string placeholder = $"{{{type}}}";
            if (text.Contains(placeholder, StringComparison.Ordinal))
            {
                result.Replace(placeholder, $"<sprite name={NameOf(type)}>");
            }
        }
        bool isAny = result.Length != text.Length;
        text = result.ToString();
        return isAny;
    }

    private static string NameOf(PieceType type) => type switch
    {
        PieceType.BoosterClonePiece => "pieceBoosterClone",
        PieceType.BoosterLevelUp => "pieceBoosterLevelUp",
        _ => Piece.GetTextureOfType(type).Split('/')[^1],
    };
}
