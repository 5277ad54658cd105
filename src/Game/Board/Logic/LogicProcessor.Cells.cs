namespace TavinWendle;

// Cells, their neighbours and regions of equal pieces.
public partial class LogicProcessor
{
    public bool IsCellExists(CellPoint point) => m_regions.IsCellExists(point);

    public virtual bool IsCellIsBlockedFor(CellPoint point, PieceType pieceType, Dictionary<object, PieceSoul>? souls = null) =>
        m_regions.IsCellIsBlockedFor(point, pieceType, souls);

    /// <summary>Pieces that do this by themselves, column by column.</summary>
    public virtual List<CellPoint> GetCellsWithPieceWithBehaviour(PieceBehaviour behaviour) => m_regions.GetCellsWithPieceWithBehaviour(behaviour);

    public List<CellPoint> FindAllCellsWithType(PieceType pieceType) => m_regions.FindAllCellsWithType(pieceType);

    public List<CellPoint> FindAllCellWithObjectOfType(PieceType pieceType, PieceType[,]? matrix = null) =>
        m_regions.FindAllCellWithObjectOfType(pieceType, matrix);

    public static bool IsAnyPieceWithTypeOnBoard(PieceType pieceType, PieceType[,] matrix) =>
        RegionSearch.IsAnyPieceWithTypeOnBoard(pieceType, matrix);

    public static bool IsFreeCellsOnBoard(PieceType[,] matrix) => RegionSearch.IsFreeCellsOnBoard(matrix);

    /// <summary>The cells at the four sides, as far as the board reaches.</summary>
    public List<CellPoint> GetCellsNearPoint(CellPoint point) => m_regions.GetCellsNearPoint(point);

    public List<CellPoint> GetCellsNearPoint(int x, int y) => m_regions.GetCellsNearPoint(x, y);

    /// <summary>Cells at the sides that can take a piece.</summary>
    public List<CellPoint> FindFreeCellsNearPoint(CellPoint point, PieceType[,]? matrix = null) => m_regions.FindFreeCellsNearPoint(point, matrix);

    /// <summary>A step that waits will put a piece there.</summary>
    public bool IsHeldForPiece(CellPoint point) => m_regions.IsHeldForPiece(point);

    /// <summary>The first of the nearest cells.</summary>
    public CellPoint FindClosestCell(List<CellPoint> cells, CellPoint target) => m_regions.FindClosestCell(cells, target);

    /// <summary>
    /// The cells of one type that hang together with a cell through their sides. Whatever stands on the cell itself, it counts.
    /// </summary>
    public List<CellPoint> FindRegionFilled(
        CellPoint point, PieceType pieceType, PieceType[,] matrix, Dictionary<object, PieceSoul>? souls, bool includeTargetPoint, bool considerFog) =>
        m_regions.FindRegionFilled(point, pieceType, matrix, souls, includeTargetPoint, considerFog);

    public void FindRegionCell(int x, int y, PieceType pieceType, PieceType[,] matrix, List<CellPoint> region, bool isFirst) =>
        m_regions.FindRegionCell(x, y, pieceType, matrix, region, isFirst);
}
