namespace TavinWendle;

/// <summary>One move of the player, or a step that the rules make in the course of one.</summary>
public sealed class StepDef
{
    public PieceDragSourceDef PieceDragSourceDef { get; set; }

    /// <summary>The piece that is placed; none places nothing.</summary>
    public PieceType StepPieceType { get; set; }
    public int StepPieceSkinIndex { get; set; }
    public CellPoint? Point { get; set; }

    /// <summary>The piece that the player dragged.</summary>
    public Piece? StepPiece { get; set; }
    public StepFlags StepStepFlags { get; set; }
    public bool IsSubStep { get; set; }

    /// <summary>0 for the move; the steps that follow from it are numbered in the order in which they run.</summary>
    public int StepIndex { get; set; }
}

[Flags]
public enum StepFlags
{
    Standard = 0,

    /// <summary>The next-piece slot empties itself and keeps its queue.</summary>
    SkipSpawnNewPieceInRespawn = 1,

    /// <summary>What merges make does not float.</summary>
    SkipLevitation = 2,

    /// <summary>The next-piece slot empties itself, and the piece on offer is lost.</summary>
    SkipSpawnNewPieceInRespawnAndNotPreserveQueue = 4,
    SkipShowPanelAfterLevitation = 8,
}
