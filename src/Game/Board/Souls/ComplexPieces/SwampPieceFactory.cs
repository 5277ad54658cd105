/*
 * Supplies the swamp souls to the creeping structure. The entrance builds its own data instead of
 * calling QueueSpawnAnimation, because it also fills SpawnAtPoint and IsSpawnedFromRespawn; both
 * points are the landing cell.
 */
namespace TavinWendle;

public class SwampPieceFactory : CreepingPieceFactory<SwampSpawnerCellModifierSoul, SwampBlockerCellModifierSoul>
{
    protected override void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        LogicProcessor.AddAnimationToQueue(new GameBoardSwampSpawnAnimation().Init(new GameBoardSwampSpawnAnimationData
        {
            Point = cellPoint,
            SpawnAtPoint = cellPoint,
            Soul = LogicProcessor.GetSoulAtByType<SwampBlockerCellModifierSoul>(cellPoint),
            IsSpawnedFromRespawn = true,
            IsSpawnedFromBox = IsSpawnedFromBox(customParams),
        }));
}
