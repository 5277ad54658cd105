/*
 * Supplies the swarm souls to the creeping structure and binds the entrance to the blocker soul,
 * not to the mover.
 */
namespace TavinWendle;

public class SwarmPieceFactory : CreepingPieceFactory<SwarmMoveCellModifierSoul, SwarmBlockerCellModifierSoul>
{
    protected override void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        QueueSpawnAnimation<SwarmBlockerCellModifierSoul>(new GameBoardSwarmSpawnAnimation(), cellPoint, customParams);
}
