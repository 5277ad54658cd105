/*
 * Holds the data with which the board later shows a blizzard changing its force, being hit, being
 * destroyed or freezing cells. The classes only store values: whoever fills them sets both forces,
 * since an unset one reads as 0.
 */
namespace TavinWendle;

public class GameBoardBlizzardUpdateStrengthAnimationData : GameBoardAnimationData
{
    public CellPoint MasterPoint { get; set; }

    public PieceSoul? Soul { get; set; }

    public int FromForce { get; set; }

    public int ToForce { get; set; }
}

public class GameBoardBlizzardHitAnimationData : GameBoardAnimationData
{
    public CellPoint HitPoint { get; set; }

    public CellPoint MasterPoint { get; set; }

    public PieceSoul? Soul { get; set; }

    public List<int>? CountByMatchSteps { get; set; }

    public int StepDamageIndex { get; set; }

    public int FromForce { get; set; }

    public int ToForce { get; set; }
}

public class GameBoardBlizzardDestroyAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public int StepDamageIndex { get; set; }
}

/// <summary>
/// ProcessedPoints starts empty, not null, so it can be looped over unfilled. Only add to it: a
/// Dictionary may lose its insertion order after a removal.
/// </summary>
public class GameBoardBlizzardLaunchAnimationData : GameBoardAnimationData
{
    public CellPoint MasterPoint { get; set; }

    public PieceSoul? Soul { get; set; }

    public int FromForce { get; set; }

    public int ToForce { get; set; }

    /// <summary>The frozen cells with their new ice, in the order in which they were chosen.</summary>
    public Dictionary<CellPoint, IceBlockerBonusedSoul> ProcessedPoints { get; set; } = [];
}
