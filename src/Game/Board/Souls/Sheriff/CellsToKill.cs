namespace TavinWendle;

/// <summary>
/// The sheriff's choice of cells: some beside A4 pieces, then cheap cells, and only when nothing else is left
/// the pieces that took the player long to build.
/// </summary>
internal sealed class CellsToKill
{
    private const int ChanceOfBetterPiece = 11;

    private readonly PieceType[,] m_matrix;

    // Taken and excluded cells are walls here.
    private readonly PieceType[,] m_open;
    private readonly List<CellPoint> m_chosen = [];
    private readonly List<CellPoint> m_nearKill = [];
    private readonly List<CellPoint> m_untouchable = [];
    private int m_remaining;

    private CellsToKill(PieceType[,] matrix, int count)
    {
        m_matrix = matrix;
        m_open = (PieceType[,])matrix.Clone();
        m_remaining = count;
    }

    public static List<CellPoint> Choose(PieceType[,] matrix, CellsKillerDef def)
    {
        CellsToKill choice = new(matrix, def.CountOfCellsToKill);
        choice.TakeAll(def.CountOfAffectedHighlevelPieces);
        return choice.m_chosen;
    }

    private static bool IsFreeToKill(PieceType type) => type is PieceType.Free or PieceType.A1 or PieceType.B1;

    private void TakeAll(CellPoint countBesideHighPieces)
    {
        int high = Math.Min(RandomUtils.IntRangeRandom(countBesideHighPieces.x, countBesideHighPieces.y), m_remaining);

        SetHighPiecesAside();
        TakeBesideHighPieces(high);
        if (m_remaining < 1)
        {
            return;
        }

        TakeCheapCells();
        if (m_remaining < 1)
        {
            return;
        }

        TakeFirst(Cells(m_open, type => type != PieceType.Wall).Shuffle());
        if (m_remaining < 1)
        {
            return;
        }

        TakeWithdrawnCells();
    }

    private void SetHighPiecesAside()
    {
        foreach (CellPoint cell in Cells(m_open, type => type != PieceType.Wall))
        {
            switch (m_open[cell.x, cell.y])
            {
                case PieceType.A4:
                    m_nearKill.Add(cell);
                    Exclude(cell);
                    break;
                case PieceType.A5 or PieceType.A6 or PieceType.E1:
                    m_untouchable.Add(cell);
                    Exclude(cell);
                    break;
            }
        }
    }

    /// <summary>At most one cell beside each A4 piece; its other neighbours are spared for now.</summary>
    private void TakeBesideHighPieces(int high)
    {
        foreach (CellPoint piece in m_nearKill.Shuffle())
        {
            List<CellPoint> neighbours = Neighbours(piece);
            CellPoint? cheap = neighbours.Shuffle().Cast<CellPoint?>().FirstOrDefault(cell => IsFreeToKill(m_open[cell!.Value.x, cell.Value.y]));
            if (cheap is not { } target)
            {
                continue;
            }

            if (high > 0)
            {
                high--;
                Take(target);
            }

            neighbours.ForEach(Exclude);
        }
    }

    private void TakeCheapCells()
    {
        List<CellPoint> cheap = Cells(m_open, IsFreeToKill).Shuffle();
        List<CellPoint> better = Cells(m_open, type => type == PieceType.A2).Shuffle();
        List<CellPoint> obstacles = Cells(m_open, type => type == PieceType.Obstacle).Shuffle();
        TakeOneByChance(obstacles);
        TakeOneByChance(better);
        TakeFirst(cheap);
    }

    private void TakeOneByChance(List<CellPoint> cells)
    {
        if (m_remaining > 0 && cells.Count > 0 && RandomUtils.IntRangeRandom(1, 100) < ChanceOfBetterPiece)
        {
            Take(cells[RandomUtils.IntRangeWithFixedSeed(0, cells.Count)]);
        }
    }

    private void TakeWithdrawnCells()
    {
        List<CellPoint> rest = Cells(m_matrix, type => type != PieceType.Wall);
        rest.RemoveAll(m_chosen.Contains);
        rest = rest.Shuffle();
        rest.Reverse();
        TakeFirst([.. rest.Where(cell => !m_untouchable.Contains(cell) && !m_nearKill.Contains(cell))]);
        TakeFirst([.. rest.Where(cell => !m_chosen.Contains(cell))]);
        if (m_remaining > 0)
        {
            Log.Warning("SelectCellsUsingSpecialRules finished, but remainingCountToKill == " + m_remaining);
        }
    }

    private void TakeFirst(List<CellPoint> cells)
    {
        foreach (CellPoint cell in cells.Take(m_remaining))
        {
            Take(cell);
        }
    }

    private void Take(CellPoint cell)
    {
        m_chosen.Add(cell);
        Exclude(cell);
        m_remaining--;
    }

    private void Exclude(CellPoint cell) => m_open[cell.x, cell.y] = PieceType.Wall;

    private List<CellPoint> Neighbours(CellPoint cell) =>
        [.. new CellPoint[] { new(cell.x - 1, cell.y), new(cell.x + 1, cell.y), new(cell.x, cell.y - 1), new(cell.x, cell.y + 1) }
            .Where(near => near.IsValid && near.x < m_matrix.GetLength(0) && near.y < m_matrix.GetLength(1))];

    private static List<CellPoint> Cells(PieceType[,] matrix, Func<PieceType, bool> isWanted)
    {
        List<CellPoint> cells = [];
        foreach (CellPoint cell in BoardCells.Of(matrix))
        {
            if (isWanted(matrix[cell.x, cell.y]))
            {
                cells.Add(cell);
            }
        }

        return cells;
    }
}
