namespace TavinWendle;

/// <summary>Knows the template of every type of piece. A world can replace some with its own.</summary>
public class PieceFactory
{
    private readonly Dictionary<PieceType, Piece?> m_pieces = [];

    public static PieceFactory Instance => RunningGame.Single<PieceFactory>();

    public void Initialize() => Clear();

    /// <summary>Forgets the templates: those of another world may differ.</summary>
    public void Clear() => m_pieces.Clear();

    public virtual string GetPiecePath(PieceType type) => GetPiecePath(LevelsController.Instance, type);

    public static string GetPiecePath(LevelsControllerEngine levels, PieceType type)
    {
        string world = levels.CurrentWorldName;
        return levels.IsPieceOverridden(type) ? $"Pieces/{world}/vaza_{world}_{type}" : $"Pieces/vaza_{type}";
    }

    /// <summary>The template of a type, which never lives itself.</summary>
    public SceneObject? GetPiece(PieceType type) => ResourcesManager.Instance.Load<SceneObject>(GetPiecePath(type));

    /// <summary>The rules of a type.</summary>
    public Piece? GetPieceAsPiece(PieceType type)
    {
        if (!m_pieces.TryGetValue(type, out Piece? piece))
        {
            m_pieces.Add(type, piece = GetPiece(type)?.GetComponent<Piece>());
        }
        return piece;
    }

    /// <summary>A piece from the pool of its type. The place is that below the parent.</summary>
    public SceneObject? FastInstantiate(PieceType pieceType, Vector3 position = default, SceneObject? parent = null) =>
        GetPiece(pieceType) is { } template ? FastInstantiate(template, position, parent) : null;

    public SceneObject FastInstantiate(SceneObject template, Vector3 position = default, SceneObject? parent = null) =>
        Pool.Of(template).Take(parent, position);

    /// <summary>Gives a piece back as it came. One that went with its scene is left alone.</summary>
    public void FastDestroy(Piece piece)
    {
        if (!piece.Exists())
        {
            return;
        }
        Tweens.Kill(piece.Host);
        piece.SetSortingLayer(Layers.Default);
        piece.SetSortingOrder(0);
        Pool.GiveBack(piece.Host);
    }
}
