namespace TavinWendle;

/// <summary>Puts every piece anywhere.</summary>
public sealed class RandomPlayer : IPlayerProgram
{
    public string Name => "random";

    public void Move(LevelInPlay level)
    {
        if (level.FindCells() is { Count: > 0 } cells)
        {
            level.Drop(cells.PickAny());
        }
        else
        {
            level.ThrowAwayNextPiece();
        }
    }
}
