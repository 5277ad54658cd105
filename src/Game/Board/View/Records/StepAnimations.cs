namespace TavinWendle;

// What the rules themselves do in a step.

public sealed class GameBoardAnimationSpawn : GameBoardAnimation
{
    public CellPoint Point { get; set; }
    public PieceType PieceType { get; set; }
    public int Skin { get; set; }
    public PieceSoul? Soul { get; set; }
}

/// <summary>A piece becomes another one where it stands.</summary>
public sealed class GameBoardAnimationUpgrade : GameBoardAnimation
{
    public CellPoint Point { get; set; }
    public PieceType PieceType { get; set; }
    public PieceSoul? Soul { get; set; }
}

public sealed class GameBoardAnimationTeleport : GameBoardAnimation
{
    public PieceType PieceType { get; set; }
    public CellPoint From { get; set; }
    public CellPoint To { get; set; }
    public PieceSoul? Soul { get; set; }
}

public sealed class GameBoardAnimationWalk : GameBoardAnimation
{
    public List<WalkDef> WalkDefs { get; } = [];

    /// <summary>The merges that are shown before the men walk.</summary>
    public List<MatchStepDef>? Mathes { get; set; }
}

public record struct WalkDef(PieceType PieceType, CellPoint From, CellPoint To);

/// <summary>A chain of merges on one cell.</summary>
public sealed class GameBoardAnimationMatch : GameBoardAnimation
{
    public List<MatchStepDef> ListOfMatchSteps { get; set; } = [];

    /// <summary>The last piece floats afterwards.</summary>
    public bool AllowLevitation { get; set; }

    /// <summary>Where the floating piece may be put down.</summary>
    public List<CellPoint>? CellsToHighlightForLevitation { get; set; }

    /// <summary>The booster that caused the move.</summary>
    public PieceType StartedByBooster { get; set; }
    public int Tag { get; set; }
    public StepDef? CurrentStepDef { get; set; }
}
