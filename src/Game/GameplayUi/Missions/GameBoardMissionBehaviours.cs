namespace TavinWendle;

// The same counting as for the goals of the level. What was counted flies to a view on the board.

public class GameBoardScoreMissionBehaviour(Mission missionData, IMissionController missionController)
    : ScoreMissionBehaviour(missionData, missionController);

public class GameBoardBuildMissionBehaviour(Mission missionData, IMissionController missionController)
    : BuildMissionBehaviour(missionData, missionController)
{
    protected override void CreateAnimation(PieceBuildedEvent e)
    {
    }
}

public class GameBoardCollectMissionBehaviour(Mission missionData, IMissionController missionController)
    : CollectMissionBehaviour(missionData, missionController);

public class GameBoardDestroyPieceMissionBehaviour(Mission missionData, IMissionController missionController)
    : DestroyPieceMissionBehaviour(missionData, missionController)
{
    protected override void CreateAnimation(
        PieceType changedPiece, CellPoint changedPoint, bool isAlreadyCompleted, int stepNumber, float delay)
    {
    }
}

public class GameBoardDestroySoulMissionBehaviour(Mission missionData, IMissionController missionController)
    : DestroySoulMissionBehaviour(missionData, missionController)
{
    protected override void CreateAnimation(GameBoardEntityType entityType, CellPoint changedPoint)
    {
    }
}
