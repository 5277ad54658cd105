using Config;

namespace TavinWendle;

/// <summary>Which special event runs, and how far the player is in it. Nobody else writes what the progress keeps of events.</summary>
public static partial class SpecialEventsUtils
{
    private const int SubLevelsOfStage = 3;
    private const int LevelsOfUnknownEvent = 30;

    private static Container Progress => UserManager.Instance;

    /// <summary>The first event that has begun and is not over. There is none before the player has come far enough.</summary>
    public static SpecialEventData? GetDataForActiveEvent() =>
        GameData.Instanse.SpecialEvents.Find(static data => IsSpecialEventStarted(data.Uid) && !IsSpecialEventFinished(data.Uid)) is { } active
            && (ScenesManager.Instance.CurrentScene == Scenes.Unknown || LevelsController.Instance.IsStageCompleted(OpeningLevels.Events, 1))
            ? active : null;

    public static SpecialEventData? GetDataForEvent(string eventUid) => GameData.Instanse.SpecialEvents.Find(data => data.Uid == eventUid);

    /// <summary>What an event says in its own words, else in those that all events share.</summary>
    public static string GetText(SpecialEventData? specialEvent, string key) =>
        Localizator.Instance.TryGet($"{key}.{SpecialEventData.LookOf(specialEvent?.Uid ?? "")}", out string own) ? own : Translate(key);

    public static SpecialEventStageMapData? GetStageDataForEvent(string eventUid, int stage) =>
        GetDataForEvent(eventUid)?.StagesData.Find(data => data.Stage == stage);

    public static string GetLevelNameForEvent(string eventUid, int stage) => GetStageDataForEvent(eventUid, stage)?.LevelName ?? "";

    public static int GetStageByLevelNameForEvent(string eventUid, string levelName) =>
        GetDataForEvent(eventUid)?.StagesData.Find(data => data.LevelName == levelName)?.Stage ?? 0;

    public static int GetMaxStage(string eventUid) => GetDataForEvent(eventUid) is { StagesData: { Count: > 0 } stages } ? stages.Max(static data => data.Stage) : 0;

    /// <summary>How many goals the whole event has.</summary>
    public static int GetMaxLevel(string eventUid) => GetDataForEvent(eventUid) switch
    {
        null => LevelsOfUnknownEvent,
        { StagesData.Count: 0 } => 0,
        _ => (GetMaxStage(eventUid) * SubLevelsOfStage) + SubLevelsOfStage,
    };

    /// <summary>The events that are over, and whose end the player has not seen.</summary>
    public static List<SpecialEventData> GetEventsWaitingResult() => GameData.Instanse.SpecialEvents.FindAll(static data =>
        IsSpecialEventFinished(data.Uid) && IsSpecialEventStarted(data.Uid) && !IsSpecialEventClaimedResultReward(data.Uid));

    /// <summary>The latest one that the player has taken part in and seen the end of.</summary>
    public static SpecialEventData? GetLastEventWithResult() =>
        GameData.Instanse.SpecialEvents.FindLast(static data => IsSpecialEventEntered(data) && IsSpecialEventClaimedResultReward(data.Uid));

    public static bool IsSpecialEventStarted(SpecialEventData? specialEvent) => specialEvent is not null && IsSpecialEventStarted(specialEvent.Uid);

    /// <summary>Before the first scene stands, every event counts as begun.</summary>
    public static bool IsSpecialEventStarted(string eventUid) =>
        ScenesManager.Instance.CurrentScene == Scenes.Unknown || IsSet(UMFields.CURRENT_SPECIAL_EVENT_START_STATE(eventUid));

    /// <summary>The player has seen the event's opening.</summary>
    public static bool IsSpecialEventEntered(SpecialEventData? specialEvent) =>
        specialEvent is not null && IsSet(UMFields.CURRENT_SPECIAL_EVENT_ENTER_STATE(specialEvent.Uid));

    /// <summary>The player has played a level of the event before.</summary>
    public static bool IsSpecialEventSecondRun(SpecialEventData? specialEvent) =>
        specialEvent is not null && IsSet(UMFields.CURRENT_SPECIAL_EVENT_SECOND_RUN(specialEvent.Uid));

    public static bool IsSpecialEventFinished(SpecialEventData? specialEvent) => specialEvent is not null && IsSpecialEventFinished(specialEvent.Uid);

    public static bool IsSpecialEventFinished(string eventUid) => IsSet(UMFields.CURRENT_SPECIAL_EVENT_FINISH_STATE(eventUid));

    public static bool IsSpecialEventClaimedResultReward(string eventUid) => IsSet(UMFields.CURRENT_SPECIAL_EVENT_RESULT_REWARD_STATE(eventUid));

    /// <summary>The player has left the last stage behind.</summary>
    public static bool IsEventCompleted(string eventUid) => GetLevelNameForEvent(eventUid, GetCurrentStage(eventUid)).Length == 0;

    public static void EnterToSpecialEvent(SpecialEventData specialEvent) =>
        Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_ENTER_STATE(specialEvent.Uid), 1);

    /// <summary>From now on levels of the map pay energy.</summary>
    public static void BeginSecondRun(SpecialEventData specialEvent) =>
        Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_SECOND_RUN(specialEvent.Uid), 1);

    public static void ClaimResultReward(string eventUid) => Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_RESULT_REWARD_STATE(eventUid), 1);

    public static int GetCurrentStage(string eventUid) => Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_STAGE(eventUid), 0);

    /// <summary>How many goals are met in the whole event.</summary>
    public static int GetCurrentLevel(string eventUid) => Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_LEVEL(eventUid), 0);

    /// <summary>How many goals are met in this stage.</summary>
    public static int GetCurrentSubLevel(string eventUid) => Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(eventUid), 0);

    public static long GetStatForEvent(string statUid, string eventUid) => Progress.GetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(statUid, eventUid), 0L);

    public static void SetStatForEvent(string statUid, string eventUid, long amount) =>
        Progress.SetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(statUid, eventUid), amount);

    public static void ShiftStatForEvent(string statUid, string eventUid, long amount) =>
        Progress.ShiftValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(statUid, eventUid), amount);

    /// <summary>The place in the active event, as people who read statistics know it: "spring-3_2".</summary>
    public static string GetAnalyticsAreaNameForActiveEvent() => GetDataForActiveEvent() is not { Uid: var uid } ? ""
        : $"{uid.ToLowerInvariant()}-{GetCurrentStage(uid) + 1}_{GetCurrentSubLevel(uid) + 1}";

    private static bool IsSet(Key<int> flag) => Progress.GetValue(flag) == 1;
}

/// <summary>What is counted in an event.</summary>
public static class SpecialEventStat
{
    public const string TotalMoves = "totalMoves";
    public const string MovesInCurrentSublevel = "movesInCurrentSublevel";
}
