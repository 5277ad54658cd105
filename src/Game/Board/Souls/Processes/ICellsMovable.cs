/*
 * Declares how a wandering soul is given points to visit or ignore, asked for its next point, and
 * moved between two cells.
 */
namespace TavinWendle;

/// <summary>A soul that wanders over the board.</summary>
public interface ICellsMovable
{
    bool MoveToCell(LogicProcessor logicProcessor, CellPoint currentPoint, CellPoint targetPoint);

    void AddMovePoint(CellPoint point);

    void AddIgnorePoint(CellPoint point);

    CellPoint GetNextMovePoint(bool isRemove);

    List<CellPoint> IgnoringMovePoint(List<CellPoint> availablePoints);

    bool IsHasNextPoint();

    bool IsHasIgnorePoint();

    void ClearMovePoints();
}
