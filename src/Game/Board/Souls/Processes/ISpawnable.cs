namespace TavinWendle;

/// <summary>A soul that spreads over the board.</summary>
public interface ISpawnable
{
    bool Spawn(LogicProcessor logicProcessor, CellPoint currentPoint);

    bool IsCanSpawnTo(LogicProcessor logicProcessor, CellPoint currentPoint);

    CellPoint? GetNextPoint(LogicProcessor logicProcessor, CellPoint currentPoint);
}
