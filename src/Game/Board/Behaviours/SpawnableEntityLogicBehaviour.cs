namespace TavinWendle;

/// <summary>Lets one of the things that spread over the board, the swamp above all, spread in each counted move.</summary>
public class SpawnableEntityLogicBehaviour : ILogicBehaviour
{
    private readonly List<CellPoint> m_queueOfSpawnerPoints = [];
    private int m_pausedForSteps;

    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (stepDef.IsSubStep || stepDef.PieceDragSourceDef.Id == PieceDragSource.OpenChest)
        {
            return;
        }
        if (m_pausedForSteps >= 1 && !levitation)
        {
            m_pausedForSteps--;
            return;
        }
        if (levitation
            || BoostersUtils.IsBooster(stepDef.StepPieceType)
            || CountedMove.IsPlacedByBooster(logicProcessor, stepDef))
        {
            return;
        }
        ProcessSpawn(logicProcessor, stepDef.PieceDragSourceDef.Id, levitation);
    }

    /// <summary>Nothing spreads for so many moves from now on.</summary>
    public virtual void PauseForStep(int stepCount) => m_pausedForSteps = stepCount;

    /// <summary>What stands on this cell spreads next.</summary>
    public virtual void AddNextSpawnerPoint(CellPoint point) => m_queueOfSpawnerPoints.Add(point);

    public virtual CellPoint GetNextSpawnerPoint(bool isRemove)
    {
        if (!IsHasNextPoint())
        {
            return CellPoint.Zero;
        }
        CellPoint next = m_queueOfSpawnerPoints[0];
        if (isRemove)
        {
            m_queueOfSpawnerPoints.RemoveAt(0);
        }
        return next;
    }

    public virtual bool IsHasNextPoint() => m_queueOfSpawnerPoints.Count > 0;

    public virtual void ClearMovePoints() => m_queueOfSpawnerPoints.Clear();

    public virtual void ProcessSpawn(LogicProcessor logicProcessor, PieceDragSource pieceDragSource, bool levitation)
    {
        if (IsHasNextPoint())
        {
            CellPoint next = GetNextSpawnerPoint(isRemove: true);
            if (logicProcessor.GetLogicProcessesByType<ISpawnable>(next).Exists(spawnable => spawnable.Spawn(logicProcessor, next)))
            {
                return;
            }
        }
        foreach ((CellPoint cell, ISpawnable spawnable) in FindReady(logicProcessor).Shuffle(RandomUtils.Rand))
        {
            if (spawnable.Spawn(logicProcessor, cell))
            {
                return;
            }
        }
    }

    private static List<(CellPoint Cell, ISpawnable Spawnable)> FindReady(LogicProcessor logicProcessor)
    {
        List<(CellPoint, ISpawnable)> ready = [];
        foreach (CellPoint cell in BoardCells.Of(logicProcessor.LogicMatrix))
        {
            foreach (ISpawnable spawnable in logicProcessor.GetLogicProcessesByType<ISpawnable>(cell))
            {
                if (spawnable.GetNextPoint(logicProcessor, cell) is { } next && spawnable.IsCanSpawnTo(logicProcessor, next))
                {
                    ready.Add((cell, spawnable));
                }
            }
        }
        return ready;
    }
}
