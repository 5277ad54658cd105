/*
 * Gives goals the counting of their level counterparts but another view. The classes inherit
 * listening, counting and forecast, and apart from the collecting one they replace only
 * CreateAnimation. Their flights go through Show, which does nothing when there is no board
 * renderer.
 */
namespace TavinWendle;

// The same counting as for the goals of the level. What was counted flies to a view on the board.

public class GameBoardScoreMissionBehaviour(Mission missionData, IMissionController missionController)
    : ScoreMissionBehaviour(missionData, missionController)
{
    protected override void CreateAnimation(ScoreEarnedEvent e) =>
        Show(new GameBoardScoreMissionAnimation(), new GameBoardScoreMissionAnimationData { TargetMission = CurrentMission!, MatchAnchorPosition = e.MatchPoint });
}

public class GameBoardBuildMissionBehaviour(Mission missionData, IMissionController missionController)
    : BuildMissionBehaviour(missionData, missionController)
{
    protected override void CreateAnimation(PieceBuildedEvent e) =>
        Show(new GameBoardBuildMissionAnimation(), new GameBoardBuildMissionAnimationData { TargetMission = CurrentMission!, PieceBuildedEvent = e });
}

/// <summary>
/// Nothing is replaced here, so collecting keeps whatever CollectMissionBehaviour shows.
/// </summary>
public class GameBoardCollectMissionBehaviour(Mission missionData, IMissionController missionController)
    : CollectMissionBehaviour(missionData, missionController);

public class GameBoardDestroyPieceMissionBehaviour(Mission missionData, IMissionController missionController)
    : DestroyPieceMissionBehaviour(missionData, missionController)
{
    /// <summary>
    /// Takes the place of the base's AnimateMissionDestroyPieceEvent, which is therefore not raised
    /// for these goals. The step number is dropped and only the delay is handed on. The base calls
    /// this after IsMeant was true, so the mission is present.
    /// </summary>
    protected override void CreateAnimation(
        PieceType changedPiece, CellPoint changedPoint, bool isAlreadyCompleted, int stepNumber, float delay) =>
        Show(new GameBoardDestroyPieceMissionAnimation(), new GameBoardDestroyPieceMissionAnimationData
        {
            TargetMission = CurrentMission!,
            ChangedPiece = changedPiece,
            ChangedPoint = changedPoint,
            IsAlreadyCompleted = isAlreadyCompleted,
            DelayBeforAnimate = delay,
        });
}

public class GameBoardDestroySoulMissionBehaviour(Mission missionData, IMissionController missionController)
    : DestroySoulMissionBehaviour(missionData, missionController)
{
    /// <summary>
    /// Same icon and source as in the base, but flown by the board's own animation type.
    /// </summary>
    protected override void CreateAnimation(GameBoardEntityType entityType, CellPoint changedPoint) =>
        Show(new GameBoardDestroySoulMissionAnimation(), new GameBoardDestroySoulMissionAnimationData
        {
            TargetMission = CurrentMission!,
            SourcePoint = changedPoint,
            IconPath = $"icon_{entityType}",
        });
}
