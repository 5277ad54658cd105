using static TavinWendle.PieceKinds;

namespace TavinWendle;

// A crystal becomes the neighbour with which it merges best.
public partial class LogicProcessor
{
    public PieceType FindBestMatchForCrystal(CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls) =>
        FindBestMatchForCrystal(point, matrix, souls, out _, out _, out _);

    public PieceType FindBestMatchForCrystal(
        CellPoint point, PieceType[,]? matrix, Dictionary<object, PieceSoul>? souls,
        out int score, out PieceType finalPieceType, out List<MatchStepDef> listOfMatchSteps)
    {
        matrix ??= CurrentGameBoard.GetLogicMatrixClone();
        souls ??= CurrentGameBoard.GetSoulsDictionaryClone();
        score = 0;
        finalPieceType = PieceType.None;
        listOfMatchSteps = [];
        int matchedCount = 0;
        PieceType best = PieceType.Free;
        foreach (PieceType candidate in GetNeighborsTypes(point, true, matrix))
        {
            bool isMatch = FindMatches(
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

    /// <summary>The types beside a cell, each once, in the order in which they are met.</summary>
    public List<PieceType> GetNeighborsTypes(CellPoint point, bool skipWallAndFree, PieceType[,]? matrix)
    {
        matrix ??= CurrentGameBoard.GetLogicMatrixClone();
        List<PieceType> types = [];
        foreach (CellPoint cell in GetCellsNearPoint(point))
        {
            PieceType type = matrix[cell.x, cell.y];
            if (!(skipWallAndFree && type is PieceType.Free or PieceType.Wall) && !types.Contains(type))
            {
                types.Add(type);
            }
        }
        return types;
    }

    /// <summary>Would a crystal merge on this cell? The answer is kept until the step ends.</summary>
    public bool IsCanMatchUsingCrystalAtPoint(
        CellPoint point, PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        if (modifiersMatrix is not null && IsFogged(point, modifiersMatrix))
        {
            return false;
        }
        if (!CrystalPointsCache.TryGetValue(point, out bool canMatch))
        {
            canMatch = FindCrystalMatch(point, matrix ?? CurrentGameBoard.GetLogicMatrixClone(), souls);
            CrystalPointsCache.Add(point, canMatch);
        }
        return canMatch;
    }

    /// <summary>Would a crystal merge on any free cell?</summary>
    public bool IsPlayerCanUseCrystal(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        matrix ??= CurrentGameBoard.GetLogicMatrixClone();
        modifiersMatrix ??= CurrentGameBoard.GetModifiersMatrixClone();
        return FindAllCellWithObjectOfType(PieceType.Free, matrix).Exists(cell =>
            !IsFogged(cell, modifiersMatrix) && IsCanMatchUsingCrystalAtPoint(cell, matrix, modifiersMatrix, souls));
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
                && !IsCellIsBlockedFor(point, PieceType.None, souls)
                && FindRegionFilled(point, type, matrix, souls, false, false).Count > 1)
            {
                TargetCrystalMatchDef.Add(new(type, point));
                return true;
            }
        }
        return false;
    }
}
