namespace TavinWendle;

// The way through the stages, and the thing that grows with them.
public static partial class SpecialEventsUtils
{
    private const int LevelStage = 1;

    /// <summary>Leads to the next stage, with a fresh board, and answers its number.</summary>
    public static int NextStage(string eventUid)
    {
        int next = GetCurrentStage(eventUid) + 1;
        SetCurrentStage(eventUid, next);
        Progress.Remove(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(eventUid));
        ForgetBoard(eventUid, next);
        ForgetBoard(eventUid, next - 2);
        if (next <= GetMaxStage(eventUid))
        {
            SetStatForEvent(SpecialEventStat.MovesInCurrentSublevel, eventUid, 0);
            AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Start);
        }
        return next;
    }

    /// <summary>The board begins anew; goals that are met stay met.</summary>
    public static void RestartCurrentStage(string eventUid)
    {
        AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Fail);
        ForgetBoard(eventUid, GetCurrentStage(eventUid));
        SetStatForEvent(SpecialEventStat.MovesInCurrentSublevel, eventUid, 0);
        AnalyticsEvents.SendSpecialEventMissionEvent(AnalyticsDetails3.Start);
    }

    public static void SetCurrentStage(string eventUid, int stage) => Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_STAGE(eventUid), stage);

    /// <summary>What stands after so many stages. It takes the place of whatever hung at the anchor.</summary>
    public static SceneObject? CreateEventObject(string eventUid, int stage, SceneObject? anchor) =>
        Create($"GameBoard/Buildings/GameBoard{SpecialEventData.LookOf(eventUid)}Stages/{SpecialEventData.LookOf(eventUid)}_Stage_{stage}", anchor);

    /// <summary>The same, small.</summary>
    public static SceneObject? CreateEventObjectIcon(string eventUid, int stage, SceneObject? anchor) =>
        Create($"GameBoard/Buildings/GameBoard{SpecialEventData.LookOf(eventUid)}Stages/Icons/{SpecialEventData.LookOf(eventUid)}_StageIcon_{stage}", anchor);

    private static SceneObject? Create(string path, SceneObject? anchor)
    {
        foreach (SceneObject old in anchor?.Children.ToArray() ?? [])
        {
            old.Destroy();
        }
        return ResourcesManager.Instance.Load<SceneObject>(path)?.Copy(anchor);
    }

    private static void ForgetBoard(string eventUid, int stage)
    {
        if (GetLevelNameForEvent(eventUid, stage) is { Length: > 0 } level)
        {
            LevelUtils.ClearLevelProgress(LevelUtils.GetLevelFileName(level, LevelStage), LevelStage);
        }
    }
}
