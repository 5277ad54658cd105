namespace TavinWendle;

/// <summary>Which special event runs, and how far the player is in it.</summary>
public static partial class SpecialEventsUtils
{
    /// <summary>The event that a developer looks at.</summary>
    public static SpecialEventData? Rehearsed
    {
        get => RunningGame.Single<Rehearsal>().Event;
        set => RunningGame.Single<Rehearsal>().Event = value;
    }

    public static SpecialEventData? GetDataForActiveEvent() => Rehearsed;

    /// <summary>The player has seen the event's opening.</summary>
    public static bool IsSpecialEventEntered(string eventUid) => false;

    public static bool IsSpecialEventFinished(SpecialEventData? specialEvent) => false;

    /// <summary>The player has played an event level before.</summary>
    public static bool IsSpecialEventSecondRun(string eventUid) => false;

    /// <summary>The player has left the last stage behind.</summary>
    public static bool IsEventCompleted(string eventUid) =>
        GameData.Instanse.SpecialEvents.Find(data => data.Uid == eventUid) is { } specialEvent
        && specialEvent.StagesData.TrueForAll(data =>
            data.Stage < Config.UserManager.Instance.GetValue(UMFields.CURRENT_SPECIAL_EVENT_STAGE(eventUid), 0));

    public static long GetStatForEvent(string statUid, string eventUid) =>
        Config.UserManager.Instance.GetValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(statUid, eventUid), 0L);

    public static void ShiftStatForEvent(string statUid, string eventUid, long amount) =>
        Config.UserManager.Instance.ShiftValue(UMFields.CURRENT_SPECIAL_EVENT_STAT(statUid, eventUid), amount);

    /// <summary>The place in the active event, as people who read statistics know it: "spring-3_2".</summary>
    public static string GetAnalyticsAreaNameForActiveEvent() => GetDataForActiveEvent() is not { Uid: var uid } ? ""
        : $"{uid.ToLowerInvariant()}-{Config.UserManager.Instance.GetValue(UMFields.CURRENT_SPECIAL_EVENT_STAGE(uid), 0) + 1}"
            + $"_{Config.UserManager.Instance.GetValue(UMFields.CURRENT_SPECIAL_EVENT_SUBLEVEL(uid), 0) + 1}";

    /// <summary>Today's energy waits for the player.</summary>
    public static bool IsNotClaimedDailyEnergyAvailable() => false;

    /// <summary>Takes today's energy, if it is still there.</summary>
    public static bool ValidateDailyReward() => false;

    /// <summary>The world whose levels pay energy.</summary>
    public static Scenes GetMapWithEnergy() => Scenes.Unknown;

    private sealed class Rehearsal
    {
        public SpecialEventData? Event { get; set; }
    }
}
