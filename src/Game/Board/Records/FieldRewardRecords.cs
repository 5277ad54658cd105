/*
 * Carries the cell and soul of a field reward, once for its spawning and once for its claiming.
 */
namespace TavinWendle;

public class GameBoardFieldRewardSpawnAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }
}

public class GameBoardFieldRewardClaimAnimationData : GameBoardAnimationData
{
    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }
}
