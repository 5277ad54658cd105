namespace TavinWendle;

/// <summary>Meets the present goal of an event with the next move. Seen on boards of events only.</summary>
public sealed class ForceCompleteSpecialEventStage : Component
{
    private static SpecialEventDef? Goals => GameManager.Instance.GameBoard.OrNone()?.Level.LevelConfig?.SpecialEventDef;

    public void OnDebugForceSpecialEventStage()
    {
        if (SpecialEventsUtils.GetDataForActiveEvent() is { Uid: var uid } && Goals?.GetActiveMission(uid) is { } goal)
        {
            goal.CurrentValue = goal.TargetValue;
        }
    }

    protected override void OnStarted() => Run(HideElsewhere());

    private IEnumerable<Wait> HideElsewhere()
    {
        yield return Wait.Frame;
        Host.Active = Goals is not null;
    }
}
