namespace TavinWendle;

/// <summary>A swarm on the cell where the piece lands. It waits one move before it wanders.</summary>
public class SwarmPieceFactory : ComplexPieceFactoryBase
{
    private const int Layer = 1;

    protected override Config.Container LoadTemplate()
    {
        Config.Container template = new();
        template.SetValue("SwarmMoveCellModifierSoul/type", typeof(SwarmMoveCellModifierSoul));
        template.SetValue("SwarmMoveCellModifierSoul/targetDuration", 0);
        template.SetValue("SwarmBlockerCellModifierSoul/type", typeof(SwarmBlockerCellModifierSoul));
        template.SetValue("SwarmBlockerCellModifierSoul/keysCount", 1);
        return template;
    }

    protected override void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
    }

    protected override void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        CreateSoulFromTemplate<SwarmMoveCellModifierSoul>(cellPoint, Layer).DelayNextBuffUpdateByMoves(1);
        CreateSoulFromTemplate<SwarmBlockerCellModifierSoul>(cellPoint, Layer);
    }

    protected override void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        QueueSpawnAnimation<SwarmBlockerCellModifierSoul>(new GameBoardSwarmSpawnAnimation(), cellPoint, customParams);
}
