namespace TavinWendle;

/// <summary>
/// What a player sees of the board, to think a move through without touching it: pieces, cells that are shut,
/// and what wants to be hit.
/// </summary>
public sealed class BoardSight
{
    private const int EnoughForMerge = 3;

    private readonly PieceType[,] m_pieces;
    private readonly bool[,] m_isShut;
    private readonly float[,] m_wish;
    private readonly List<CellPoint> m_region = [];

    private BoardSight(PieceType[,] pieces, bool[,] isShut, float[,] wish)
    {
        m_pieces = pieces;
        m_isShut = isShut;
        m_wish = wish;
    }

    public int Width => m_pieces.GetLength(0);

    public int Height => m_pieces.GetLength(1);

    public PieceType this[CellPoint cell] => m_pieces[cell.x, cell.y];

    /// <summary>Obstacles and fog want merges beside them; so do pieces that carry what the level collects.</summary>
    public static BoardSight Of(GameBoard board)
    {
        PieceType[,] pieces = board.GetLogicMatrixClone();
        bool[,] isShut = new bool[pieces.GetLength(0), pieces.GetLength(1)];
        float[,] wish = new float[pieces.GetLength(0), pieces.GetLength(1)];
        foreach (CellPoint cell in BoardCells.Of(pieces))
        {
            bool isFogged = (board.GetCellModifiers(cell) & CellModifierType.FogOfWar) != 0;
            PieceSoul? soul = board.GetSoulForCellPoint(cell);
            isShut[cell.x, cell.y] = isFogged
                || soul?.GetLogicProcessesByType<ICellMatchProcess>().Exists(static process => !process.IsCellCanBeInMatch(PieceType.A1)) == true;
            wish[cell.x, cell.y] = (isFogged ? 2 : 0)
                + (soul?.IsHasType<BlockerSoul>() == true ? 6 : 0)
                + (soul?.IsHasType<PieceWithCargoSoul>() == true ? 20 : 0);
        }

        return new BoardSight(pieces, isShut, wish);
    }

    public bool IsOpen(CellPoint cell) => m_pieces[cell.x, cell.y] == PieceType.Free && !m_isShut[cell.x, cell.y];

    /// <summary>Fog or a soul keeps the cell out of all merges.</summary>
    public bool IsShut(CellPoint cell) => m_isShut[cell.x, cell.y];

    public IEnumerable<CellPoint> OpenCells()
    {
        for (int i = 0; i < Width * Height; i++)
        {
            CellPoint cell = new(i / Height, i % Height);
            if (IsOpen(cell))
            {
                yield return cell;
            }
        }
    }

    public BoardSight Without(CellPoint cell)
    {
        PieceType[,] pieces = (PieceType[,])m_pieces.Clone();
        pieces[cell.x, cell.y] = PieceType.Free;
        return new BoardSight(pieces, m_isShut, m_wish);
    }

    public float WishAt(CellPoint cell) => m_wish[cell.x, cell.y];

    public bool Contains(CellPoint cell) => cell.IsValid && cell.x < Width && cell.y < Height;

    /// <summary>The board after a piece was dropped there, with all merges, what they made and how much they touched.</summary>
    public Outcome Drop(PieceType piece, CellPoint cell)
    {
        PieceType[,] pieces = (PieceType[,])m_pieces.Clone();
        BoardSight after = new(pieces, m_isShut, m_wish);
        int merges = 0;
        int merged = 0;
        float touched = 0;
        pieces[cell.x, cell.y] = piece;
        while (NextOf(piece) is var next && next != PieceType.None && after.FindRegion(cell, piece) is { Count: >= EnoughForMerge } region)
        {
            foreach (CellPoint taken in region)
            {
                touched += m_wish[taken.x, taken.y];
                pieces[taken.x, taken.y] = PieceType.Free;
                foreach (CellPoint beside in after.Beside(taken))
                {
                    touched += m_isShut[beside.x, beside.y] ? m_wish[beside.x, beside.y] : 0;
                }
            }

            merges++;
            merged += region.Count;
            piece = next;
            pieces[cell.x, cell.y] = piece;
        }

        return new Outcome(after, piece, merges, merged, touched);
    }

    /// <summary>The equal pieces that hang together with this cell.</summary>
    public List<CellPoint> FindRegion(CellPoint cell, PieceType piece)
    {
        m_region.Clear();
        m_region.Add(cell);
        for (int i = 0; i < m_region.Count; i++)
        {
            foreach (CellPoint beside in Beside(m_region[i]))
            {
                if (m_pieces[beside.x, beside.y] == piece && !m_isShut[beside.x, beside.y] && !m_region.Contains(beside))
                {
                    m_region.Add(beside);
                }
            }
        }

        return m_region;
    }

    public IEnumerable<CellPoint> Beside(CellPoint cell)
    {
        CellPoint left = new(cell.x - 1, cell.y);
        CellPoint right = new(cell.x + 1, cell.y);
        CellPoint below = new(cell.x, cell.y - 1);
        CellPoint above = new(cell.x, cell.y + 1);
        if (Contains(left))
        {
            yield return left;
        }

        if (Contains(right))
        {
            yield return right;
        }

        if (Contains(below))
        {
            yield return below;
        }

        if (Contains(above))
        {
            yield return above;
        }
    }

    private static PieceType NextOf(PieceType piece) =>
        PieceFactory.Instance.GetPieceAsPiece(piece) is { Behaviour: not (PieceBehaviour.Walking or PieceBehaviour.Teleporting) } template
            ? template.NextType
            : PieceType.None;

    /// <summary>A move thought through.</summary>
    public readonly record struct Outcome(BoardSight Board, PieceType Made, int Merges, int MergedPieces, float Touched);
}
