namespace TavinWendle;

/// <summary>Unfolds what does not stay on the board as it is dropped: swarms, swamps, walls, ice blocks and boxes.</summary>
public class ComplexPieceSpawnerLogicBehaviour : ILogicBehaviour
{
    private readonly ComplexPieceSpawner m_spawner = new();

    public virtual void ProcessStep(LogicProcessor logicProcessor, StepDef stepDef, bool levitation)
    {
        if (Piece.IsPieceIsComplex(stepDef.StepPieceType) && stepDef.Point is { } point)
        {
            m_spawner.Spawn(point, stepDef.StepPieceType, null);
        }
    }
}
