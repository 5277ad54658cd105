namespace TavinWendle;

/// <summary>Lets every merge of the move hit the obstacles beside it, then opens those that are worn down.</summary>
public class BlockerEntityLogicBehaviour : ILogicBehaviour
{
    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        CellPoint dropPoint = stepDef.Point.GetValueOrDefault();
        PieceDragSource source = stepDef.PieceDragSourceDef.Id;
        foreach (CellPoint cell in ProcessGrowingPieces(logicProcessor, levitation))
        {
            if (logicProcessor.GetSoulAtByType<BlockerSoul>(cell)?.GetLogicProcess() is IBlockerLogicProcess blocker)
            {
                blocker.Open(logicProcessor, dropPoint, source, levitation, cell);
            }
        }
    }

    /// <summary>Hits the blockers and answers the cells of those that are open now, also if they were before.</summary>
    private static List<CellPoint> ProcessGrowingPieces(LogicProcessor logicProcessor, bool levitation)
    {
        List<CellPoint> opened = [];
        List<CellPoint> blockers = logicProcessor.GetPointsWithSouls<BlockerSoul>();
        if (blockers.Count == 0)
        {
            return opened;
        }
        Dictionary<CellPoint, List<int>> affected = FindAffected(logicProcessor, blockers);
        foreach (CellPoint cell in blockers)
        {
            if (affected.ContainsKey(cell)
                && FindTop(logicProcessor, cell) is { } top
                && !IsShielded(logicProcessor, cell, top)
                && top.Hit(logicProcessor, affected, cell, levitation))
            {
                opened.Add(cell);
            }
        }
        foreach (CellPoint cell in blockers)
        {
            if (logicProcessor.GetSoulAtByType<BlockerSoul>(cell)?.IsOpened() == true && !opened.Contains(cell))
            {
                opened.Add(cell);
            }
        }
        return opened;
    }

    /// <summary>The blockers beside a merge, each with one entry per merge: 1 where it lies beside that merge.</summary>
    private static Dictionary<CellPoint, List<int>> FindAffected(LogicProcessor logicProcessor, List<CellPoint> blockers)
    {
        Dictionary<CellPoint, List<int>> affected = [];
        List<HashSet<CellPoint>> regions = logicProcessor.CurrentStepMatches.ConvertAll(match => FindRegion(logicProcessor, match));
        if (regions.Count == 0)
        {
            return affected;
        }
        foreach (CellPoint cell in blockers)
        {
            List<CellPoint> neighbours = logicProcessor.GetCellsNearPoint(cell);
            List<int> hits = regions.ConvertAll(region => neighbours.Exists(region.Contains) ? 1 : 0);
            if (hits.Contains(1))
            {
                affected.Add(cell, hits);
            }
        }
        return affected;
    }

    private static HashSet<CellPoint> FindRegion(LogicProcessor logicProcessor, MatchStepDef match)
    {
        HashSet<CellPoint> region = [match.matchPoint];
        foreach (CellPoint cell in match.matchedPieces.Keys)
        {
            if (logicProcessor.LogicMatrix[cell.x, cell.y] != PieceType.Wall)
            {
                region.Add(cell);
            }
        }
        return region;
    }

    /// <summary>The blocker on the highest layer.</summary>
    private static IBlockerLogicProcess? FindTop(LogicProcessor logicProcessor, CellPoint cell)
    {
        List<IBlockerLogicProcess> processes = logicProcessor.GetLogicProcessesByType<IBlockerLogicProcess>(cell);
        // Among several on one layer, which one ends up on top depends on these very swaps.
        for (int i = 0; i < processes.Count - 1; i++)
        {
            for (int j = i + 1; j < processes.Count; j++)
            {
                if (processes[i] is PieceSoul lower && processes[j] is PieceSoul upper && upper.GetLayerIndex() < lower.GetLayerIndex())
                {
                    processes.Swap(i, j);
                }
            }
        }
        return processes.Count > 0 ? processes[^1] : null;
    }

    /// <summary>Something that blocks the cell lies above it.</summary>
    private static bool IsShielded(LogicProcessor logicProcessor, CellPoint cell, IBlockerLogicProcess top) =>
        top is PieceSoul topSoul
        && logicProcessor.GetLogicProcessesByType<ICellBlockProcess>(cell).Exists(process =>
            process is PieceSoul soul
            && soul.GetLayerIndex() > topSoul.GetLayerIndex()
            && !(process is IBlockerIgnorable ignorable && ignorable.IsBlockerIgnore()));
}
