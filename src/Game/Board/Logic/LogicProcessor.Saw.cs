namespace TavinWendle;

// Where boosters can be used.
public partial class LogicProcessor
{
    public bool IsCanUseSawAtCell(CellPoint point, PieceType[,] matrix, CellModifierType[,] modifiersMatrix, Dictionary<object, PieceSoul> souls)
    {
        if (IsFogged(point, modifiersMatrix))
        {
            return true;
        }
        if (GetSortedISawUsablesInCell(point, souls) is [ISawUsable top, ..])
        {
            return top.IsCanUseSaw();
        }
        PieceType type = matrix[point.x, point.y];
        if (type is PieceType.Free or PieceType.Wall || PieceFactory.Instance.GetPieceAsPiece(type)?.SawResist == true)
        {
            return false;
        }
        return type == PieceType.Ash || !souls.TryGetValue(point, out PieceSoul? soul) || !soul.IsHasType<PieceWithCargoSoul>();
    }

    /// <summary>What the saw can hit on a cell, the topmost first.</summary>
    public List<ISawUsable> GetSortedISawUsablesInCell(CellPoint point, Dictionary<object, PieceSoul>? souls = null)
    {
        List<ISawUsable> usables = GetLogicProcessesByType<ISawUsable>(point, souls);
        return usables.Count < 2 ? usables : [.. usables.OrderByDescending(static usable => (usable as PieceSoul)?.GetLayerIndex() ?? 0)];
    }

    public bool IsPlayerCanUseSaw(
        PieceType[,]? matrix = null, CellModifierType[,]? modifiersMatrix = null, Dictionary<object, PieceSoul>? souls = null)
    {
        matrix ??= CurrentGameBoard.GetLogicMatrixClone();
        modifiersMatrix ??= CurrentGameBoard.GetModifiersMatrixClone();
        souls ??= CurrentGameBoard.GetSoulsDictionaryClone();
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

    /// <summary>Has the board a behaviour for this booster? The cell does not matter.</summary>
    public bool IsCanUseBoosterAtPoint(PieceType boosterType, CellPoint point) =>
        BoostersUtils.IsBooster(boosterType) && GetBoosterBehaviourByType(boosterType) is not null;
}
