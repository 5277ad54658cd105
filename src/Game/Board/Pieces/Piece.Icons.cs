namespace TavinWendle;

public partial class Piece
{
    /// <summary>The icon id under which goals, dialogs and hints show a type.</summary>
    public static string GetTextureOfType(PieceType type)
    {
        string icon = $"Pieces/Icon/{type}";
        if (Library.Current.FindSprite(icon) is not null)
        {
            return icon;
        }
        if (PieceFactory.Instance.GetPiece(type) is not { } template)
        {
            return Missing("template");
        }
        if (template.GetComponent<Piece>() is not { } piece)
        {
            return Missing(nameof(Piece));
        }
        return piece.GetComponent<SpriteLoader>()?.TexturePath ?? Missing(nameof(SpriteLoader));

        string Missing(string what)
        {
            Log.Error($"Piece.GetTextureOfType - {type} has no {what}");
            return "";
        }
    }
}
