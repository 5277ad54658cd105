/*
 * Waits for the report that an event stage is complete, marks the goal and leaves for the next
 * scene. The report sets the value, the controller updates its status, and only then does
 * CreateAnimation check for completion and start the delayed transition.
 */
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
            // Set, not counted up: a repeated report leaves it at 1.
            mission.CurrentValue = 1;
            CurrentMissionController.UpdateStatus();
            CreateAnimation();
        }
    }

    /// <summary>
    /// An override that does not call this one must call OnCompleteAnimation itself, or the scene
    /// is not left.
    /// </summary>
    protected virtual void CreateAnimation()
    {
        if (IsMissionCompleted)
        {
            OnCompleteAnimation();
        }
    }

    /// <summary>Leads to the next stage of the event.</summary>
    protected virtual void OnCompleteAnimation()
    {
        // Input is locked during the wait and released in the callback under the same owner. If
        // that callback did not run, this lock would remain.
        InputController.Instance.ToggleInput(false, this);
        // Asked before the wait, so the transition gets the answer as it was when the stage ended.
        bool isEventCompleted = SpecialEventsUtils.GetDataForActiveEvent() is { } data && SpecialEventsUtils.IsEventCompleted(data.Uid);
        Tweens.After(SecondsBeforeLeaving, () =>
        {
            InputController.Instance.ToggleInput(true, this);
            SceneTransition.Instanse?.CreateSceneTransitionEventGame().Show(true, isEventCompleted);
        }).Id(this);
    }
}
