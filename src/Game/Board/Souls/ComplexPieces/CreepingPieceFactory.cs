/*
 * Puts two souls on one cell, a creeper and a blocker, both on layer 1. Subclasses choose the two
 * classes and supply the entrance animation.
 */
namespace TavinWendle;

/// <summary>Something that blocks the cell where its piece lands, and waits one move before it creeps on.</summary>
public abstract class CreepingPieceFactory<TCreeper, TBlocker> : ComplexPieceFactoryBase
    where TCreeper : BuffSoul
    where TBlocker : BlockerSoul
{
    private const int Layer = 1;

    /// <summary>
    /// Each definition is stored under its class name, because CreateSoulFromTemplate looks it up
    /// by that name.
    /// </summary>
    protected override Config.Container LoadTemplate()
    {
        Config.Container template = new();
        template.SetValue($"{typeof(TCreeper).Name}/type", typeof(TCreeper));
        template.SetValue($"{typeof(TCreeper).Name}/targetDuration", 0);
        template.SetValue($"{typeof(TBlocker).Name}/type", typeof(TBlocker));
        template.SetValue($"{typeof(TBlocker).Name}/keysCount", 1);
        return template;
    }

    /// <summary>
    /// Empty because the structure consists of souls only; the piece type in the matrix stays as it
    /// is.
    /// </summary>
    protected override void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
    }

    protected override void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        CreateSoulFromTemplate<TCreeper>(cellPoint, Layer).DelayNextBuffUpdateByMoves(1);
        CreateSoulFromTemplate<TBlocker>(cellPoint, Layer);
    }
}
