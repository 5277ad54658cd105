namespace TavinWendle;

/// <summary>Plays a level in the way of one kind of player.</summary>
public interface IPlayerProgram
{
    string Name { get; }

    void Move(LevelInPlay level);
}

internal static class PlayerMoves
{
    /// <summary>The cells that take the next piece.</summary>
    public static List<CellPoint> FindCells(this LevelInPlay level)
    {
        List<CellPoint> cells = [];
        if (level.NextPiece is { } piece)
        {
            foreach (CellPoint cell in BoardCells.Of(level.Board.LogicMatrix))
            {
                if (level.CanDrop(piece, cell))
                {
                    cells.Add(cell);
                }
            }
        }

        return cells;
    }

    public static CellPoint? PickAny(this LevelInPlay level, List<CellPoint> cells) => cells.Count > 0 ? cells[level.Chance.Next(0, cells.Count)] : null;
}
