/*
 * Chooses the counting class for a goal by its MissionType, which comes from the first part of the
 * goal's name. MissionController calls Create when a goal starts, and the builder it was given
 * decides whether level or board variants are made. A behaviour is only constructed here; the
 * controller then calls its StartMission.
 */
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Makes what counts the goals of a level.</summary>
public class MissionBehaviourBuilder
{
    /// <summary>
    /// Old names are already translated: DestroyPiece_E3 reads as DestroySoul_IceBlock and so gets
    /// a DestroySoulMissionBehaviour.
    /// </summary>
    public virtual IMissionBehaviour? Create(Mission mission, IMissionController controller) => mission.MissionType switch
    {
        MissionName.Score => new ScoreMissionBehaviour(mission, controller),
        MissionName.MovesLimit => new MovesLimitMissionBehaviour(mission, controller),
        MissionName.Build => new BuildMissionBehaviour(mission, controller),
        MissionName.Collect => new CollectMissionBehaviour(mission, controller),
        MissionName.DestroyPiece => new DestroyPieceMissionBehaviour(mission, controller),
        MissionName.DestroySoul => new DestroySoulMissionBehaviour(mission, controller),
        MissionName.InfiniteGameEnergy => new InfiniteGameEnergyBehaviour(mission, controller),
        MissionName.SpecialEvent => new SpecialEventMissionBehaviour(mission, controller),
        _ => ReportUnknown(mission),
    };

    /// <summary>
    /// The null makes MissionController.StartMission leave the goal out, so it neither holds the
    /// level open nor loses it.
    /// </summary>
    protected static IMissionBehaviour? ReportUnknown(Mission mission)
    {
        Log.Error($"[MissionBehaviourBuilder]: no mission behaviour for {mission.MissionType}");
        return null;
    }
}

/// <summary>Makes what counts the goals of things on the board, such as chains. They are shown beside these things.</summary>
public class GameBoardMissionBehaviourBuilder : MissionBehaviourBuilder
{
    /// <summary>
    /// InfiniteGameEnergy and SpecialEvent have no case here and end in ReportUnknown.
    /// </summary>
    public override IMissionBehaviour? Create(Mission mission, IMissionController controller) => mission.MissionType switch
    {
        MissionName.Score => new GameBoardScoreMissionBehaviour(mission, controller),
        MissionName.MovesLimit => new MovesLimitMissionBehaviour(mission, controller),
        MissionName.Build => new GameBoardBuildMissionBehaviour(mission, controller),
        MissionName.Collect => new GameBoardCollectMissionBehaviour(mission, controller),
        MissionName.DestroyPiece => new GameBoardDestroyPieceMissionBehaviour(mission, controller),
        MissionName.DestroySoul => new GameBoardDestroySoulMissionBehaviour(mission, controller),
        _ => ReportUnknown(mission),
    };
}
