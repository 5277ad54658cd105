using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>
/// Trolls walk after each move, and turn into the next piece when they are trapped. Frogs jump to any free cell.
/// </summary>
internal sealed class TrollsAndFrogs(LogicProcessor rules)
{
    /// <summary>
    /// Is the troll trapped? Trolls that touch each other share their way out: a free cell or a frog.
    /// </summary>
    public bool IsTrapped(CellPoint point)
    {
        if (rules.IsCellIsBlockedFor(point, PieceType.None))
        {
            return false;
        }
        List<CellPoint> group = [point];
        for (int i = 0; i < group.Count; i++)
        {
            foreach (CellPoint cell in rules.GetCellsNearPoint(group[i]))
            {
                PieceType type = rules.LogicMatrix[cell.x, cell.y];
                PieceBehaviour behaviour = BehaviourOf(type);
                if ((type == PieceType.Free || behaviour == PieceBehaviour.Teleporting)
                    && rules.GetLogicProcessesByType<IWallkingBlocker>(cell).FirstOrDefault()?.IsWallkingBlocked() != true)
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

    /// <summary>Trapped trolls become the next piece, and merge if three of them touch.</summary>
    public void UpgradeTrapped(CellPoint? dropPoint, PieceDragSource pieceDragSource, bool isSaw)
    {
        if (pieceDragSource == PieceDragSource.OpenChest || dropPoint is not { } drop)
        {
            return;
        }
        List<CellPoint> trolls = rules.GetCellsWithPieceWithBehaviour(PieceBehaviour.Walking);
        if (trolls.Count == 0)
        {
            return;
        }
        List<CellPoint> trapped = trolls.FindAll(IsTrapped);
        if (isSaw && rules.ModifiersMatrix[drop.x, drop.y].Has(CellModifierType.FogOfWar))
        {
            return;
        }
        if (isSaw ? trapped.Count > 1 && trapped.Contains(drop) : trapped.Count > 0)
        {
            UpgradeTrappedGroups(trapped, drop, pieceDragSource);
        }
        else if (isSaw)
        {
            UpgradeStruckTroll(trolls, drop, pieceDragSource);
        }
    }

    public void Jump(PieceDragSource pieceDragSource)
    {
        if (pieceDragSource == PieceDragSource.OpenChest)
        {
            return;
        }
        List<CellPoint> frogs = rules.GetCellsWithPieceWithBehaviour(PieceBehaviour.Teleporting);
        if (frogs.Count == 0)
        {
            return;
        }
        List<CellPoint> free = rules.FindAllCellsWithType(PieceType.Free);
        free.RemoveAll(rules.IsHeldForPiece);
        foreach (CellPoint from in frogs)
        {
            if (free.Count == 0)
            {
                break;
            }
            CellPoint to = PickRandom(free);
            free.Remove(to);
            PieceType type = MovePiece(from, to);
            rules.AddAnimationToQueue(new GameBoardAnimationTeleport { PieceType = type, From = from, To = to });
        }
    }

    /// <summary>Each troll takes at most one step. Who comes later in a row goes first, so that the others can follow.</summary>
    public void Walk(CellPoint? dropPoint, PieceDragSource pieceDragSource)
    {
        if (pieceDragSource == PieceDragSource.OpenChest)
        {
            return;
        }
        List<CellPoint> waiting = rules.GetCellsWithPieceWithBehaviour(PieceBehaviour.Walking);
        GameBoardAnimationWalk walk = new() { Mathes = rules.CurrentStepMatches };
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
            rules.AddAnimationToQueue(walk);
        }
    }

    private bool TryWalk(CellPoint from, out WalkDef step)
    {
        step = default;
        if (rules.IsCellIsBlockedFor(from, rules.LogicMatrix[from.x, from.y]) || rules.FindFreeCellsNearPoint(from, rules.LogicMatrix) is not { Count: > 0 } free)
        {
            return false;
        }
        CellPoint to = PickRandom(free);
        step = new WalkDef(MovePiece(from, to), from, to);
        return true;
    }

    private PieceType MovePiece(CellPoint from, CellPoint to)
    {
        PieceType type = rules.LogicMatrix[from.x, from.y];
        rules.LogicMatrix[to.x, to.y] = type;
        rules.LogicMatrix[from.x, from.y] = PieceType.Free;
        rules.RenameSoulKeyByDependency(SoulDependency.Piece, from, to);
        return type;
    }

    private void UpgradeTrappedGroups(List<CellPoint> trapped, CellPoint drop, PieceDragSource source)
    {
        List<CellPoint> upgraded = [];
        foreach (List<CellPoint> group in GroupByType(trapped))
        {
            CellPoint nearest = rules.FindClosestCell(group, drop);
            PieceType next = NextOf(rules.LogicMatrix[nearest.x, nearest.y]);
            if (next == PieceType.None)
            {
                continue;
            }
            foreach (CellPoint cell in group)
            {
                rules.CurrentStepUpgradedPieces.Add(cell);
                UpgradeTroll(cell, next, source, isSoulTold: true);
                upgraded.Add(cell);
            }
        }
        foreach (List<CellPoint> group in GroupByType(upgraded))
        {
            MergeUpgraded(group, group.Contains(drop) ? drop : rules.FindClosestCell(group, drop), source);
        }
    }

    private void UpgradeStruckTroll(List<CellPoint> trolls, CellPoint drop, PieceDragSource source)
    {
        PieceType next = NextOf(rules.LogicMatrix[drop.x, drop.y]);
        if (next == PieceType.None)
        {
            return;
        }
        UpgradeTroll(drop, next, source, isSoulTold: false);
        foreach (CellPoint cell in trolls.FindAll(IsTrapped))
        {
            rules.CurrentStepUpgradedPieces.Add(cell);
            UpgradeTroll(cell, next, source, isSoulTold: false);
        }
        MergeUpgraded(rules.FindRegionFilled(drop, next, rules.LogicMatrix, rules.Souls, true, false), drop, source);
    }

    private void UpgradeTroll(CellPoint cell, PieceType next, PieceDragSource source, bool isSoulTold)
    {
        rules.LogicMatrix[cell.x, cell.y] = next;
        rules.RemoveSoulByDependency(SoulDependency.Piece, cell);
        EventDispatcher.Instance.Raise(new PieceBuildedEvent(next, isSoulTold ? rules.GetSoulAt(cell) : null, source, cell, 0));
        rules.AddAnimationToQueue(new GameBoardAnimationUpgrade { PieceType = next, Point = cell });
    }

    private void MergeUpgraded(List<CellPoint> group, CellPoint mergeCell, PieceDragSource source)
    {
        if (group.Count < LogicProcessor.PIECE_COUNT_FOR_MATCH)
        {
            return;
        }
        PieceType type = rules.LogicMatrix[mergeCell.x, mergeCell.y];
        List<PieceSoul> souls = rules.GetSoulByDependency(SoulDependency.Piece, mergeCell);
        rules.LogicMatrix[mergeCell.x, mergeCell.y] = PieceType.Free;
        rules.RemoveSoulByDependency(SoulDependency.Piece, mergeCell);
        if (!rules.PlacePieceAndCheckMatches(type, source, mergeCell, true))
        {
            // This type merges no further: the piece stays.
            rules.LogicMatrix[mergeCell.x, mergeCell.y] = type;
            rules.SetSoulsByDependency(SoulDependency.Piece, mergeCell, souls);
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
            List<CellPoint> group = rules.FindRegionFilled(first, rules.LogicMatrix[first.x, first.y], rules.LogicMatrix, rules.Souls, true, false);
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
