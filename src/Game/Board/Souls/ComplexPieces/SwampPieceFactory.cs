namespace TavinWendle;

/// <summary>A swamp on the cell where the piece lands. It waits one move before it spreads.</summary>
public class SwampPieceFactory : ComplexPieceFactoryBase
{
    private const int Layer = 1;

    protected override Config.Container LoadTemplate()
    {
        Config.Container template = new();
        template.SetValue("SwampSpawnerCellModifierSoul/type", typeof(SwampSpawnerCellModifierSoul));
        template.SetValue("SwampSpawnerCellModifierSoul/targetDuration", 0);
        template.SetValue("SwampBlockerCellModifierSoul/type", typeof(SwampBlockerCellModifierSoul));
        template.SetValue("SwampBlockerCellModifierSoul/keysCount", 1);
        return template;
    }

    protected override void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
    }

    protected override void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        CreateSoulFromTemplate<SwampSpawnerCellModifierSoul>(cellPoint, Layer).DelayNextBuffUpdateByMoves(1);
        CreateSoulFromTemplate<SwampBlockerCellModifierSoul>(cellPoint, Layer);
    }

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
