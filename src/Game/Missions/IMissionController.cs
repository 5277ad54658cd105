namespace TavinWendle;

/// <summary>The running goals, as their behaviours see them.</summary>
public interface IMissionController
{
    MissionStatus Status { get; set; }

    /// <summary>Finds out anew whether the level is won, lost or goes on.</summary>
    void UpdateStatus();

    /// <summary>All goals but those whose name begins with one of the texts.</summary>
    List<Mission> GetAllMissionsWithFilter(List<string>? exceptMissions);

    List<Mission> GetMissionsByName(MissionName missionName);

    List<IMissionBehaviour> GetMissionBehavioursByName(MissionName missionName);

    IMissionBehaviour? GetMissionBehaviour(Mission mission);
}

/// <summary>Counts one goal.</summary>
public interface IMissionBehaviour
{
    Mission? CurrentMission { get; set; }
    IMissionController CurrentMissionController { get; set; }

    void StartMission();

    void EndMission();

    /// <summary>Would the goal be met, or is it already, if the move ends like this?</summary>
    bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses);
}
