namespace TavinWendle;

// The piece that stands on each cell.
public partial class GameBoardRenderer
{
    private readonly Dictionary<CellPoint, Piece> m_pieces = [];
    private readonly List<SceneObject> m_dummyPieces = [];
    private bool m_isAstray;

    public IReadOnlyDictionary<CellPoint, Piece> Pieces => m_pieces;

    /// <summary>A piece on the field of which the board does not know.</summary>
    public Piece InstantiatePieceOnTheField(CellPoint point, PieceType type)
    {
        Piece template = PieceFactory.Instance.GetPieceAsPiece(type)!;
        Vector3 position = GetPositionForPieceTypeInCell(point, template);
        return PieceFactory.Instance.FastInstantiate(template.Host, position, Host).GetComponent<Piece>()!;
    }

    public SceneObject AddPieceToBoard(PieceType type, CellPoint point, int skin, PieceSoul? soul)
    {
        if (m_pieces.TryGetValue(point, out Piece? existing))
        {
            Log.Warning($"Can't set {type} to cell {point} - it's already occupied with {existing.CurrentType}");
            m_isAstray = true;
            return existing.Host;
        }
        Piece piece = InstantiatePieceOnTheField(point, type);
        m_pieces.Add(point, piece);
        piece.SetSkin(skin);
        if (piece.Grounded)
        {
            AddFilledCell(point, animated: !PreviewMode);
        }
        if (!PreviewMode || type is PieceType.E2 or PieceType.E3 or PieceType.E4)
        {
            AddSoulRelatedGraphics(piece, soul);
        }
        if (PreviewMode)
        {
            piece.EnablePreviewMode();
        }
        return piece.Host;
    }

    /// <summary>
    /// A further view of a piece, for an animation. One that respects fast-forward disappears when the animations are cut
    /// short; any other is given back by whoever asked for it.
    /// </summary>
    public virtual Piece AddDummyPieceToBoard(CellPoint point, PieceType type, bool respectFastForward, int skin)
    {
        Piece piece = InstantiatePieceOnTheField(point, type);
        piece.SetSkin(skin);
        foreach (IDummyPiece part in piece.Host.FindAll<IDummyPiece>(inactive: true))
        {
            part.InitDummyPiece();
        }
        if (respectFastForward)
        {
            m_dummyPieces.Add(piece.Host);
        }
        return piece;
    }

    public Piece? GetPieceAt(CellPoint point) => m_pieces.GetValueOrDefault(point);

    public void SetPieceAt(CellPoint point, Piece piece)
    {
        if (m_pieces.Remove(point, out Piece? other) && other != piece)
        {
            PieceFactory.Instance.FastDestroy(other);
            m_isAstray = true;
        }
        m_pieces.Add(point, piece);
    }

    public bool IsHasPieceAt(CellPoint point) => GetPieceAt(point).Exists();

    /// <summary>Forgets the piece of a cell without destroying it.</summary>
    public Piece? RemovePieceAt(CellPoint point) => m_pieces.Remove(point, out Piece? piece) ? piece : null;

    /// <summary>Answers the piece, unless it is destroyed.</summary>
    public Piece? RemovePieceFromBoard(CellPoint point, bool destroy)
    {
        Piece? piece = RemovePieceAt(point);
        if (destroy && piece is not null)
        {
            PieceFactory.Instance.FastDestroy(piece);
            return null;
        }
        return piece;
    }

    /// <summary>
    /// The piece belongs to the other cell from now on; whoever calls moves its object there. Nothing while an earlier step
    /// still has a piece on its way: then the board is put right as soon as all has been shown.
    /// </summary>
    public SceneObject? MovePieceAcrossBoard(CellPoint from, CellPoint to)
    {
        if (m_pieces.ContainsKey(to) || !m_pieces.Remove(from, out Piece? piece))
        {
            m_isAstray = true;
            return null;
        }
        m_pieces.Add(to, piece);
        return piece.Host;
    }

    public virtual SceneObject SwapPieceOnBoard(CellPoint point, PieceType newType, bool allowRemoveFilledCell, int skin)
    {
        if (newType == PieceType.B2 && GetPieceAt(point) is { CurrentType: PieceType.B3 } kept)
        {
            return kept.Host;
        }
        SceneObject piece = UpgradePieceOnBoard(point, newType, allowRemoveFilledCell, skin);
        UpdateSoulGraphicsForPiece(piece.GetComponent<Piece>());
        return piece;
    }

    public SceneObject UpgradePieceOnBoard(CellPoint point, PieceType newType, bool allowRemoveFilledCell, int skin)
    {
        if (allowRemoveFilledCell && PieceFactory.Instance.GetPieceAsPiece(newType) is { Grounded: false })
        {
            RemoveFilledCell(point, animated: true);
        }
        RemovePieceFromBoard(point, destroy: true);
        return AddPieceToBoard(newType, point, skin, null);
    }

    /// <summary>The cell of a piece; (0, 0) if it stands on none.</summary>
    public CellPoint GetCellPointForPiece(Piece piece)
    {
        foreach ((CellPoint point, Piece known) in m_pieces)
        {
            if (known == piece)
            {
                return point;
            }
        }
        return default;
    }

    /// <summary>Shows anew what belongs to the piece on its cell.</summary>
    public virtual void UpdateSoulGraphicsForPiece(Piece? piece)
    {
        if (piece is null)
        {
            return;
        }
        piece.ClearSoulControllers();
        foreach (PieceSoul soul in LogicProcessor.GetSoulByDependency(SoulDependency.Piece, GetCellPointForPiece(piece), CurrentGameBoard.Souls))
        {
            soul.CreateGraphicsForPiece(piece);
        }
    }

    public static void AddSoulRelatedGraphics(Piece piece, PieceSoul? soul) => soul?.CreateGraphicsForPiece(piece);
}
