namespace TavinWendle;

/// <summary>Lets a swamp cell creep onto a neighbour when its time has come.</summary>
public class SwampSpawnerCellModifierSoul : BuffSoul, ISpawnable, ILogicProcess
{
    public override PieceSoul Clone() => CloneAs(new SwampSpawnerCellModifierSoul());

    public override ILogicProcess GetLogicProcess() => this;

    public virtual bool Spawn(LogicProcessor logicProcessor, CellPoint currentPoint)
    {
        bool isReady = UpdateBuff();
        if (GetNextPoint(logicProcessor, currentPoint) is not { } target || !isReady)
        {
            return false;
        }

        RestartBuff();
        logicProcessor.CreateSoulFromClone<SwampSpawnerCellModifierSoul>(this, currentPoint, target, Entity.LayerIndex)?.Reset();
        logicProcessor.AddAnimationToQueue(new GameBoardSwampSpawnAnimation().Init(new GameBoardSwampSpawnAnimationData
        {
            Point = currentPoint,
            SpawnAtPoint = target,
            Soul = logicProcessor.GetSoulAt(target),
        }));
        return true;
    }

    /// <summary>Pieces do not keep a swamp out, but any soul that takes part in blocking does.</summary>
    public virtual bool IsCanSpawnTo(LogicProcessor logicProcessor, CellPoint currentPoint) =>
        logicProcessor.LogicMatrix[currentPoint.x, currentPoint.y] is not (PieceType.None or PieceType.Wall)
        && logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(currentPoint).Count == 0;

    public virtual CellPoint? GetNextPoint(LogicProcessor logicProcessor, CellPoint currentPoint)
    {
        foreach (CellPoint neighbour in logicProcessor.GetCellsNearPoint(currentPoint.x, currentPoint.y).Shuffle(RandomUtils.Rand))
        {
            if (IsCanSpawnTo(logicProcessor, neighbour))
            {
                return neighbour;
            }
        }

        return null;
    }
}
