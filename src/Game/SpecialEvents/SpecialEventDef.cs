namespace TavinWendle;

/// <summary>The goals of an event level, one after another on the same board.</summary>
public class SpecialEventDef
{
    public List<Mission> CurrentMissions { get; set; } = [];

    /// <summary>Moves the thing that the event shows beside the board.</summary>
    public Vector2 Pivot { get; set; }

    public virtual bool IsCurrentStageCompleted(string eventUid) => GetCurrentSubLevel(eventUid) >= CurrentMissions.Count;

    /// <summary>The goal that the player has reached in this event; none after the last one.</summary>
    public virtual Mission? GetActiveMission(string eventUid) => CurrentMissions.ElementAtOrDefault(GetCurrentSubLevel(eventUid));

    public virtual Mission? GetLastStageMission() => CurrentMissions.LastOrDefault();

    /// <summary>Counts a goal as met, and answers the one that follows in this stage.</summary>
    public virtual Mission? GenerateNextMission(string eventUid)
    {
        if (IsCurrentStageCompleted(eventUid))
        {
            return null;
        }
        AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Success);
        Config.UserManager.Instance.ShiftValue(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(eventUid), 1);
        Config.UserManager.Instance.ShiftValue(UMFields.CURRENT_SPECIAL_EVENT_LEVEL(eventUid), 1);
        if (GetActiveMission(eventUid) is not { } next)
        {
            return null;
        }
        SpecialEventsUtils.SetStatForEvent(SpecialEventStat.MovesInCurrentSublevel, eventUid, 0);
        AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Start);
        return next;
    }

    public virtual int NextStage(string eventUid) => SpecialEventsUtils.NextStage(eventUid);

    public virtual int GetCurrentStage(string eventUid) => SpecialEventsUtils.GetCurrentStage(eventUid);

    public virtual int GetCurrentLevel(string eventUid) => SpecialEventsUtils.GetCurrentLevel(eventUid);

    public virtual int GetCurrentSubLevel(string eventUid) => SpecialEventsUtils.GetCurrentSubLevel(eventUid);
}
