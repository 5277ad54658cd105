/*
 * Places a wall in the order that the base Spawn fixes: the matrix gets E2, the soul is created on
 * layer 0, then the entrance is queued. The entrance looks the soul up on the cell, so it must
 * come after the creation.
 */
namespace TavinWendle;

/// <summary>A wall that needs so many hits.</summary>
public class E2PieceFactory(int keysCount) : ComplexPieceFactoryBase
{
    protected override Config.Container LoadTemplate()
    {
        Config.Container template = new();
        template.SetValue("type", typeof(WallBlockerSoul));
        template.SetValue("keysCount", 3);
        return template;
    }

    protected override void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        LogicProcessor.LogicMatrix[cellPoint.x, cellPoint.y] = PieceType.E2;

    protected override void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        Config.Container def = BaseContainer.CloneContainer();
        def.SetValue("layerIndex", 0);
        // Replaces the template's 3 on the clone only, so the cached template keeps its value: a
        // factory made with 2 yields a wall with 2 keys.
        def.SetValue("keysCount", keysCount);
        LogicProcessor.CreateSoul<WallBlockerSoul>(def, cellPoint, 0);
    }

    protected override void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        QueueSpawnAnimation<WallBlockerSoul>(new GameBoardE2SpawnAnimation(), cellPoint, customParams);
}
