/*
 * Places an ice block with a reward inside: E3 goes into the matrix, an IceBlockerBonusedSoul is
 * created on layer 0, and an entrance bound to that soul is queued last. One instance serves one
 * pair of key count and reward.
 */
namespace TavinWendle;

/// <summary>An ice block with a piece inside that needs so many hits.</summary>
public class E3PieceFactory(int keysCount, PieceType rewardItem) : ComplexPieceFactoryBase
{
    protected override Config.Container LoadTemplate()
    {
        Config.Container template = new();
        template.SetValue("type", typeof(IceBlockerBonusedSoul));
        template.SetValue("keysCount", 3);
        template.SetValue("rewardItem", PieceType.A4);
        return template;
    }

    protected override void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        LogicProcessor.LogicMatrix[cellPoint.x, cellPoint.y] = PieceType.E3;

    protected override void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        Config.Container def = BaseContainer.CloneContainer();
        def.SetValue("layerIndex", 0);
        // Both template defaults, 3 keys and A4, are overwritten on the clone. A factory made with
        // 3 and Saw therefore yields a block with 3 keys and a Saw.
        def.SetValue("keysCount", keysCount);
        def.SetValue("rewardItem", rewardItem);
        LogicProcessor.CreateSoul<IceBlockerBonusedSoul>(def, cellPoint, 0);
    }

    protected override void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        QueueSpawnAnimation<IceBlockerBonusedSoul>(new GameBoardE3SpawnAnimation(), cellPoint, customParams);
}
