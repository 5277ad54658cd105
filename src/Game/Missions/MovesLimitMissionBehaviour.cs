/*
 * Keeps the count of moves between StartMission and EndMission. A purchase adds to it; a placement
 * is first judged by IsCanUpdateMission, and if it costs a move, OnMoveMadeEvent lowers the count
 * and has the controller update its status. Two flags carry over from one placement to the next,
 * so that a lift and its landing need not both be paid. The judging changes these flags and must
 * therefore run once per event.
 */
namespace TavinWendle;

/// <summary>Counts the moves that are left, and knows which placements cost one.</summary>
public class MovesLimitMissionBehaviour(Mission missionData, IMissionController missionController)
    : MissionBehaviour(missionData, missionController)
{
    /// <summary>Sources with a tag above this one place for nothing.</summary>
    private const int LastCountedTag = 1006;

    /// <summary>No counter falls so low: after a win the moves can no longer lose the level.</summary>
    private const int UnreachableTarget = -1024;

    /// <summary>
    /// Set by a booster. The first later placement that gets past the early rules clears it, and is
    /// free if it comes from levitation.
    /// </summary>
    private bool m_isCrystalUsedOnPreviousMove;
    /// <summary>
    /// Set when a levitation starts, so that a later landing is free.
    /// </summary>
    private bool m_isDecWithMatch;

    private static PieceDragSourceDef CurrentSource =>
        GameManager.Instance.GameBoard?.LogicProcessor.CurrentStepPieceDragSourceDef ?? default;

    public override void StartMission()
    {
        EventDispatcher.Instance.AddListener<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        EventDispatcher.Instance.AddListener<MoveMadeEvent>(OnMoveMadeEvent, ListnerPriority.High);
    }

    public override void EndMission()
    {
        EventDispatcher.Instance.RemoveListener<MovesPurchasedEvent>(OnMovesPurchasedEvent);
        EventDispatcher.Instance.RemoveListener<MoveMadeEvent>(OnMoveMadeEvent, ListnerPriority.High);
    }

    protected virtual void OnMovesPurchasedEvent(MovesPurchasedEvent e)
    {
        if (CurrentMission is not null)
        {
            Add(e.Amount);
        }
    }

    /// <summary>Does this placement cost a move? The first rule that answers decides.</summary>
    protected virtual bool IsCanUpdateMission(MoveMadeEvent e)
    {
        if (CurrentMission is not { } mission)
        {
            return false;
        }
        if (BoostersUtils.IsBooster(e.PlacedPieceType))
        {
            m_isCrystalUsedOnPreviousMove = true;
            return false;
        }
        if (e.HelipadTake || e.OpenChest || CurrentSource.Tag > LastCountedTag)
        {
            return false;
        }
        // Such a placement is free itself. If it starts a levitation while a move is left, its
        // landing is free too; at 0 moves the flag stays as it was.
        if (e.PlacedPieceSoul is { } soul && (soul.IsMovedByJohn || soul.IsUseBoosterClonePiece))
        {
            m_isDecWithMatch |= mission.CurrentValue >= 1 && e.LevitationStarted;
            return false;
        }
        if (e.IsMatch && e.PiecePlacedFromLevitation)
        {
            return false;
        }
        // Cleared before the test, so one booster frees at most one landing here. The returns
        // above leave the flag waiting.
        bool wasCrystalUsed = m_isCrystalUsedOnPreviousMove;
        m_isCrystalUsedOnPreviousMove = false;
        if (wasCrystalUsed && e.PiecePlacedFromLevitation)
        {
            return false;
        }
        // With 5 moves, a placement that starts a levitation leaves 4; the landing finds the flag,
        // clears it and leaves 4 as well.
        if (e.LevitationStarted)
        {
            m_isDecWithMatch = true;
        }
        else if (m_isDecWithMatch && e.PiecePlacedFromLevitation)
        {
            m_isDecWithMatch = false;
            return false;
        }
        // The last move is not taken by a placement that unlocks a chest: 1 stays 1, while 2
        // becomes 1.
        return mission.CurrentValue != 1 || !e.UnlockChest;
    }

    protected virtual void OnMoveMadeEvent(MoveMadeEvent e)
    {
        if (!IsCanUpdateMission(e))
        {
            return;
        }
        // Not null, because IsCanUpdateMission refuses without a mission. An override must keep to
        // that.
        Mission mission = CurrentMission!;
        // At 0 the count stays unless the goal has the NoClamp tag, but the status is still
        // updated below.
        if (mission.CurrentValue > 0 || mission.IsHasTag(MissionTag.NoClamp))
        {
            mission.CurrentValue--;
            CreateAnimation();
        }
        // The target is lowered before UpdateStatus, so that the update already runs with the new
        // one.
        if (CurrentMissionController.Status == MissionStatus.Success)
        {
            mission.TargetValue = UnreachableTarget;
        }
        CurrentMissionController.UpdateStatus();
    }

    protected virtual void CreateAnimation()
    {
    }
}
