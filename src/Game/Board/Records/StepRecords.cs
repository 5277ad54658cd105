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

    /// <summary>The merges that are shown before the trolls walk.</summary>
    public List<MatchStepDef>? Mathes { get; set; }
}

public record struct WalkDef(PieceType PieceType, CellPoint From, CellPoint To);

/// <summary>A chain of merges on one cell.</summary>
public sealed class GameBoardAnimationMatch : GameBoardAnimation, ILandingRecord
{
    public List<MatchStepDef> ListOfMatchSteps { get; set; } = [];

    public override IEnumerable<BonusDef> Prizes => ListOfMatchSteps.SelectMany(static merge => merge.spawnedBonuses);

    public float SecondsUntilLanding => MatchChain.SecondsOf(ListOfMatchSteps.Count);

    /// <summary>The last piece floats afterwards.</summary>
    public bool AllowLevitation { get; set; }

    /// <summary>Where the floating piece may be put down.</summary>
    public List<CellPoint>? CellsToHighlightForLevitation { get; set; }

    /// <summary>The booster that caused the move.</summary>
    public PieceType StartedByBooster { get; set; }
    public int Tag { get; set; }
    public StepDef? CurrentStepDef { get; set; }

    /// <summary>The new piece leaves the board and floats over its cell.</summary>
    public void Apply(GameBoard board)
    {
        if (!AllowLevitation)
        {
            return;
        }
        MatchStepDef last = ListOfMatchSteps[^1];
        EventDispatcher.Instance.Raise(new LevitatePieceEvent
        {
            PieceType = last.newPiece,
            PieceSkin = last.SkinOfNewPiece,
            Point = last.matchPoint,
            Pos = board.GameBoardRenderer is { } view ? new Vector3(view.GetCellWorldPositionInUnits(last.matchPoint), 0) : default,
        });
    }
}
