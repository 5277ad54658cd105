namespace TavinWendle;

/// <summary>Which moves let the things on the board move too.</summary>
internal static class CountedMove
{
    /// <summary>The piece was lifted by the helicopter or copied: putting it down is no move of its own.</summary>
    public static bool IsPlacedByBooster(LogicProcessor logicProcessor, StepDef stepDef) =>
        stepDef.Point is { } point
        && logicProcessor.GetSoulAt(point) is { } soul
        && (soul.IsMovedByJohn || soul.IsUseBoosterClonePiece);
}
