namespace TavinWendle.Tests.Board.Souls;

internal static class SoulMoves
{
    /// <summary>Moves such as "A1@2,0": a piece dropped on a column and row. "next" drops what is on offer, "tap" presses the cell.</summary>
    public static void Play(this TestBoard board, string moves)
    {
        foreach (string move in moves.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = move.Split('@', ',');
            CellPoint cell = new(int.Parse(parts[1]), int.Parse(parts[2]));
            if (parts[0] == "tap")
            {
                EventDispatcher.Instance.Raise(new PieceReleaseEvent { Point = cell });
                EventDispatcher.Instance.Raise(new TapGameBoardWhenNoPieceSelectedEvent { Point = cell });
            }
            else
            {
                board.Place(parts[0] == "next" ? board.Next : Enum.Parse<PieceType>(parts[0]), cell.x, cell.y);
            }
        }
    }

    /// <summary>The cells whose souls let no such piece in, column by column.</summary>
    public static string CellsThatRefuse(this TestBoard board, PieceType pieceType) => string.Join(' ', board.Board.Souls.Keys.OfType<CellPoint>()
        .Where(cell => board.Board.LogicProcessor.IsCellIsBlockedFor(cell, pieceType, board.Board.Souls))
        .OrderBy(cell => (cell.x, cell.y))
        .Select(cell => $"{cell.x},{cell.y}"));

    /// <summary>The only cell with this piece.</summary>
    public static CellPoint Find(this TestBoard board, PieceType pieceType) =>
        board.Board.LogicProcessor.FindAllCellWithObjectOfType(pieceType, board.Board.LogicMatrix).Single();

    public static IEnumerable<PieceType> Neighbours(this TestBoard board, CellPoint cell) =>
        board.Board.LogicProcessor.GetCellsNearPoint(cell.x, cell.y).Select(board.Board.GetPieceAtCell);
}
