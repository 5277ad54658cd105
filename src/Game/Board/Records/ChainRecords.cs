/*
 * Carries a chain's cell, soul, mission and merges to its animation. The animation type is fixed
 * on construction, the rest can be set afterwards.
 */
namespace TavinWendle;

public enum GameBoardChainUnlockAnimationType
{
    Update = 0,
    Unlock = 1,
    Win = 2,
}

public class GameBoardChainUnlockAnimationData(GameBoardChainUnlockAnimationType animationType) : GameBoardAnimationData
{
    public GameBoardChainUnlockAnimationType AnimationType { get; } = animationType;

    public CellPoint Point { get; set; }

    public PieceSoul? Soul { get; set; }

    public Mission? TargetMission { get; set; }

    public List<MatchStepDef>? MatchSteps { get; set; }
}
