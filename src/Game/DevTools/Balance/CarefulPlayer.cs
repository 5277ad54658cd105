namespace TavinWendle;

/// <summary>
/// Tries every cell for the next piece and for the one in the basket, and weighs goals, room and neighbours. Of the best cells
/// he takes the one that also leaves a good place for the piece after.
/// </summary>
public sealed class CarefulPlayer : IPlayerProgram
{
    private const float WorthOfEmptyBasket = 1.1f;
    private const int ThoughtThrough = 5;

    /// <summary>Below 1, or he would put off every merge for a larger one.</summary>
    private const float ShareOfLater = 0.7f;

    /// <summary>What mostly comes next, and how often.</summary>
    private static readonly (PieceType Piece, float Share)[] s_usualPieces = [(PieceType.A1, 0.6f), (PieceType.A2, 0.4f)];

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
        float worth = WorthAfter(sight, piece, cells);
        if (level.IsFloating || !HasBasket || level.Board.Storage is null || Piece.IsPieceIsBooster(piece) || !TryBasket(level, sight, cells, worth))
        {
            level.Drop(FindBest(sight, piece, cells));
        }
    }

    /// <summary>Nothing fits: the basket takes the piece, or it is thrown away.</summary>
    private static void MakeRoom(LevelInPlay level)
    {
        if (level.HasRoomInBasket)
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
        float storedWorth = WorthAfter(sight, stored, cells);
        if (storedWorth - sight.WorthOf(stored) <= worth - sight.WorthOf(next))
        {
            return false;
        }
        level.DropStored(FindBest(sight, stored, cells));
        return true;
    }

    /// <summary>The best cell when one thinks of the piece after as well.</summary>
    private static CellPoint FindBest(BoardSight sight, PieceType piece, List<CellPoint> cells) => cells
        .Select(cell => (Cell: cell, Outcome: sight.Imagine(piece, cell)))
        .OrderByDescending(static one => one.Outcome.Worth)
        .Take(ThoughtThrough)
        .MaxBy(static one => (one.Outcome.Worth * (1 - ShareOfLater)) + ((one.Outcome.Gain + ExpectWorth(one.Outcome.Board)) * ShareOfLater)).Cell;

    /// <summary>What the next piece will probably make of the board.</summary>
    private static float ExpectWorth(BoardSight sight) => s_usualPieces.Sum(next => next.Share * WorthAfter(sight, next.Piece, sight.OpenCells()));

    /// <summary>What the board is worth when the piece lies on its best cell; as it is, if there is none.</summary>
    private static float WorthAfter(BoardSight sight, PieceType piece, IEnumerable<CellPoint> cells) =>
        cells.Select(cell => sight.Imagine(piece, cell).Worth).DefaultIfEmpty(sight.Worth()).Max();
}
