namespace TavinWendle;

/// <summary>Knows the template of every type of piece. A world can replace some with its own.</summary>
public partial class PieceFactory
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
}
