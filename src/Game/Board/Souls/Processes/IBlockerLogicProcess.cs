namespace TavinWendle;

/// <summary>An obstacle that merges beside it wear down.</summary>
public interface IBlockerLogicProcess
{
    void Open(LogicProcessor logicProcessor, CellPoint dropPoint, PieceDragSource pieceDragSource, bool levitation, CellPoint blockerPoint);

    /// <summary>Takes one entry per merge of the step for each blocker: 1 where the merge touches it. True when this hit opened it.</summary>
    bool Hit(LogicProcessor logicProcessor, Dictionary<CellPoint, List<int>> listOfAffectedGrowing, CellPoint blockerPoint, bool levitation);
}

/// <summary>A soul that does not shield the blockers below it.</summary>
public interface IBlockerIgnorable
{
    bool IsBlockerIgnore();
}

public interface IWallkingBlocker
{
    bool IsWallkingBlocked();
}
