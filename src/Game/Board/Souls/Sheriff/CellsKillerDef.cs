namespace TavinWendle;

/// <summary>How the sheriff of a level behaves.</summary>
public class CellsKillerDef
{
    /// <summary>The moves left at which he marks his targets.</summary>
    public int RemainingMovesWhenHighlight { get; set; } = 3;

    /// <summary>The cells of the next attack. Each attack lowers it, to 1 at least.</summary>
    public int CountOfCellsToKill { get; set; } = 4;

    /// <summary>The moves that he sells, and gives away after an attack.</summary>
    public int MovesToAdd { get; set; } = 10;

    /// <summary>A range: from x up to below y cells are taken next to A4 pieces.</summary>
    public CellPoint CountOfAffectedHighlevelPieces { get; set; } = new(1, 3);

    public static CellsKillerDef Create(Config.Container container)
    {
        CellsKillerDef def = new();
        def.RemainingMovesWhenHighlight = container.GetValue("remainingMovesWhenHighlight", def.RemainingMovesWhenHighlight);
        def.CountOfCellsToKill = container.GetValue("countOfCellsToKill", def.CountOfCellsToKill);
        def.MovesToAdd = container.GetValue("movesToAdd", def.MovesToAdd);
        def.CountOfAffectedHighlevelPieces = container.GetValue("countOfAffectedHighlevelPieces", def.CountOfAffectedHighlevelPieces);
        return def;
    }
}
