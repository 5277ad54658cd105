namespace TavinWendle;

/// <summary>Tries every cell one move ahead, for the next piece and for the one in the basket, and weighs goals, room and neighbours.</summary>
public sealed class CarefulPlayer : IPlayerProgram
{
    private const float WorthOfEmptyBasket = 1.1f;

    public string Name => Slips.Of > 0 ? "good" : "careful";

    /// <summary>How many of so many moves go anywhere, as happens to people.</summary>
    public (int Of, int All) Slips { get; init; } = (0, 1);

    /// <summary>Whether the basket may be used; a lesson can close it.</summary>
    public bool HasBasket { get; init; } = true;

    public void Move(LevelInPlay level)
    {
        if (level.FindCells() is not { Count: > 0 } cells)
        {
            MakeRoom(level);
            return;
        }
        if (CasualPlay.Happens(level, Slips))
        {
            level.Drop(level.PickAny(cells)!.Value);
            return;
        }
        BoardSight sight = BoardSight.Of(level);
        PieceType piece = level.NextPiece!.CurrentType;
        (CellPoint cell, float worth) = FindBest(sight, piece, cells);
        if (level.IsFloating || !HasBasket || level.Board.Storage is null || Piece.IsPieceIsBooster(piece) || !TryBasket(level, sight, cells, worth))
        {
            level.Drop(cell);
        }
    }

    /// <summary>Nothing fits: the basket takes the piece, or it is thrown away.</summary>
    private static void MakeRoom(LevelInPlay level)
    {
        bool canStore = level.Board.Storage?.GetContainedPieceType() == PieceType.None && !Piece.IsPieceIsBooster(level.NextPiece?.CurrentType ?? PieceType.None);
        if (canStore && level.NextPiece is not null)
        {
            level.Store();
        }
        else
        {
            level.ThrowAwayNextPiece();
        }
    }

    /// <summary>Keeps a piece that would only stand in the way, and takes it out when it does more good than the next one.</summary>
    private static bool TryBasket(LevelInPlay level, BoardSight sight, List<CellPoint> cells, float worth)
    {
        PieceType stored = level.Board.Storage!.GetContainedPieceType();
        PieceType next = level.NextPiece!.CurrentType;
        if (stored == PieceType.None)
        {
            bool isOutOfPlace = next != PieceType.A1 && sight.IsOfUse(next) && worth < sight.Worth() + (sight.WorthOf(next) * WorthOfEmptyBasket);
            if (isOutOfPlace)
            {
                level.Store();
            }
            return isOutOfPlace;
        }
        (CellPoint cell, float storedWorth) = FindBest(sight, stored, cells);
        if (storedWorth - sight.WorthOf(stored) <= worth - sight.WorthOf(next))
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
            float worth = sight.Imagine(piece, cell).Worth;
            if (worth > bestWorth)
            {
                best = cell;
                bestWorth = worth;
            }
        }
        return (best, bestWorth);
    }
}
