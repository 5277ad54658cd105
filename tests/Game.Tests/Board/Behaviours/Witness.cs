namespace TavinWendle.Tests.Board.Behaviours;

/// <summary>Lies on a cell, takes part in every rule there is for souls, and writes down what it was asked to do.</summary>
internal sealed class Witness : BlockerSoul, ILogicProcess, IBlockerLogicProcess, ICellsMovable, ISpawnable,
    IBlizzardStepProcess, IGboxLogicProcess, IFieldRewardLogicProcess, IEndOfStepProcess, IWinStepProcess
{
    public Witness() => MaxLevel = 9;

    /// <summary>Shared by all copies of the board.</summary>
    public List<string> Seen { get; private init; } = [];

    public override PieceSoul Clone() => new Witness { Seen = Seen, Entity = Entity, Uid = Uid };

    public override ILogicProcess GetLogicProcess() => this;

    public bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation)
    {
        Seen.Add($"hit {string.Join("", listOfAffectedGrowing[blockerPoint])}");
        return true;
    }

    public void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint) =>
        Seen.Add("open");

    public bool MoveToCell(LogicProcessor logicProcessor, CellPoint currentPoint, CellPoint targetPoint)
    {
        Seen.Add("move");
        return false;
    }

    public bool Spawn(LogicProcessor logicProcessor, CellPoint currentPoint)
    {
        Seen.Add("spread");
        return true;
    }

    public bool IsCanSpawnTo(LogicProcessor logicProcessor, CellPoint currentPoint) => true;

    public CellPoint? GetNextPoint(LogicProcessor logicProcessor, CellPoint currentPoint) => CellPoint.Zero;

    public void ProcessBlizzardStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, List<CellPoint> forceTargets) => Seen.Add("blow");

    public void ProcessGboxStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point) => Seen.Add("box");

    public void ProcessFieldReward(LogicProcessor logicProcessor, StepDef stepDef, bool levitation, CellPoint point) => Seen.Add("reward");

    public void ProcessEndOfStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation) => Seen.Add("end");

    public void ProcessWinStep(LogicProcessor logicProcessor, CellPoint point) => Seen.Add("win");

    public void AddMovePoint(CellPoint point) { }

    public void AddIgnorePoint(CellPoint point) { }

    public CellPoint GetNextMovePoint(bool isRemove) => CellPoint.Zero;

    public List<CellPoint> IgnoringMovePoint(List<CellPoint> availablePoints) => availablePoints;

    public bool IsHasNextPoint() => false;

    public bool IsHasIgnorePoint() => false;

    public void ClearMovePoints() { }
}

/// <summary>Covers a cell from above.</summary>
internal sealed class Cover(bool isIgnored) : PieceSoul, ILogicProcess, ICellBlockProcess, IBlockerIgnorable
{
    public override PieceSoul Clone() => new Cover(isIgnored) { Entity = Entity, Uid = Uid };

    public override ILogicProcess GetLogicProcess() => this;

    public override int GetLayerIndex() => 2;

    public bool IsCellBlocked(PieceType placePieceType) => false;

    public bool IsBlockerIgnore() => isIgnored;
}
