/*
 * Keeps the behaviours of the running goals and boils their states down to one status.
 * StartMission has the builder make a behaviour, starts it and lists it; behaviours call
 * UpdateStatus back after changing their goal, which stores what FindStatus says and raises an
 * event. Lookups go by the beginning of the goal's name, apart from GetMissionBehaviour, which
 * goes by the goal itself. IsWinOnNextMove asks the same behaviours about a move without using the
 * stored status.
 */
using System.Text.Json;
using Tarnwick.Core;

namespace TavinWendle;

/// <summary>Runs the goals of a level, in the order in which they were started, and tells whether it is won or lost.</summary>
public class MissionController(MissionBehaviourBuilder missionBehaviourBuilder) : IMissionController
{
    private const string MovesLimit = nameof(MissionName.MovesLimit);

    private readonly List<IMissionBehaviour> m_missionsBehaviours = [];
    private readonly MissionBehaviourBuilder m_missionBehaviourBuilder = missionBehaviourBuilder;
    private readonly MissionsUpdateStatusEvent m_missionsUpdateStatusEvent = new();
    private MissionStatus m_status = MissionStatus.InProgress;
    private bool m_forceComplete;

    public virtual MissionStatus Status
    {
        // Forcing wins over the stored status, also over one set later; nothing in this class
        // takes it back.
        get => m_forceComplete ? MissionStatus.Success : m_status;
        set => m_status = value;
    }

    public virtual void UpdateStatus()
    {
        // Stored before the event goes out, so listeners that read Status get the new result.
        m_status = FindStatus();
        EventDispatcher.Instance.Raise(m_missionsUpdateStatusEvent);
    }

    public virtual void StartMission(Mission mission)
    {
        if (IsMissionStarted(mission) || m_missionBehaviourBuilder.Create(mission, this) is not { } behaviour)
        {
            return;
        }
        // The behaviour is not listed yet while it starts. InfiniteGameEnergyBehaviour calls
        // UpdateStatus in there: as the first goal it meets an empty list and gets Success, which
        // the check below finds out anew.
        behaviour.StartMission();
        m_missionsBehaviours.Add(behaviour);
        if (m_status == MissionStatus.Success)
        {
            // Those before it were met, or had nothing to reach.
            m_status = FindStatus();
        }
    }

    public virtual void EndMission(Mission mission)
    {
        if (GetMissionBehaviour(mission) is { } behaviour)
        {
            behaviour.EndMission();
            m_missionsBehaviours.Remove(behaviour);
        }
    }

    public virtual void EndAllMissions()
    {
        // EndMission must not start or end goals from here: changing the list during the loop
        // throws.
        foreach (IMissionBehaviour behaviour in m_missionsBehaviours)
        {
            behaviour.EndMission();
        }
        m_missionsBehaviours.Clear();
    }

    public void Destroy() => EndAllMissions();

    public virtual bool IsMissionStarted(Mission mission) => GetMissionBehaviour(mission) is not null;

    /// <summary>From now on the level counts as won, whatever the goals say.</summary>
    public virtual void ForceCompleteAllMissions() => m_forceComplete = true;

    /// <summary>
    /// Mission defines no equality of its own, so this compares references: two goals with the same
    /// name stay apart.
    /// </summary>
    public virtual IMissionBehaviour? GetMissionBehaviour(Mission mission) =>
        m_missionsBehaviours.Find(behaviour => behaviour.CurrentMission == mission);

    public virtual Mission? GetFirstMissionByName(string name) =>
        m_missionsBehaviours.Find(behaviour => IsNamed(behaviour, name))?.CurrentMission;

    public virtual Mission? GetFirstMissionByName(MissionName missionName) => GetFirstMissionByName(missionName.ToString());

    public virtual List<Mission> GetMissionsByName(MissionName missionName) =>
        GetMissionBehavioursByName(missionName).ConvertAll(static behaviour => behaviour.CurrentMission!);

    public virtual List<IMissionBehaviour> GetMissionBehavioursByName(MissionName missionName)
    {
        string name = missionName.ToString();
        return m_missionsBehaviours.FindAll(behaviour => IsNamed(behaviour, name));
    }

    public virtual List<Mission> GetAllMissionsWithFilter(List<string>? exceptMissions) =>
        GetAllMissionBehavioursWithFilter(exceptMissions).ConvertAll(static behaviour => behaviour.CurrentMission!);

    public virtual List<IMissionBehaviour> GetAllMissionBehavioursWithFilter(List<string>? exceptMissions) =>
        m_missionsBehaviours.FindAll(behaviour => exceptMissions?.Exists(name => IsNamed(behaviour, name)) != true);

    public Mission? GetCurrentMovesLimitMission() => GetFirstMissionByName(MissionName.MovesLimit);

    public Mission? GetCurrentBuildMission() => GetFirstMissionByName(MissionName.Build);

    public Mission? GetCurrentCollectMission() => GetFirstMissionByName(MissionName.Collect);

    public Mission? GetCurrentScoreMission() => GetFirstMissionByName(MissionName.Score);

    public Mission? GetCurrentDestroyPieceMission() => GetFirstMissionByName(MissionName.DestroyPiece);

    /// <summary>The goal of the last of these kinds that the level has.</summary>
    public Mission? GetCurrentMissionFromTypes(params MissionName[] missionTypes)
    {
        Mission? found = null;
        foreach (MissionName type in missionTypes)
        {
            // With Build, Score and Collect asked for and only Build and Score running, Score is
            // returned; with none running, null.
            found = GetFirstMissionByName(type) ?? found;
        }
        return found;
    }

    /// <summary>Would the level be won if the move ended like this? The moves themselves are never asked.</summary>
    public virtual bool IsWinOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        bool isWin = true;
        foreach (IMissionBehaviour behaviour in GetAllMissionBehavioursWithFilter([MovesLimit]))
        {
            // The &= does not stop at the first false, so each listed behaviour is asked. With no
            // goal left after the filter the answer is true.
            isWin &= behaviour.IsCompleteOnNextMove(logicProcessor, scoreToAdd, pieceTypes, destroyedPiecesMap, bonuses);
        }
        return isWin;
    }

    public virtual void Log()
    {
        foreach (IMissionBehaviour behaviour in m_missionsBehaviours)
        {
            // The full name is needed, since Log alone means this method here.
            TavinWendle.Engine.Log.Warning($"[Mission]: {JsonSerializer.Serialize(behaviour.CurrentMission, Json.Options)}");
        }
    }

    /// <summary>
    /// Build finds Build_A3. The translated name counts, so DestroyPiece_E1 is found under
    /// DestroySoul. A goal without a name is never found.
    /// </summary>
    private static bool IsNamed(IMissionBehaviour behaviour, string beginning) =>
        behaviour.CurrentMission?.Name?.StartsWith(beginning, StringComparison.Ordinal) == true;

    private MissionStatus FindStatus()
    {
        // Failed is returned only within this block, so it needs a running MovesLimit goal. Say
        // that goal fails at 0 moves and none are left: with Build at 3 of 5 the level is lost;
        // with Build at 5 of 5 and nothing else open it ends as Success.
        if (GetCurrentMovesLimitMission() is { } moves)
        {
            // Moves that have run out lose the level only while another goal is still open.
            if (moves.GetStatus() == MissionStatus.Failed && !AreOthersDone())
            {
                return MissionStatus.Failed;
            }
            if (m_missionsBehaviours.Exists(static behaviour => !IsNamed(behaviour, MovesLimit)
                && Is(behaviour, MissionStatus.Failed, MissionTargetAction.Fail)))
            {
                return MissionStatus.Failed;
            }
        }
        // Only goals to be reached hold the level open; one with the Fail action that is still in
        // progress does not. An empty list gives Success.
        return m_missionsBehaviours.Exists(static behaviour => Is(behaviour, MissionStatus.InProgress, MissionTargetAction.Success))
            ? MissionStatus.InProgress
            : MissionStatus.Success;
    }

    /// <summary>
    /// Stricter than the check for Success: a Fail goal in progress also counts as not done, while
    /// a goal with the action None has the status Unknown and passes.
    /// </summary>
    private bool AreOthersDone() => m_missionsBehaviours.TrueForAll(static behaviour =>
        behaviour.CurrentMission!.Name == MovesLimit
        || behaviour.CurrentMission.GetStatus() is not (MissionStatus.Failed or MissionStatus.InProgress));

    private static bool Is(IMissionBehaviour behaviour, MissionStatus status, MissionTargetAction action) =>
        behaviour.CurrentMission is { } mission && mission.TargetAction == action && mission.GetStatus() == status;
}
