namespace TavinWendle;

/// <summary>Is met when the event reports that its stage is complete.</summary>
public class SpecialEventMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    private const float SecondsBeforeLeaving = 1;

    public override void StartMission() =>
        EventDispatcher.Instance.AddListener<CompleteSpecialEventStage>(OnCompleteSpecialEventStage);

    public override void EndMission() =>
        EventDispatcher.Instance.RemoveListener<CompleteSpecialEventStage>(OnCompleteSpecialEventStage);

    /// <summary>The end of a stage cannot be foreseen.</summary>
    public override bool IsCompleteOnNextMove(
        LogicProcessor logicProcessor, int scoreToAdd, List<PieceType> pieceTypes,
        Dictionary<CellPoint, PieceType> destroyedPiecesMap, List<BonusDef> bonuses) => IsMissionCompleted;

    protected virtual void OnCompleteSpecialEventStage(CompleteSpecialEventStage e)
    {
        if (CurrentMission is { } mission)
        {
            mission.CurrentValue = 1;
            CurrentMissionController.UpdateStatus();
            CreateAnimation();
        }
    }

    protected virtual void CreateAnimation()
    {
        if (IsMissionCompleted)
        {
            OnCompleteAnimation();
        }
    }

    /// <summary>Leads back to the map of the event.</summary>
    protected virtual void OnCompleteAnimation()
    {
        InputController.Instance.ToggleInput(false, this);
        Tweens.After(SecondsBeforeLeaving, () =>
        {
            InputController.Instance.ToggleInput(true, this);
            LeaveStage();
        }).Id(this);
    }

    /// <summary>Shows the loading screen of the event.</summary>
    private static void LeaveStage()
    {
    }
}
