using Tarnwick.Core;

namespace TavinWendle;

// Men walk after each move, and turn into the next piece when they are trapped. Other pieces jump to any free cell.
public partial class LogicProcessor
{
    /// <summary>
    /// Is the man trapped? Men who touch each other share their way out: a free cell or a jumping piece.
    /// </summary>
    public bool IsWalkingBlocked(CellPoint point)
    {
        if (IsCellIsBlockedFor(point, PieceType.None))
        {
            return false;
        }
        List<CellPoint> group = [point];
        for (int i = 0; i < group.Count; i++)
        {
            foreach (CellPoint cell in GetCellsNearPoint(group[i]))
            {
                PieceType type = LogicMatrix[cell.x, cell.y];
                PieceBehaviour behaviour = BehaviourOf(type);
                if ((type == PieceType.Free || behaviour == PieceBehaviour.Teleporting)
                    && GetLogicProcessesByType<IWallkingBlocker>(cell).FirstOrDefault()?.IsWallkingBlocked() != true)
                {
                    return false;
                }
                if (behaviour == PieceBehaviour.Walking && !group.Contains(cell))
                {
                    group.Add(cell);
                }
            }
        }
        return true;
    }

    /// <summary>Trapped men become the next piece, and merge if three of them touch.</summary>
    public void ProcessWalkingPiecesBlock(CellPoint? dropPoint, PieceDragSource pieceDragSource, bool isSaw)
    {
        if (pieceDragSource == PieceDragSource.OpenChest || dropPoint is not { } drop)
        {
            return;
        }
        List<CellPoint> men = GetCellsWithPieceWithBehaviour(PieceBehaviour.Walking);
        if (men.Count == 0)
        {
            return;
        }
        List<CellPoint> trapped = men.FindAll(IsWalkingBlocked);
        if (isSaw && IsFogged(drop, ModifiersMatrix))
        {
            return;
        }
        if (isSaw ? trapped.Count > 1 && trapped.Contains(drop) : trapped.Count > 0)
        {
            UpgradeTrappedGroups(trapped, drop, pieceDragSource);
        }
        else if (isSaw)
        {
            UpgradeStruckMan(men, drop, pieceDragSource);
        }
    }

    public void ProcessTeleportingPieces(PieceDragSource pieceDragSource)
    {
        if (pieceDragSource == PieceDragSource.OpenChest)
        {
            return;
        }
        List<CellPoint> jumpers = GetCellsWithPieceWithBehaviour(PieceBehaviour.Teleporting);
        if (jumpers.Count == 0)
        {
            return;
        }
        List<CellPoint> free = FindAllCellsWithType(PieceType.Free);
        free.RemoveAll(IsHeldForPiece);
        foreach (CellPoint from in jumpers)
        {
            if (free.Count == 0)
            {
                break;
            }
            CellPoint to = PickRandom(free);
            free.Remove(to);
            PieceType type = MovePiece(from, to);
            AddAnimationToQueue(new GameBoardAnimationTeleport { PieceType = type, From = from, To = to });
        }
    }

    /// <summary>Each man takes at most one step. Who comes later in a row goes first, so that the others can follow.</summary>
    public void ProcessWalkingPiecesMove(CellPoint? dropPoint, PieceDragSource pieceDragSource)
    {
        if (pieceDragSource == PieceDragSource.OpenChest)
        {
            return;
        }
        List<CellPoint> waiting = GetCellsWithPieceWithBehaviour(PieceBehaviour.Walking);
        GameBoardAnimationWalk walk = new() { Mathes = CurrentStepMatches };
        bool hasMoved = true;
        while (hasMoved)
        {
            hasMoved = false;
            for (int i = waiting.Count - 1; i >= 0; i--)
            {
                if (TryWalk(waiting[i], out WalkDef step))
                {
                    waiting.RemoveAt(i);
                    walk.WalkDefs.Add(step);
                    hasMoved = true;
                }
            }
        }
        if (walk.WalkDefs.Count > 0)
        {
            AddAnimationToQueue(walk);
        }
    }

    private bool TryWalk(CellPoint from, out WalkDef step)
    {
        step = default;
        if (IsCellIsBlockedFor(from, LogicMatrix[from.x, from.y]) || FindFreeCellsNearPoint(from, LogicMatrix) is not { Count: > 0 } free)
        {
            return false;
        }
        CellPoint to = PickRandom(free);
        step = new WalkDef(MovePiece(from, to), from, to);
        return true;
    }

    private PieceType MovePiece(CellPoint from, CellPoint to)
    {
        PieceType type = LogicMatrix[from.x, from.y];
        LogicMatrix[to.x, to.y] = type;
        LogicMatrix[from.x, from.y] = PieceType.Free;
        RenameSoulKeyByDependency(SoulDependency.Piece, from, to);
        return type;
    }

    private void UpgradeTrappedGroups(List<CellPoint> trapped, CellPoint drop, PieceDragSource source)
    {
        List<CellPoint> upgraded = [];
        foreach (List<CellPoint> group in GroupByType(trapped))
        {
            CellPoint nearest = FindClosestCell(group, drop);
            PieceType next = NextOf(LogicMatrix[nearest.x, nearest.y]);
            if (next == PieceType.None)
            {
                continue;
            }
            foreach (CellPoint cell in group)
            {
                CurrentStepUpgradedPieces.Add(cell);
                UpgradeMan(cell, next, source, isSoulTold: true);
                upgraded.Add(cell);
            }
        }
        foreach (List<CellPoint> group in GroupByType(upgraded))
        {
            MergeUpgraded(group, group.Contains(drop) ? drop : FindClosestCell(group, drop), source);
        }
    }

    private void UpgradeStruckMan(List<CellPoint> men, CellPoint drop, PieceDragSource source)
    {
        PieceType next = NextOf(LogicMatrix[drop.x, drop.y]);
        if (next == PieceType.None)
        {
            return;
        }
        UpgradeMan(drop, next, source, isSoulTold: false);
        foreach (CellPoint cell in men.FindAll(IsWalkingBlocked))
        {
            CurrentStepUpgradedPieces.Add(cell);
            UpgradeMan(cell, next, source, isSoulTold: false);
        }
        MergeUpgraded(FindRegionFilled(drop, next, LogicMatrix, Souls, true, false), drop, source);
    }

    private void UpgradeMan(CellPoint cell, PieceType next, PieceDragSource source, bool isSoulTold)
    {
        LogicMatrix[cell.x, cell.y] = next;
        RemoveSoulByDependency(SoulDependency.Piece, cell);
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(next, isSoulTold ? GetSoulAt(cell) : null, source, cell, 0));
        AddAnimationToQueue(new GameBoardAnimationUpgrade { PieceType = next, Point = cell });
    }

    private void MergeUpgraded(List<CellPoint> group, CellPoint mergeCell, PieceDragSource source)
    {
        if (group.Count < PIECE_COUNT_FOR_MATCH)
        {
            return;
        }
        PieceType type = LogicMatrix[mergeCell.x, mergeCell.y];
        List<PieceSoul> souls = GetSoulByDependency(SoulDependency.Piece, mergeCell);
        LogicMatrix[mergeCell.x, mergeCell.y] = PieceType.Free;
        RemoveSoulByDependency(SoulDependency.Piece, mergeCell);
        if (!PlacePieceAndCheckMatches(type, source, mergeCell, true))
        {
            // This type merges no further: the piece stays.
            LogicMatrix[mergeCell.x, mergeCell.y] = type;
            SetSoulsByDependency(SoulDependency.Piece, mergeCell, souls);
        }
    }

    /// <summary>Equal pieces that touch, beginning with the first cell that is left each time.</summary>
    private List<List<CellPoint>> GroupByType(List<CellPoint> cells)
    {
        List<List<CellPoint>> groups = [];
        List<CellPoint> left = [.. cells];
        while (left.Count > 0)
        {
            CellPoint first = left[0];
            List<CellPoint> group = FindRegionFilled(first, LogicMatrix[first.x, first.y], LogicMatrix, Souls, true, false);
            groups.Add(group);
            left.RemoveAll(group.Contains);
        }
        return groups;
    }

    /// <summary>The bot always takes the first one, but the number is drawn all the same: those that follow depend on it.</summary>
    private static CellPoint PickRandom(List<CellPoint> cells)
    {
        int index = RandomUtils.IntRangeWithFixedSeed(0, cells.Count);
        return cells[Automator.Bot.Instance.Mode == Automator.BotMode.Disabled ? index : 0];
    }
}
