namespace TavinWendle;

/// <summary>Moves everything that wanders over the board, the swarm above all, once in each counted move.</summary>
public class MoveableEntityLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        if (stepDef.IsSubStep
            || levitation
            || source == PieceDragSource.OpenChest
            || BoostersUtils.IsBooster(stepDef.StepPieceType)
            || CountedMove.IsPlacedByBooster(logicProcessor, stepDef))
        {
            return;
        }
        ProcessMove(logicProcessor, source, levitation);
    }

    public virtual void ProcessMove(LogicProcessor logicProcessor, PieceDragSource pieceDragSource, bool levitation)
    {
        HashSet<CellPoint> moved = [];
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (ICellsMovable movable in logicProcessor.GetLogicProcessesByType<ICellsMovable>(cell))
            {
                // Drawn for those too that stay, so that the same seed gives the same board.
                CellPoint target = GetMoveTargetPoint(logicProcessor, cell, movable);
                if (!moved.Contains(cell))
                {
                    if (movable.MoveToCell(logicProcessor, cell, target))
                    {
                        moved.Add(target);
                    }
                    moved.Add(cell);
                }
            }
        }
    }

    /// <summary>The wanderer's next scripted cell if it can go there, else any that it can enter; its own cell if there is none.</summary>
    public virtual CellPoint GetMoveTargetPoint(
        LogicProcessor logicProcessor, CellPoint currentPoint, ICellsMovable? movableLogicProcess)
    {
        List<CellPoint> available = [];
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            if (IsCanMoveTo(logicProcessor, currentPoint, cell))
            {
                available.Add(cell);
            }
        }
        if (available.Count > 0 && movableLogicProcess is { } movable)
        {
            if (movable.IsHasIgnorePoint())
            {
                available = movable.IgnoringMovePoint(available);
            }
            if (movable.IsHasNextPoint() && available.Contains(movable.GetNextMovePoint(isRemove: false)))
            {
                return movable.GetNextMovePoint(isRemove: true);
            }
        }
        return available.Count > 0 ? available[RandomUtils.IntRangeWithFixedSeed(0, available.Count)] : currentPoint;
    }

    public virtual bool IsCanMoveTo(LogicProcessor logicProcessor, CellPoint sourcePoint, CellPoint targetPoint) =>
        targetPoint != sourcePoint
        && logicProcessor.LogicMatrix[targetPoint.x, targetPoint.y] is not (PieceType.None or PieceType.Wall)
        && (logicProcessor.ModifiersMatrix is not { } modifiers
            || modifiers[targetPoint.x, targetPoint.y] == CellModifierType.Standard)
        && !logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(targetPoint)
            .Exists(static process => process.IsCellBlocked(PieceType.None));
}
