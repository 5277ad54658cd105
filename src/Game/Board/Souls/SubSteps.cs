namespace TavinWendle;

internal static class SubSteps
{
    /// <summary>A step that places nothing and only lets the souls of a cell act.</summary>
    public static StepDef VisitCell(CellPoint point) => new() { StepPieceType = PieceType.None, IsSubStep = true, Point = point };
}
