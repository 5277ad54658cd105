/*
 * Carries the values for showing a box that spawns, is hit or opens. Nothing is worked out here:
 * the hit data takes both durabilities as given, and an unset one reads as 0.
 */
namespace TavinWendle;

public class GameBoardGboxSpawnAnimationData : GameBoardAnimationData
{
    public CellPoint SpawnAt { get; set; }
}

public class GameBoardGboxHitAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public int FromDurability { get; set; }

    public int ToDurability { get; set; }
}

public class GameBoardGboxOpenAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    /// <summary>The place among the boxes that open in this step.</summary>
    public int AnimationIndex { get; set; }

    public int AnimationsCount { get; set; }
}
