namespace TavinWendle;

/// <summary>Tries every cell one move ahead, for the next piece and for the one in the basket, and weighs room and neighbours.</summary>
public sealed class CarefulPlayer : IPlayerProgram
{
    public string Name => "careful";

    public void Move(LevelInPlay level)
    {
        if (level.FindCells() is not { Count: > 0 } cells)
        {
            level.ThrowAwayNextPiece();
            return;
        }

        BoardSight sight = BoardSight.Of(level.Board);
        PieceType piece = level.NextPiece!.CurrentType;
        (CellPoint cell, float worth) = FindBest(sight, piece, cells);
        if (level.IsFloating || level.Board.Storage is null || Piece.IsPieceIsBooster(piece) || !TryBasket(level, sight, cells, worth))
        {
            level.Drop(cell);
        }
    }

    /// <summary>Keeps a piece that would only stand in the way, and takes it out when it does more good than the next one.</summary>
    private static bool TryBasket(LevelInPlay level, BoardSight sight, List<CellPoint> cells, float worth)
    {
        PieceType stored = level.Board.Storage!.GetContainedPieceType();
        PieceType next = level.NextPiece!.CurrentType;
        if (stored == PieceType.None)
        {
            bool isOutOfPlace = next != PieceType.A1 && worth < BoardWorth.Of(sight) + (BoardWorth.Of(next) * 1.1f);
            if (isOutOfPlace)
            {
                level.Store();
            }

            return isOutOfPlace;
        }

        (CellPoint cell, float storedWorth) = FindBest(sight, stored, cells);
        if (storedWorth - BoardWorth.Of(stored) <= worth - BoardWorth.Of(next))
        {
            return false;
        }

        level.DropStored(cell);
        return true;
    }

    private static (CellPoint Cell, float Worth) FindBest(BoardSight sight, PieceType piece, List<CellPoint> cells)
    {
        CellPoint best = cells[0];
        float bestWorth = float.MinValue;
        foreach (CellPoint cell in cells)
        {
            float worth = Imagine(sight, piece, cell);
            if (worth > bestWorth)
            {
                best = cell;
                bestWorth = worth;
            }
        }

        return (best, bestWorth);
    }

    private static float Imagine(BoardSight sight, PieceType piece, CellPoint cell)
    {
        switch (piece)
        {
            case PieceType.Crystal:
                return sight.Beside(cell).Max(near => Worth(sight.Drop(sight[near], cell)));
            case PieceType.Saw:
                return BoardWorth.Of(sight.Without(cell)) + sight.WishAt(cell);
            case PieceType.Helicopter:
                BoardSight lifted = sight.Without(cell);
                float best = 0;
                foreach (CellPoint other in lifted.OpenCells())
                {
                    best = Math.Max(best, Worth(lifted.Drop(sight[cell], other)));
                }

                return best;
            default:
                return Worth(sight.Drop(piece, cell));
        }
    }

    private static float Worth(BoardSight.Outcome outcome) => BoardWorth.Of(outcome.Board) + outcome.Touched;
}
