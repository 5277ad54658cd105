namespace TavinWendle;

/// <summary>How a soul finds its view on the piece that it follows.</summary>
internal static class SoulBadge
{
    /// <summary>Hangs a view on the piece. It goes when the souls of the piece are drawn anew.</summary>
    public static T? Hang<T>(Piece? piece, string path) where T : SoulController
    {
        if (!HasPiece(piece))
        {
            return null;
        }
        T? view = ResourcesManager.Instance.Load<SceneObject>(path)?.Copy(piece.Host).GetComponent<T>();
        view?.Init(piece);
        return view;
    }

    /// <summary>The view that is a part of the piece. A piece without one shows nothing of the soul.</summary>
    public static T? Init<T>(Piece? piece) where T : SoulController
    {
        if (!HasPiece(piece))
        {
            return null;
        }
        T? view = piece.GetComponent<T>();
        view?.Init(piece);
        return view;
    }

    /// <summary>A place seen from the middle of the cell, as the piece sees it.</summary>
    public static Vector3 FromMiddleOfCell(Piece piece, Vector3 offset) => offset - piece.GameBoardPositionOffset + piece.DefaultOffset;

    private static bool HasPiece([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] Piece? piece)
    {
        if (piece is null)
        {
            Log.Error("Bad level config: Soul specified without piece");
        }
        return piece is not null;
    }
}
