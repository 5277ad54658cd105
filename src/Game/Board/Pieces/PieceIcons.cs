using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Puts pictures of pieces into sentences, where their names stand in braces.</summary>
public static class PieceIcons
{
    private const string John = "iconJohn_ef";

    private static readonly (string Icon, string InText)[] s_otherNames =
    [
        ("boosterClonePiece", "pieceBoosterClone"), ("boosterLevelUp", "pieceBoosterLevelUp"), ("mapIconHeart", "iconHeart_ef"), ("iconCoin_inapp", "iconCoin"),
        ("iconCoin_gs", "iconCoin"),
    ];

    /// <summary>"{Saw}" becomes the lightning itself. Other braces stay.</summary>
    public static string AddImageInText(string text)
    {
        foreach (PieceType piece in EnumUtils.GetValues<PieceType>())
        {
            string place = $"{{{piece}}}";
            if (text.Contains(place, StringComparison.Ordinal))
            {
                string picture = $"<sprite name={NameOf(piece)}>";
                text = text.Replace(place, piece == PieceType.Coin ? $"<size=25>{picture}</size>" : picture, StringComparison.Ordinal);
            }
        }
        return text;
    }

    /// <summary>A picture and how much of it, for a line of words. The number keeps a little off the picture.</summary>
    public static string Amount(string icon, string amount) => $"<sprite name={icon}><size=55%>\u00a0</size>{amount}";

    private static string NameOf(PieceType piece)
    {
        if (piece == PieceType.Helicopter)
        {
            return John;
        }
        string icon = Piece.GetTextureOfType(piece);
        return s_otherNames.Aggregate(icon[(icon.LastIndexOf('/') + 1)..], static (name, other) =>
            name.Replace(other.Icon, other.InText, StringComparison.OrdinalIgnoreCase));
    }
}
