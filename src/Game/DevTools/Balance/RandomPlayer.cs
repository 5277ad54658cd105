/*
 * Drops the next piece on one of the cells that FindCells offers, or throws it away when PickAny
 * yields none.
 */
namespace TavinWendle;

/// <summary>Puts every piece anywhere.</summary>
public sealed class RandomPlayer : IPlayerProgram
{
    public string Name => "random";

    public void Move(LevelInPlay level)
    {
        if (level.PickAny(level.FindCells()) is { } cell)
        {
            level.Drop(cell);
        }
        else
        {
            level.ThrowAwayNextPiece();
        }
    }
}
