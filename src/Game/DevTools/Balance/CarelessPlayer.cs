namespace TavinWendle;

/// <summary>
/// Takes the best merge he sees, four times in five. Without one he puts equals together half of the time. He uses neither
/// the basket nor boosters.
/// </summary>
public sealed class CarelessPlayer : IPlayerProgram
{
    public string Name => "careless";

    public void Move(LevelInPlay level)
    {
        if (level.FindCells() is not { Count: > 0 } cells || (!level.IsFloating && Piece.IsPieceIsBooster(level.NextPiece!.CurrentType)))
        {
            level.ThrowAwayNextPiece();
            return;
        }

        BoardSight sight = BoardSight.Of(level.Board);
        PieceType piece = level.NextPiece!.CurrentType;
        level.Drop(FindMerge(sight, piece, cells) ?? FindEqual(sight, piece, cells) ?? cells.PickAny());
    }

    private static CellPoint? FindMerge(BoardSight sight, PieceType piece, List<CellPoint> cells)
    {
        if (RandomUtils.IntRangeRandom(0, 5) == 0)
        {
            return null;
        }

        CellPoint? best = null;
        int bestValue = 0;
        foreach (CellPoint cell in cells)
        {
            BoardSight.Outcome outcome = sight.Drop(piece, cell);
            int value = (outcome.Merges * 10) + outcome.MergedPieces;
            if (outcome.Merges > 0 && value > bestValue)
            {
                best = cell;
                bestValue = value;
            }
        }

        return best;
    }

    private static CellPoint? FindEqual(BoardSight sight, PieceType piece, List<CellPoint> cells)
    {
        if (RandomUtils.IntRangeRandom(0, 2) == 0)
        {
            return null;
        }

        List<CellPoint> beside = cells.FindAll(cell => sight.Beside(cell).Any(near => sight[near] == piece));
        return beside.Count > 0 ? beside.PickAny() : null;
    }
}
