using static TavinWendle.PieceKinds;

namespace TavinWendle;

/// <summary>A crystal becomes the neighbour with which it merges best.</summary>
internal sealed class CrystalSearch(LogicProcessor rules)
{
    public PieceType FindBestMatchForCrystal(CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls) =>
        FindBestMatchForCrystal(point, matrix, souls, out _, out _, out _);

    public PieceType FindBestMatchForCrystal(
        CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls,
        out int score, out PieceType finalPieceType, out List<MatchStepDef> listOfMatchSteps)
    {
        matrix ??= rules.CurrentGameBoard.GetLogicMatrixClone();
        souls ??= rules.CurrentGameBoard.GetSoulsDictionaryClone();
        score = 0;
        finalPieceType = PieceType.None;
        listOfMatchSteps = [];
        int matchedCount = 0;
        PieceType best = PieceType.Free;
        foreach (PieceType candidate in GetNeighborsTypes(point, true, matrix))
        {
            bool isMatch = rules.FindMatches(
                true, matrix, souls, point, candidate,
                out _, out _, out List<CellPoint> matched, out PieceType final, out List<MatchStepDef> steps, out int found);
            if (isMatch && (found > score || (found == score && matched.Count > matchedCount)))
            {
                score = found;
                matchedCount = matched.Count;
                finalPieceType = final;
                listOfMatchSteps = steps;
                best = candidate;
            }
        }
        return best;
    }

    public List<PieceType> GetNeighborsTypes(CellPoint point, bool skipWallAndFree, PieceType[,]? matrix)
    {
        matrix ??= rules.CurrentGameBoard.GetLogicMatrixClone();
        List<PieceType> types = [];
        foreach (CellPoint cell in rules.GetCellsNearPoint(point))
        {
            PieceType type = matrix[cell.x, cell.y];
            if (!(skipWallAndFree && type is PieceType.Free or PieceType.Wall) && !types.Contains(type))
            {
                types.Add(type);
            }
        }
        return types;
    }

    public bool IsCanMatchUsingCrystalAtPoint(
        CellPoint point, PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        if (modifiersMatrix is not null && RegionSearch.IsFogged(point, modifiersMatrix))
        {
            return false;
        }
        if (!rules.CrystalPointsCache.TryGetValue(point, out bool canMatch))
        {
            canMatch = FindCrystalMatch(point, matrix ?? rules.CurrentGameBoard.GetLogicMatrixClone(), souls);
            rules.CrystalPointsCache.Add(point, canMatch);
        }
        return canMatch;
    }

    public bool IsPlayerCanUseCrystal(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        matrix ??= rules.CurrentGameBoard.GetLogicMatrixClone();
        modifiersMatrix ??= rules.CurrentGameBoard.GetModifiersMatrixClone();
        return rules.FindAllCellWithObjectOfType(PieceType.Free, matrix).Exists(cell =>
            !RegionSearch.IsFogged(cell, modifiersMatrix) && IsCanMatchUsingCrystalAtPoint(cell, matrix, modifiersMatrix, souls));
    }

    private bool FindCrystalMatch(CellPoint point, PieceType[,] matrix, Dictionary<object, PieceSoul>? souls)
    {
        if (matrix[point.x, point.y] == PieceType.Wall)
        {
            return false;
        }
        foreach (PieceType type in GetNeighborsTypes(point, true, matrix))
        {
            if (NextOf(type) != PieceType.None
                && BehaviourOf(type) is not (PieceBehaviour.Walking or PieceBehaviour.Teleporting)
                && !rules.IsCellIsBlockedFor(point, PieceType.None, souls)
                && rules.FindRegionFilled(point, type, matrix, souls, false, false).Count > 1)
            {
                rules.TargetCrystalMatchDef.Add(new(type, point));
                return true;
            }
        }
        return false;
    }
}
