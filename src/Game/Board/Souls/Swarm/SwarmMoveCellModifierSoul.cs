namespace TavinWendle;

/// <summary>Lets a swarm wander to another cell when its time has come.</summary>
public class SwarmMoveCellModifierSoul : BuffSoul, ICellsMovable, ILogicProcess, ICellMatchProcess, ICellBlockProcess
{
    private readonly List<CellPoint> m_queueOfMovePoints = [];
    private readonly List<CellPoint> m_queueOfIgnorePoints = [];

    public override PieceSoul Clone()
    {
        SwarmMoveCellModifierSoul copy = CloneAs(new SwarmMoveCellModifierSoul());
        copy.m_queueOfMovePoints.AddRange(m_queueOfMovePoints);
        copy.m_queueOfIgnorePoints.AddRange(m_queueOfIgnorePoints);
        return copy;
    }

    public override ILogicProcess GetLogicProcess() => this;

    public virtual bool MoveToCell(LogicProcessor logicProcessor, CellPoint currentPoint, CellPoint targetPoint)
    {
        if (targetPoint == currentPoint || !UpdateBuff())
        {
            return false;
        }

        SwarmBlockerCellModifierSoul? cloud = logicProcessor.GetSoulAtByType<SwarmBlockerCellModifierSoul>(currentPoint);
        RestartBuff();
        logicProcessor.MoveSoulsAndEntity(Entity, targetPoint);
        logicProcessor.AddAnimationToQueue(new GameBoardSwarmMoveAnimation().Init(new GameBoardSwarmMoveAnimationData
        {
            Point = currentPoint,
            MoveToPoint = targetPoint,
            Soul = cloud,
        }));
        return true;
    }

    public virtual void AddMovePoint(CellPoint point) => m_queueOfMovePoints.Add(point);

    public virtual void AddIgnorePoint(CellPoint point) => m_queueOfIgnorePoints.Add(point);

    public virtual CellPoint GetNextMovePoint(bool isRemove)
    {
        if (m_queueOfMovePoints.Count == 0)
        {
            return CellPoint.Zero;
        }

        CellPoint next = m_queueOfMovePoints[0];
        if (isRemove)
        {
            m_queueOfMovePoints.RemoveAt(0);
        }

        return next;
    }

    public virtual List<CellPoint> IgnoringMovePoint(List<CellPoint> availablePoints)
    {
        availablePoints.RemoveAll(point => m_queueOfIgnorePoints.Contains(point) && !m_queueOfMovePoints.Contains(point));
        return availablePoints;
    }

    public virtual bool IsHasNextPoint() => m_queueOfMovePoints.Count > 0;

    public virtual bool IsHasIgnorePoint() => m_queueOfIgnorePoints.Count > 0;

    public virtual void ClearMovePoints() => m_queueOfMovePoints.Clear();

    public virtual bool IsCellCanBeInMatch(PieceType matchPieceType) => false;

    public virtual bool IsCellBlocked(PieceType placePieceType) => placePieceType != PieceType.Saw;
}
