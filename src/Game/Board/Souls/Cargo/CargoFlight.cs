namespace TavinWendle;

/// <summary>Finds a new carrier for cargo whose piece can no longer merge.</summary>
public static class CargoFlight
{
    private static readonly PieceType[] s_supportedPieceTypes = [PieceType.A1, PieceType.A2, PieceType.A3, PieceType.A4];
    private static readonly PieceType[] s_supportedPieceTypesOfSecondRank = [PieceType.A4];

    /// <summary>The piece is burnt or about to be, or as tall as pieces grow.</summary>
    public static bool IsBlocked(GameBoard board, CellPoint carrier) =>
        board.GetPieceAtCell(carrier) is PieceType.Ash or PieceType.A6
        || board.GetSoulForCellPoint(carrier) is { } soul && soul.GetSoulForType<FireBuffSoul>() is { RemainMoves: < 1 };

    /// <summary>A free piece of the type that carried the cargo before, else of the next best type.</summary>
    public static CellPoint? ChooseCarrier(GameBoard board, PieceType lastPieceType)
    {
        Dictionary<PieceType, List<CellPoint>> free = GetFreePieces(board);
        foreach (PieceType pieceType in GetFlyQueueForPiece(lastPieceType))
        {
            if (free.TryGetValue(pieceType, out List<CellPoint>? cells))
            {
                return cells[RandomUtils.IntRangeRandom(0, cells.Count)];
            }
        }

        return null;
    }

    public static List<PieceType> GetFlyQueueForPiece(PieceType start) =>
    [
        start,
        .. s_supportedPieceTypes.Except(s_supportedPieceTypesOfSecondRank).Where(type => type != start),
        .. s_supportedPieceTypesOfSecondRank.Where(type => type != start),
    ];

    /// <summary>The cargo changes its carrier at once, whatever the player still sees.</summary>
    public static void Move(GameBoard board, CellPoint from, CellPoint to)
    {
        PieceWithCargoSoul cargo = board.GetSoulForCellPoint(from)!.GetSoulForType<PieceWithCargoSoul>()!;
        board.AddSoulToPiece(to, cargo.Clone(), false);
        board.RemoveSoulFromPiece(from, cargo, false);
    }

    private static Dictionary<PieceType, List<CellPoint>> GetFreePieces(GameBoard board)
    {
        Dictionary<PieceType, List<CellPoint>> free = [];
        foreach (CellPoint cell in BoardCells.Of(board.LogicMatrix))
        {
            PieceType pieceType = board.GetPieceAtCell(cell);
            if (!s_supportedPieceTypes.Contains(pieceType) || board.GetSoulForCellPoint(cell)?.IsHasType<PieceWithCargoSoul>() == true)
            {
                continue;
            }

            if (!free.TryGetValue(pieceType, out List<CellPoint>? cells))
            {
                free[pieceType] = cells = [];
            }

            cells.Add(cell);
        }

        return free;
    }
}
