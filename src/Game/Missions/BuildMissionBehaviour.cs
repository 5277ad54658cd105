namespace TavinWendle;

/// <summary>Counts the pieces of one kind that come onto the board.</summary>
public class BuildMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    public override void StartMission() => EventDispatcher.Instance.AddListener<PieceBuildedEvent>(OnPieceBuildedEvent);

    public override void EndMission() => EventDispatcher.Instance.RemoveListener<PieceBuildedEvent>(OnPieceBuildedEvent);

    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses)
    {
        if (CurrentMission is not { } mission)
        {
            return false;
        }
        // A goal that collects adds one to this goal when it is met.
        List<PieceType> kinds = [.. pieceTypes];
        foreach (IMissionBehaviour behaviour in CurrentMissionController.GetMissionBehavioursByName(MissionName.Collect))
        {
            if (behaviour.IsCompleteOnNextMove(logicProcessor, scoreToAdd, pieceTypes, destroyedPiecesMap, bonuses))
            {
                kinds.Add(((CollectMissionBehaviour)behaviour).GetLinkedBuildMissionPieceType());
            }
        }
        int count = kinds.FindAll(IsMeant).Count;
        return (count > 0 && mission.IsCompletedOnNextMoveIfAdd(count)) || IsMissionCompleted;
    }

    protected virtual void OnPieceBuildedEvent(PieceBuildedEvent e)
    {
        if (!IsMeant(e.PieceType))
        {
            return;
        }
        // The helicopter only carries a piece that was counted when it was made.
        if (e.PieceDragSource is PieceDragSource.Storage or PieceDragSource.Respawn && e.PieceSoul?.IsMovedByJohn == true)
        {
            return;
        }
        Add(1);
        CreateAnimation(e);
    }

    /// <summary>Flies a copy of the piece to the widget of the goal.</summary>
    protected virtual void CreateAnimation(PieceBuildedEvent e) =>
        Show(new PieceFlyToTargetMissionAnimation(), new PieceFlyToTargetMissionAnimationData { TargetMission = CurrentMission!, PieceBuildedEvent = e });

    // The whole name: a goal for A10 must not count every A1.
    private bool IsMeant(PieceType type) => CurrentMission?.Name == $"{MissionName.Build}_{type}";
}
