using Tarnwick.Core;
using static TavinWendle.PieceKinds;

namespace TavinWendle;

// Cells, their neighbours and regions of equal pieces.
public partial class LogicProcessor
{
    private const int DefaultFieldSize = 6;

    private int FieldWidth => m_gameBoardSettings?.FieldWidth ?? DefaultFieldSize;
    private int FieldHeight => m_gameBoardSettings?.FieldHeight ?? DefaultFieldSize;

    public bool IsCellExists(CellPoint point) => point.x >= 0 && point.x < FieldWidth && point.y >= 0 && point.y < FieldHeight;

    public virtual bool IsCellIsBlockedFor(CellPoint point, PieceType pieceType, Dictionary<object, PieceSoul>? souls = null)
    {
        foreach (ICellBlockProcess process in GetLogicProcessesByType<ICellBlockProcess>(point, souls))
        {
            if (process.IsCellBlocked(pieceType))
            {
                return true;
            }
        }
        return false;
    }

    /// <summary>Pieces that do this by themselves, column by column.</summary>
    public virtual List<CellPoint> GetCellsWithPieceWithBehaviour(PieceBehaviour behaviour) =>
        FindCells(LogicMatrix, type => type != PieceType.None && BehaviourOf(type) == behaviour);

    public List<CellPoint> FindAllCellsWithType(PieceType pieceType) => FindAllCellWithObjectOfType(pieceType, m_logicMatrix);

    public List<CellPoint> FindAllCellWithObjectOfType(PieceType pieceType, PieceType[,]? matrix = null) =>
        FindCells(matrix ?? CurrentGameBoard.LogicMatrix, type => type == pieceType);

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

    /// <summary>The cells at the four sides, as far as the board reaches.</summary>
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

    /// <summary>Cells at the sides that can take a piece.</summary>
    public List<CellPoint> FindFreeCellsNearPoint(CellPoint point, PieceType[,]? matrix = null)
    {
        matrix ??= CurrentGameBoard.LogicMatrix;
        List<CellPoint> cells = GetCellsNearPoint(point);
        cells.RemoveAll(cell => matrix[cell.x, cell.y] != PieceType.Free || IsCellIsBlockedFor(cell, PieceType.None));
        return cells;
    }

    /// <summary>A step that waits will put a piece there.</summary>
    public bool IsHeldForPiece(CellPoint point) => m_stepsQueue.Exists(step => step.StepPieceType != PieceType.None && step.Point == point);

    /// <summary>The first of the nearest cells.</summary>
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

    /// <summary>
    /// The cells of one type that hang together with a cell through their sides. Whatever stands on the cell itself, it counts.
    /// </summary>
    public List<CellPoint> FindRegionFilled(
        CellPoint point, PieceType pieceType, PieceType[,] matrix, Dictionary<object, PieceSoul>? souls, bool includeTargetPoint, bool considerFog)
    {
        PieceType[,] scratch = Copy(matrix);
        if (considerFog && m_modifiersMatrix is { } modifiers)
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

    private static bool IsFogged(CellPoint point, CellModifierType[,] modifiers) => modifiers[point.x, point.y].Has(CellModifierType.FogOfWar);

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
