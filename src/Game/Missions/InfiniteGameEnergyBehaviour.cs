/*
 * Ties a goal's value to a currency balance: a move takes one unit from the balance, and the value
 * is read back from there, not counted down. StartMission reads the first value before it listens
 * for changes of the balance; later ones come with UpdateResourceValueEvent. A move that passes
 * IsCanUpdateMission ends in UpdateStatus, charged or not.
 */
namespace TavinWendle;

/// <summary>Event levels cost energy in place of moves. The player's balance is the truth; the goal only mirrors it.</summary>
public class InfiniteGameEnergyBehaviour(Mission missionData, IMissionController missionController)
    : MovesLimitMissionBehaviour(missionData, missionController)
{
    private const CurrencyType Energy = CurrencyType.InfiniteGameEnergy;

    public override void StartMission()
    {
        base.StartMission();
        CurrentMission!.CurrentValue = CurrencyHelper.GetResourceAmount(Energy);
        CurrentMissionController.UpdateStatus();
        EventDispatcher.Instance.AddListener<UpdateResourceValueEvent>(OnUpdateResourceValueEventHandler);
    }

    public override void EndMission()
    {
        base.EndMission();
        EventDispatcher.Instance.RemoveListener<UpdateResourceValueEvent>(OnUpdateResourceValueEventHandler);
    }

    /// <summary>Moves that were bought are no energy.</summary>
    protected override void OnMovesPurchasedEvent(MovesPurchasedEvent e)
    {
    }

    protected override void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (!IsCanUpdateMission(e))
        {
            return;
        }
        Mission mission = CurrentMission!;
        // A move is charged while the value is above 0, or at 0 too with the NoClamp tag.
        // IsStageOpen also needs a running SpecialEvent goal: without one, nothing is charged or
        // counted.
        if ((mission.CurrentValue > 0 || mission.IsHasTag(MissionTag.NoClamp))
            && ScenesManager.Instance.CurrentScene != Scenes.Unknown
            && IsStageOpen())
        {
            CurrencyHelper.SubstractResource(Energy, 1, null);
            CountMove();
        }
        CurrentMissionController.UpdateStatus();
    }

    protected override void CreateAnimation() =>
        Show(new InfiniteGameEnergyMissionAnimation(), new InfiniteGameEnergyMissionAnimationData { TargetMission = CurrentMission! });

    protected virtual void OnUpdateResourceValueEventHandler(UpdateResourceValueEvent e)
    {
        // Changes from a reward animation are left out; this handler then leaves the value as it
        // was until another event of this currency.
        if (e.Currency == Energy && !e.IsFromRewardAnimation)
        {
            UpdateValue();
            CurrentMissionController.UpdateStatus();
        }
    }

    protected virtual void UpdateValue()
    {
        // The whole balance is set, not a difference, so a repeated event cannot count twice.
        CurrentMission!.CurrentValue = CurrencyHelper.GetResourceAmount(Energy);
        CreateAnimation();
    }

    /// <summary>Once the stage is complete, moves cost nothing.</summary>
    private bool IsStageOpen() =>
        CurrentMissionController.GetMissionBehavioursByName(MissionName.SpecialEvent) is [{ CurrentMission: { } stage }, ..]
        && stage.GetStatus() != MissionStatus.Success;

    private static void CountMove()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is not { Uid: var uid })
        {
            return;
        }
        SpecialEventsUtils.ShiftStatForEvent("totalMoves", uid, 1);
        SpecialEventsUtils.ShiftStatForEvent("movesInCurrentSublevel", uid, 1);
        // Read after the shift: a count that goes from 0 to 1 sends the start, while 2 and later
        // do not.
        if (SpecialEventsUtils.GetStatForEvent("totalMoves", uid) == 1)
        {
            AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Start);
        }
    }
}
