namespace TavinWendle;

/// <summary>The piece that stands on each cell.</summary>
internal sealed class StandingPieces(GameBoardRenderer board)
{
    private readonly Dictionary<CellPoint, Piece> m_pieces = [];
    private readonly List<SceneObject> m_dummyPieces = [];

    /// <summary>A piece was not where a record looked for it: the board is to be put right.</summary>
    public bool IsAstray { get; set; }

    public IReadOnlyDictionary<CellPoint, Piece> Pieces => m_pieces;

    public Piece InstantiatePieceOnTheField(CellPoint point, PieceType type)
    {
        Piece template = PieceFactory.Instance.GetPieceAsPiece(type)!;
        Vector3 position = board.GetPositionForPieceTypeInCell(point, template);
        return PieceFactory.Instance.FastInstantiate(template.Host, position, board.Host).GetComponent<Piece>()!;
    }

    public SceneObject AddPieceToBoard(PieceType type, CellPoint point, int skin, PieceSoul? soul)
    {
        if (m_pieces.TryGetValue(point, out Piece? existing))
        {
            Log.Warning($"Can't set {type} to cell {point} - it's already occupied with {existing.CurrentType}");
            IsAstray = true;
            return existing.Host;
        }
        Piece piece = InstantiatePieceOnTheField(point, type);
        m_pieces.Add(point, piece);
        piece.Host.Active = !board.IsUnderFog(point);
        piece.SetSkin(skin);
        if (piece.Grounded)
        {
            board.AddFilledCell(point, animated: !board.PreviewMode);
        }
        if (!board.PreviewMode || piece.IsObstacle)
        {
            // Even in a small picture, obstacles look as worn as they are.
            AddSoulRelatedGraphics(piece, soul);
        }
        if (board.PreviewMode)
        {
            piece.EnablePreviewMode();
        }
        return piece.Host;
    }

    public Piece AddDummyPieceToBoard(CellPoint point, PieceType type, bool respectFastForward, int skin)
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

    public void DismissDummies()
    {
        foreach (SceneObject dummy in m_dummyPieces)
        {
            if (dummy.Exists() && dummy.IsActive)
            {
                PieceFactory.Instance.FastDestroy(dummy.GetComponent<Piece>()!);
            }
        }
        m_dummyPieces.Clear();
    }

    public Piece? GetPieceAt(CellPoint point) => m_pieces.GetValueOrDefault(point);

    public void SetPieceAt(CellPoint point, Piece piece)
    {
        if (m_pieces.Remove(point, out Piece? other) && other != piece)
        {
            PieceFactory.Instance.FastDestroy(other);
            IsAstray = true;
        }
        m_pieces.Add(point, piece);
    }

    public bool IsHasPieceAt(CellPoint point) => GetPieceAt(point).Exists();

    public Piece? RemovePieceAt(CellPoint point) => m_pieces.Remove(point, out Piece? piece) ? piece : null;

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

    public SceneObject? MovePieceAcrossBoard(CellPoint from, CellPoint to)
    {
        if (m_pieces.ContainsKey(to) || !m_pieces.Remove(from, out Piece? piece))
        {
            IsAstray = true;
            return null;
        }
        m_pieces.Add(to, piece);
        return piece.Host;
    }

    public SceneObject SwapPieceOnBoard(CellPoint point, PieceType newType, bool allowRemoveFilledCell, int skin)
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
            board.RemoveFilledCell(point, animated: true);
        }
        RemovePieceFromBoard(point, destroy: true);
        return AddPieceToBoard(newType, point, skin, null);
    }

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

    public void UpdateSoulGraphicsForPiece(Piece? piece)
    {
        if (piece is null)
        {
            return;
        }
        piece.ClearSoulControllers();
        foreach (PieceSoul soul in board.LogicProcessor.GetSoulByDependency(SoulDependency.Piece, GetCellPointForPiece(piece), board.CurrentGameBoard.Souls))
        {
            soul.CreateGraphicsForPiece(piece);
        }
    }

    public static void AddSoulRelatedGraphics(Piece piece, PieceSoul? soul) => soul?.CreateGraphicsForPiece(piece);
}
