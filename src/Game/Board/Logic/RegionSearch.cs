using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>Cells, their neighbours and regions of equal pieces.</summary>
internal sealed class RegionSearch(LogicProcessor rules)
{
    private const int DefaultFieldSize = 6;

    private int FieldWidth => rules.FieldSettings?.FieldWidth ?? DefaultFieldSize;
    private int FieldHeight => rules.FieldSettings?.FieldHeight ?? DefaultFieldSize;

    public bool IsCellExists(CellPoint point) => point.x >= 0 && point.x < FieldWidth && point.y >= 0 && point.y < FieldHeight;

    public bool IsCellIsBlockedFor(CellPoint point, PieceType pieceType, Dictionary<object, PieceSoul>? souls = null)
    {
        foreach (ICellBlockProcess process in rules.GetLogicProcessesByType<ICellBlockProcess>(point, souls))
        {
            if (process.IsCellBlocked(pieceType))
            {
                return true;
            }
        }
        return false;
    }

    public List<CellPoint> GetCellsWithPieceWithBehaviour(PieceBehaviour behaviour) =>
        FindCells(rules.LogicMatrix, type => type != PieceType.None && BehaviourOf(type) == behaviour);

    public List<CellPoint> FindAllCellsWithType(PieceType pieceType) => FindAllCellWithObjectOfType(pieceType, rules.LogicMatrix);

    public List<CellPoint> FindAllCellWithObjectOfType(PieceType pieceType, PieceType[,]? matrix = null) =>
        FindCells(matrix ?? rules.CurrentGameBoard.LogicMatrix, type => type == pieceType);

    public static bool IsAnyPieceWithTypeOnBoard(PieceType pieceType, PieceType[,] matrix)
    {
        foreach (PieceType type in matrix)
        {
            if (type == pieceType)
            {
                return true;
            }
        }
        return false;
    }

    public static bool IsFreeCellsOnBoard(PieceType[,] matrix) => IsAnyPieceWithTypeOnBoard(PieceType.Free, matrix);

    public List<CellPoint> GetCellsNearPoint(CellPoint point)
    {
        List<CellPoint> cells = new(4);
        AddCell(new CellPoint(point.x - 1, point.y));
        AddCell(new CellPoint(point.x + 1, point.y));
        AddCell(new CellPoint(point.x, point.y - 1));
        AddCell(new CellPoint(point.x, point.y + 1));
        return cells;

        void AddCell(CellPoint cell)
        {
            if (IsCellExists(cell))
            {
                cells.Add(cell);
            }
        }
    }

    public List<CellPoint> GetCellsNearPoint(int x, int y) => GetCellsNearPoint(new CellPoint(x, y));

    public List<CellPoint> FindFreeCellsNearPoint(CellPoint point, PieceType[,]? matrix = null)
    {
        matrix ??= rules.CurrentGameBoard.LogicMatrix;
        List<CellPoint> cells = GetCellsNearPoint(point);
        cells.RemoveAll(cell => matrix[cell.x, cell.y] != PieceType.Free || IsCellIsBlockedFor(cell, PieceType.None));
        return cells;
    }

    public bool IsHeldForPiece(CellPoint point) => rules.StepsQueue.Exists(step => step.StepPieceType != PieceType.None && step.Point == point);

    public CellPoint FindClosestCell(List<CellPoint> cells, CellPoint target)
    {
        CellPoint closest = CellPoint.Zero;
        float best = 1e8f;
        foreach (CellPoint cell in cells)
        {
            float distance = CellPoint.SqrMagnitude(cell, target);
            if (distance < best)
            {
                best = distance;
                closest = cell;
            }
        }
        return closest;
    }

    public List<CellPoint> FindRegionFilled(
        CellPoint point, PieceType pieceType, PieceType[,] matrix, Dictionary<object, PieceSoul>? souls, bool includeTargetPoint, bool considerFog)
    {
        PieceType[,] scratch = (PieceType[,])matrix.Clone();
        if (considerFog && rules.ModifiersMatrix is { } modifiers)
        {
            foreach (CellPoint fogged in FindCells(modifiers, static modifier => modifier.Has(CellModifierType.FogOfWar)))
            {
                scratch[fogged.x, fogged.y] = PieceType.None;
            }
        }
        if (souls is not null)
        {
            ShutOutUnmatchable(pieceType, souls, scratch);
        }
        List<CellPoint> region = [];
        FindRegionCell(point.x, point.y, pieceType, scratch, region, true);
        if (!includeTargetPoint)
        {
            region.Remove(point);
        }
        return region;
    }

    public void FindRegionCell(int x, int y, PieceType pieceType, PieceType[,] matrix, List<CellPoint> region, bool isFirst)
    {
        CellPoint cell = new(x, y);
        if (!IsCellExists(cell) || (matrix[x, y] != pieceType && !isFirst))
        {
            return;
        }
        matrix[x, y] = PieceType.Marker;
        region.Add(cell);
        FindRegionCell(x - 1, y, pieceType, matrix, region, false);
        FindRegionCell(x + 1, y, pieceType, matrix, region, false);
        FindRegionCell(x, y - 1, pieceType, matrix, region, false);
        FindRegionCell(x, y + 1, pieceType, matrix, region, false);
    }

    public static bool IsFogged(CellPoint point, CellModifierType[,] modifiers) => modifiers[point.x, point.y].Has(CellModifierType.FogOfWar);

    private static void ShutOutUnmatchable(PieceType pieceType, Dictionary<object, PieceSoul> souls, PieceType[,] scratch)
    {
        foreach ((object key, PieceSoul soul) in souls)
        {
            if (key is CellPoint cell
                && cell.x < scratch.GetLength(0) && cell.y < scratch.GetLength(1)
                && soul.GetLogicProcessesByType<ICellMatchProcess>().Exists(process => !process.IsCellCanBeInMatch(pieceType)))
            {
                scratch[cell.x, cell.y] = PieceType.None;
            }
        }
    }

    private static List<CellPoint> FindCells<T>(T[,] matrix, Func<T, bool> isWanted)
    {
        List<CellPoint> cells = [];
        for (int x = 0; x < matrix.GetLength(0); x++)
        {
            for (int y = 0; y < matrix.GetLength(1); y++)
            {
                if (isWanted(matrix[x, y]))
                {
                    cells.Add(new CellPoint(x, y));
                }
            }
        }
        return cells;
    }
}
