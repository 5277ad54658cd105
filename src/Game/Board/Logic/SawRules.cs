namespace TavinWendle;

/// <summary>Where a saw can strike.</summary>
internal sealed class SawRules(LogicProcessor rules)
{
    public bool IsCanUseSawAtCell(CellPoint point, PieceType[,] matrix, CellModifierType[,] modifiersMatrix, Dictionary<object, PieceSoul> souls)
    {
        if (RegionSearch.IsFogged(point, modifiersMatrix))
        {
            return true;
        }
        if (GetSortedISawUsablesInCell(point, souls) is [ISawUsable top, ..] usables)
        {
            CheckLayers(point, usables);
            return top.IsCanUseSaw();
        }
        PieceType type = matrix[point.x, point.y];
        if (type is PieceType.Free or PieceType.Wall || PieceFactory.Instance.GetPieceAsPiece(type)?.SawResist == true)
        {
            return false;
        }
        return type == PieceType.Ash || !souls.TryGetValue(point, out PieceSoul? soul) || !soul.IsHasType<PieceWithCargoSoul>();
    }

    public List<ISawUsable> GetSortedISawUsablesInCell(CellPoint point, Dictionary<object, PieceSoul>? souls = null)
    {
        List<ISawUsable> usables = rules.GetLogicProcessesByType<ISawUsable>(point, souls);
        return usables.Count < 2 ? usables : [.. usables.OrderByDescending(static usable => (usable as PieceSoul)?.GetLayerIndex() ?? 0)];
    }

    private static void CheckLayers(CellPoint point, List<ISawUsable> usables)
    {
        if (usables.Count < 2)
        {
            return;
        }
        List<PieceSoul> souls = [.. usables.OfType<PieceSoul>()];
        if (souls.Count < usables.Count)
        {
            Log.Error($"IsCanUseSawAtCell: Cell: {point} - Failed to convert ISawUsable object to PieceSoul but it required to get Layer");
        }
        if (souls.DistinctBy(static soul => soul.GetLayerIndex()).Count() < souls.Count)
        {
            Log.Error($"IsCanUseSawAtCell: Cell: {point} - Two or more ISawUsable souls at the same cell. Can't determine correct order to apply saw");
        }
    }

    public bool IsPlayerCanUseSaw(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        matrix ??= rules.CurrentGameBoard.GetLogicMatrixClone();
        modifiersMatrix ??= rules.CurrentGameBoard.GetModifiersMatrixClone();
        souls ??= rules.CurrentGameBoard.GetSoulsDictionaryClone();
        for (int x = 0; x < matrix.GetLength(0); x++)
        {
            for (int y = 0; y < matrix.GetLength(1); y++)
            {
                if (IsCanUseSawAtCell(new CellPoint(x, y), matrix, modifiersMatrix, souls))
                {
                    return true;
                }
            }
        }
        return false;
    }
}
